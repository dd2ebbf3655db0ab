import type { UIComponentRecord } from "@sunvale/config/formats";
import { FAVOURITES } from "@sunvale/foundation/pipes/dataSource";
import { useComponentResolver } from "@sunvale/foundation/plugins/useComponentResolver";
import type { ComponentType } from "react";
import type { UIComponentProps } from "../model";
import { needsFeed } from "./OrvoUIComponent";

/** Whether a component can never show anything: its type is unknown, or it needs a feed and has none. */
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
