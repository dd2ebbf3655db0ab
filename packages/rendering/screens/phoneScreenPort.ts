import { type ComponentType, createElement, type ReactNode } from "react";
import type { ComponentsMapProps } from "../model";

interface PhoneScreen {
  ComponentsMap: ComponentType<ComponentsMapProps>;
  /** Scrolls a screen that is not a list of components. */
  Scroll: ComponentType<{ screenId: string; children?: ReactNode }>;
}

let current: PhoneScreen | undefined;

/** Registers the components of phone and tablet screens, which televisions never load. */
export const registerPhoneScreen = (screen: PhoneScreen): void => {
  current = screen;
};

export const getPhoneScreen = () => current;

type CloseButton = ComponentType<{ onPress: () => void }>;

let lateCloseButton: CloseButton = () => null;

export const registerLateCloseButton = (button: CloseButton): void => {
  lateCloseButton = button;
};

/** The way back from a full screen that loads for long, on phones without a Back button. */
export const LateCloseButton: CloseButton = (props) => createElement(lateCloseButton, props);
