import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import { Focusable, type FocusableProps } from "@sunvale/rendering/focus/Focusable";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import type { ReactNode } from "react";
import { processColor } from "react-native";
import icons from "./icons.json";
import { BUTTON, ICON, type TransportStyles, useStyles } from "./transportStyles";

export const BTN_SIZE = { BIG: "big", SMALL: "small" } as const;
export type ButtonSize = (typeof BTN_SIZE)[keyof typeof BTN_SIZE];

type IconFile = keyof typeof icons;
export type IconName = Exclude<IconFile, `${string}Dark`>;

const isIcon = (name: string): name is IconFile => Object.hasOwn(icons, name);

interface IconProps {
  name: IconName;
  size: { width: number; height: number };
  /** The style of the icon's background. */
  ground?: unknown;
}

/** Icons that point along the bar, and are mirrored with it in right-to-left languages. */
const POINTING: readonly IconName[] = ["rwdIcon", "fwdIcon", "backIcon"];

export function Icon({ name, size, ground }: IconProps) {
  const isMirrored = useIsRTL() && POINTING.includes(name);
  const dark = `${name}Dark`;
  const file = isLight(ground) && isIcon(dark) ? dark : name;
  return (
    <ImageView source={{ uri: icons[file] }} style={isMirrored ? { ...size, ...MIRROR } : size} />
  );
}

const MIRROR = { transform: [{ scaleX: -1 }] };

function isLight(color: unknown): boolean {
  const value = typeof color === "string" ? processColor(color) : undefined;
  if (typeof value !== "number") return false;
  const [alpha = 0, red = 0, green = 0, blue = 0] = [24, 16, 8, 0].map(
    (shift) => (value >>> shift) & 255,
  );
  return alpha > 127 && red * 0.299 + green * 0.587 + blue * 0.114 > 140;
}

interface FocusableWrapperProps extends Omit<FocusableProps, "children"> {
  /** For buttons inside a focusable element, which passes them `focused`. */
  disableFocus?: boolean;
  focused?: boolean;
  children: (focused?: boolean) => ReactNode;
}

export const FocusableWrapper = ({
  disableFocus,
  focused,
  children,
  ...props
}: FocusableWrapperProps) =>
  disableFocus ? children(focused) : <Focusable {...props}>{children}</Focusable>;

export interface ButtonProps extends Omit<FocusableWrapperProps, "id" | "children"> {
  id?: string;
  size: ButtonSize;
  name: string;
  icon: IconName;
}

export function Button({ size, name, icon, focused, id, ...props }: ButtonProps) {
  const styles = useStyles(["button", "buttonFocused", "closeButton", "closeButtonFocused"]);
  return (
    <FocusableWrapper {...props} focused={focused} id={id ?? name}>
      {(state) => {
        const style = styleOf(name, state ?? focused ?? false, styles);
        return (
          <PointerArea style={[style, BUTTON[size]]} testID={`transport-button-${id}`}>
            <Icon ground={style.backgroundColor} name={icon} size={ICON[size]} />
          </PointerArea>
        );
      }}
    </FocusableWrapper>
  );
}

type ButtonStyles = Pick<
  Partial<TransportStyles>,
  "button" | "buttonFocused" | "closeButton" | "closeButtonFocused"
>;

function styleOf(name: string, focused: boolean, styles: ButtonStyles) {
  const [button, close] = focused
    ? [styles.buttonFocused, styles.closeButtonFocused]
    : [styles.button, styles.closeButton];
  return { ...button, ...(name === "close" && close) };
}
