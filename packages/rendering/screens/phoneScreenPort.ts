import type { ComponentType, ReactNode } from "react";
import type { ComponentsMapProps } from "../model";

interface PhoneScreen {
  ComponentsMap: ComponentType<ComponentsMapProps>;
  /** Scrolls a screen that is no list of components. */
  Scroll: ComponentType<{ screenId: string; children?: ReactNode }>;
}

let current: PhoneScreen | undefined;

/** What screens of phones and tablets are drawn with; televisions never load it. */
export const registerPhoneScreen = (screen: PhoneScreen): void => {
  current = screen;
};

export const getPhoneScreen = () => current;
