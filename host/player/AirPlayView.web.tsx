import type { ComponentType } from "react";
import type { AirPlayViewProps } from "./contract";

/** Only Apple's devices have it. */
export const AirPlayView: ComponentType<AirPlayViewProps> | undefined = undefined;
