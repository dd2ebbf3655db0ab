import { Dimensions } from "react-native";
import type { Size } from "./tablet";

/** Whether another app lies beside this one: system bars alone leave more of the screen. */
export function sharesScreen(window: Size): boolean {
  const { width, height } = Dimensions.get("screen");
  return window.width * window.height < 0.75 * width * height;
}
