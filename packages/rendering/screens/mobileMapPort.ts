import type { ComponentType } from "react";
import type { ComponentsMapProps } from "../model";

let current: ComponentType<ComponentsMapProps> | undefined;

/** What phones and tablets draw a screen's components with; televisions never load it. */
export const registerMobileMap = (MobileMap: ComponentType<ComponentsMapProps>): void => {
  current = MobileMap;
};

export const getMobileMap = () => current;
