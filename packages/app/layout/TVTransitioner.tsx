import type { Navigator } from "@sunvale/foundation/navigation/model";
import { Fragment, type ReactNode } from "react";

/** Every navigation mounts a fresh screen. */
export const TVTransitioner = ({
  navigator: { key },
  children,
}: {
  navigator: Pick<Navigator, "key">;
  children?: ReactNode;
}) => <Fragment key={key}>{children}</Fragment>;
