import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumber, toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { TextElement } from "@sunvale/rendering/cells/elements/TextElement";
import { StyleSheet, type TextStyle, View } from "react-native";
import { readTextStyle } from "../../../shared/textStyle";
import type { ControlProps } from "./model";

interface ContentInfoProps extends Pick<ControlProps, "value"> {
  content?: FeedEntry;
  titleStyle?: TextStyle;
  subtitleStyle?: TextStyle;
  docked?: boolean;
}

export function ContentInfo(props: ContentInfoProps) {
  const { content, value, titleStyle, subtitleStyle, docked = false } = props;
  const prefix = docked ? "docked_player_" : "";
  const read = (key: string) => value(`${prefix}${key}`);
  const lookOf = (key: string, fontSize: number) => ({
    transformText: asText(read(`${key}_text_transform`)),
    style: {
      ...readTextStyle("controls", `${prefix}${key}`, value, { fontSize, lineHeight: 18 }),
      textAlign: "left",
    } as const,
  });
  const title = lookOf("title", 16);
  const subtitle = lookOf("subtitle", 13);
  const marginBottom = toNumberWithDefaultZero(read("title_margin_bottom"));
  return (
    <View style={styles.block}>
      {Boolean(read("title")) && (
        <TextElement
          {...title}
          label={content?.title}
          numberOfLines={docked && read("subtitle") ? 1 : linesOf(read("title_number_of_lines"))}
          style={{ ...title.style, marginBottom, ...titleStyle }}
        />
      )}
      {Boolean(read("subtitle")) && (
        <TextElement
          {...subtitle}
          label={content?.summary}
          numberOfLines={1}
          style={{ ...subtitle.style, ...subtitleStyle }}
        />
      )}
    </View>
  );
}

const linesOf = (configured: unknown) => Math.min(2, Math.max(1, toNumber(configured) ?? 1));

const styles = StyleSheet.create({ block: { height: 40, justifyContent: "center" } });
