import type { UIComponentRecord } from "@sunvale/config/formats";
import { FAVOURITES } from "@sunvale/foundation/pipes/dataSource";
import { useComponentResolver } from "@sunvale/foundation/plugins/useComponentResolver";
import type { ComponentType } from "react";
import type { UIComponentProps } from "../model";
import { needsFeed } from "./OrvoUIComponent";

/** Nothing ever comes from a component of an unknown type, or from one that waits for a feed that nobody named. */
export function useStaysEmpty(
  { component_type, data }: UIComponentRecord,
  hasFeed: boolean,
): boolean {
  const Component = useComponentResolver<ComponentType<UIComponentProps>>(
    { componentType: component_type },
    [component_type],
  );
  if (!Component) return true;
  const isFed = hasFeed || Boolean(data?.source) || data?.type === FAVOURITES;
  return !isFed && needsFeed(Component);
}
