/*
 * Draws a text that comes either straight from its label or from the state that an action plugin
 * holds for the entry. useTextLabel settles the content and useTextStyles the style for the cell's
 * state; TextElement then transforms the one, mirrors the other and draws nothing if no text is
 * left. Its hooks all run before the first early return, because React needs the same hooks in
 * each drawing.
 */
import { textTransform } from "@sunvale/config/manifest/values";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { Logger } from "@sunvale/foundation/logging/logger";
import type { FeedEntry } from "@sunvale/foundation/model";
import { useEffect } from "react";
import { Text, type TextProps, type TextStyle } from "react-native";
import { useActionPlugin } from "../actions/useActions";
import { useEntryActionState } from "../actions/useEntryActionState";
import { mirrorTextSide } from "./textSide";

const logger = new Logger(
  "plugin",
  "plugins/navigation-action|plugins/local-storage-favourites-action",
);

/** A text of an action plugin, by the plugin's identifier and the text's name. */
interface ActionLabel {
  context: string;
  name?: string;
}

interface StateStyles {
  state?: string;
  focusedStyles?: TextStyle;
  normalStyles?: TextStyle;
}

interface TextElementProps extends Omit<TextProps, "style">, StateStyles {
  label?: unknown;
  entry?: FeedEntry;
  style?: TextStyle;
  transformText?: string;
}

const isActionLabel = (label: unknown): label is ActionLabel =>
  typeof label === "object" && label !== null && "context" in label;

/** Keeps a run of Latin letters at the head of a right-to-left text where it belongs. */
export const markForRTL = (text: string) => text.replace(/^[A-Za-z]+/, "\u200F$&\u202C");

/**
 * An action brings one text or a record of texts by name. From { label_1: "Add" } the name
 * "label_1" gives "Add", and an unknown name gives an empty text. Without a label, the name itself
 * is the text.
 */
const actionText = (label: string | Record<string, string | undefined> | undefined, name = "") => {
  if (label === undefined) return name;
  return typeof label === "string" ? label : (label[name] ?? "");
};

/** The text to show, whether the entry or an action plugin brings it. */
export function useTextLabel({ label, entry }: { label?: unknown; entry?: FeedEntry }): unknown {
  const isRTL = useIsRTL();
  const named = isActionLabel(label) ? label : undefined;
  const context = named?.context;
  const [state] = useEntryActionState(useActionPlugin(context), entry);
  const isMissing = named !== undefined && !state;
  // Logging in an effect keeps the warning from being repeated by each drawing while the same
  // plugin's state is missing.
  useEffect(() => {
    if (!isMissing) return;
    logger.warning({
      message: `Cannot resolve label for ${context} plugin - please upgrade to latest version`,
      data: { context },
    });
  }, [isMissing, context]);
  const text = named ? actionText(state?.label, named.name) : label;
  return isRTL && typeof text === "string" ? markForRTL(text) : text;
}

export function useTextStyles({
  style,
  otherProps: { state, focusedStyles, normalStyles },
}: {
  style?: TextStyle;
  otherProps: StateStyles;
}): TextStyle | undefined {
  // Without a state the base style is returned untouched. Any state but "focused", so also
  // "selected", takes normalStyles.
  if (state === undefined) return style;
  return { ...style, ...(state === "focused" ? focusedStyles : normalStyles) };
}

export function TextElement({
  label,
  entry,
  style,
  transformText = "default",
  ...otherProps
}: TextElementProps) {
  const text = useTextLabel({ label, entry });
  const textStyle = mirrorTextSide(useTextStyles({ style, otherProps }), useIsRTL());
  if (text === undefined || text === null || text === "") return null;
  // These three only steer the styling, so they are taken out before the rest goes to Text.
  const { state: _, focusedStyles: _focused, normalStyles: _normal, ...textProps } = otherProps;
  const shown = textTransform(transformText, text);
  // A custom path may lead to a record, which has no text.
  if (typeof shown !== "string" && typeof shown !== "number") return null;
  return (
    <Text {...textProps} style={textStyle}>
      {shown}
    </Text>
  );
}
