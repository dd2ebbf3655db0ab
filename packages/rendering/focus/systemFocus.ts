import type { ComponentType, ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import type { Direction, FocusElement, FocusScope } from "../model";

/** An arrow key, as it is passed to groups and views. */
export interface Move {
  value: Direction;
}

/** Properties of a group that only Apple TV uses; on other televisions a group has nothing but its id. */
export interface GroupOptions {
  /** The group takes the focus when the group around it gets it. */
  preferredFocus?: boolean;
  /** The arrow keys do not leave the group. */
  keepsFocus?: boolean;
  willReceiveFocus?: (move?: Move) => void;
  hasLostFocus?: (group: unknown, move?: Move) => void;
}

export interface SystemFocus {
  /** Draws an element that can have the focus as a view of the system. */
  Frame: ComponentType<{
    element: FocusElement;
    isPreferred?: boolean;
    style?: StyleProp<ViewStyle>;
    children?: ReactNode;
  }>;
  GroupFrame: ComponentType<{
    scope: FocusScope & { groupId: string };
    options: GroupOptions;
    children?: ReactNode;
  }>;
  /** An arrow key was pressed; the system moves the focus by itself. */
  onArrow(direction: Direction): void;
}

let current: SystemFocus | undefined;

/** On Apple TV the system moves the focus and the app follows; everywhere else the app moves it. */
export const registerSystemFocus = (systemFocus: SystemFocus | undefined): void => {
  current = systemFocus;
};

export const getSystemFocus = () => current;
