import { textTransform } from "@sunvale/config/values/transforms";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { Logger } from "@sunvale/foundation/logging/logger";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useEffect } from "react";
import type { TextProps, TextStyle } from "react-native";
import { useActionPlugin } from "../../actions/useActions";
import { useEntryActionState } from "../../actions/useEntryActionState";
import { startsWhereLanguageDoes, toReadingSide } from "./readingSide";
import { TextView } from "./TextView";

const logger = new Logger(
  "plugin",
  "plugins/navigation-action|plugins/local-storage-favourites-action",
);

/** A text of an action plugin, by the plugin's identifier and the text's name. */
interface ActionLabel {
  context?: string;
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

/** Marks a text that begins with Latin letters, so that it starts on the right like the others. */
export const markForRTL = (text: string) =>
  startsWhereLanguageDoes(text) ? text.replace(/^[A-Za-z]+/, "\u200F$&\u202C") : text;

/** The text of an action plugin for the entry. */
export function useTextLabel({
  label: { context, name = "" },
  entry,
}: {
  label: ActionLabel;
  entry?: FeedEntry;
}): string {
  const [state] = useEntryActionState(useActionPlugin(context), entry);
  const isMissing = !state;
  useEffect(() => {
    if (!isMissing) return;
    logger.warning({
      message: `Cannot resolve label for ${context} plugin - please upgrade to latest version`,
      data: { context },
    });
  }, [isMissing, context]);
  if (!state) return name;
  return typeof state.label === "string" ? state.label : (state.label?.[name] ?? "");
}

export const useTextStyles = ({
  style,
  otherProps: { state, focusedStyles, normalStyles },
}: {
  style?: TextStyle;
  otherProps: StateStyles;
}): TextStyle | undefined =>
  state === undefined
    ? style
    : { ...style, ...(state === "focused" ? focusedStyles : normalStyles) };

function PlainText({
  label,
  entry: _,
  style,
  transformText = "default",
  ...otherProps
}: TextElementProps) {
  const isRTL = useIsRTL();
  const side = toReadingSide(useTextStyles({ style, otherProps }), isRTL);
  const { state: _state, focusedStyles: _focused, normalStyles: _normal, ...props } = otherProps;
  // A custom path may lead to a record, which cannot be shown.
  if ((typeof label !== "string" && typeof label !== "number") || label === "") return null;
  const text = isRTL ? markForRTL(String(label)) : String(label);
  return (
    <TextView {...props} {...side}>
      {textTransform(transformText, text)}
    </TextView>
  );
}

const ActionText = ({ label, ...props }: TextElementProps & { label: ActionLabel }) => (
  <PlainText {...props} label={useTextLabel({ label, entry: props.entry })} />
);

/** A text from the entry or from an action plugin. Only the latter can change while it is shown. */
export const TextElement = ({ label, ...props }: TextElementProps) =>
  isActionLabel(label) ? (
    <ActionText {...props} label={label} />
  ) : (
    <PlainText {...props} label={label} />
  );
