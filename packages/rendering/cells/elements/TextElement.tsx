import { isRecord } from "@sunvale/config/values/isRecord";
import { textTransform } from "@sunvale/config/values/transforms";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { Logger } from "@sunvale/foundation/logging/logger";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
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

/** Marks a text that begins with Latin letters, so that it starts on the right like the others. */
export const markForRTL = (text: string) =>
  startsWhereLanguageDoes(text) ? text.replace(/^[A-Za-z]+/, "\u200F$&\u202C") : text;

/** Only texts and numbers can be shown. */
function toText(label: unknown, isRTL: boolean): string {
  const text = typeof label === "string" || typeof label === "number" ? String(label) : "";
  return isRTL ? markForRTL(text) : text;
}

/**
 * The text of a label. A record names an action plugin (`context`), and which of the plugin's texts for the entry is
 * shown (`name`).
 */
export function useTextLabel({ label, entry }: { label?: unknown; entry?: FeedEntry }): string {
  const isRTL = useIsRTL();
  const isAction = isRecord(label);
  const context = asText(memberOf(label, "context"));
  const [state] = useEntryActionState(useActionPlugin(context), entry);
  const isMissing = isAction && !state;
  useEffect(() => {
    if (!isMissing) return;
    logger.warning({
      message: `Cannot resolve label for ${context} plugin - please upgrade to latest version`,
      data: { context },
    });
  }, [isMissing, context]);
  if (!isAction) return toText(label, isRTL);
  const name = asText(label.name) ?? "";
  const own = state ? state.label : name;
  return toText(isRecord(own) ? own[name] : own, isRTL);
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
  const text = toText(label, isRTL);
  if (!text) return null;
  return (
    <TextView {...props} {...side}>
      {textTransform(transformText, text)}
    </TextView>
  );
}

const ActionText = (props: TextElementProps) => (
  <PlainText {...props} label={useTextLabel(props)} />
);

/** A text from the entry or from an action plugin. Only the latter can change while it is shown. */
export const TextElement = (props: TextElementProps) =>
  isRecord(props.label) ? <ActionText {...props} /> : <PlainText {...props} />;
