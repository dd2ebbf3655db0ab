import type { ComponentType } from "react";

export interface PlayableProps {
  item: unknown;
  mode: "FULLSCREEN";
  isModal: boolean;
}

let current: ComponentType<PlayableProps> | undefined;

/** Lets the player register the component that draws a playable entry. */
export const registerPlayable = (Component: ComponentType<PlayableProps>): void => {
  current = Component;
};

export const getPlayable = () => current;
