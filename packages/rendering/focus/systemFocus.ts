import type { ComponentType, ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import type { Direction, FocusElement, FocusScope } from "../model";

/** An arrow, as groups and views hear of it. */
export interface Move {
  value: Direction;
}

/** What Apple TV's focus reads of a group; other televisions know its id only. */
export interface GroupOptions {
  /** The group takes the focus that comes to the one around it. */
  preferredFocus?: boolean;
  /** The arrows do not lead out of the group. */
  keepsFocus?: boolean;
  willReceiveFocus?: (move?: Move) => void;
  hasLostFocus?: (group: unknown, move?: Move) => void;
}

export interface SystemFocus {
  /** Draws what may have the focus, so that the system can move there. */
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
  /** An arrow was pressed, which the system follows by itself. */
  onArrow(direction: Direction): void;
}

let current: SystemFocus | undefined;

/** Apple TV moves the focus by itself, and the app follows; everywhere else the app moves it. */
export const registerSystemFocus = (systemFocus: SystemFocus | undefined): void => {
  current = systemFocus;
};

export const getSystemFocus = () => current;
