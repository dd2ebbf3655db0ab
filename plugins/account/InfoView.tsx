import type { ConfigurationValues } from "@sunvale/config/formats";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import { StyleSheet, Text, View } from "react-native";
import { mapLabelKeyToStyle } from "./styles";

const sheet = StyleSheet.create({
  info: { ...insideFrame(), paddingBottom: 20, alignItems: "center", justifyContent: "center" },
  text: { textAlign: "center" },
});

interface TextViewProps {
  styles: ConfigurationValues;
  /** The prefix of the keys by which the text looks. */
  styleKey: string;
  titleText: string | null | undefined;
}

export const TextView = ({ styles, styleKey, titleText }: TextViewProps) =>
  titleText ? (
    <Text
      numberOfLines={1}
      style={[sheet.text, mapLabelKeyToStyle({ key: styleKey, obj: styles })]}
    >
      {titleText}
    </Text>
  ) : null;

interface InfoViewProps {
  styles: ConfigurationValues;
  titles: { title_text: string; description_text: string };
}

export const InfoView = ({ styles, titles }: InfoViewProps) => (
  <View style={sheet.info}>
    <TextView styleKey="info_label" styles={styles} titleText={titles.title_text} />
    <TextView
      styleKey="info_label_description"
      styles={styles}
      titleText={titles.description_text}
    />
  </View>
);
