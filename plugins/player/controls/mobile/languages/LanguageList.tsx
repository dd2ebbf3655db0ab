import { isApplePlatform } from "@sunvale/host/platform";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import { ScrollView, StyleSheet, Text, TouchableHighlight, View } from "react-native";
import { readTextStyle } from "../../../../shared/textStyle";
import type { LanguageTrack } from "../../../core/model";
import { isChosen, nameOf } from "../../trackRows";
import { Icon } from "../buttons/Button";
import type { ControlProps } from "../model";

interface LanguageListProps extends Pick<ControlProps, "value"> {
  label: string;
  data: readonly LanguageTrack[];
  selectedLanguage: LanguageTrack | undefined;
  setLanguage: (track: LanguageTrack) => void;
}

/** The subtitles or the audio tracks, in a column that fades out at both ends. */
export function LanguageList(props: LanguageListProps) {
  const { label, data, selectedLanguage, setLanguage, value } = props;
  return (
    <View style={styles.column}>
      <View style={styles.heading}>
        {/* The button that closes the languages lies over the end of this row: it has no room for a larger text. */}
        <Text
          maxFontSizeMultiplier={1}
          numberOfLines={1}
          style={[readTextStyle("controls", "title", value), styles.title]}
        >
          {label}
        </Text>
      </View>
      <ScrollView
        contentContainerStyle={styles.content}
        style={[styles.list, isApplePlatform() && styles.endless]}
      >
        {data.map((track) => (
          <ListItem
            key={track.id}
            language={track}
            selected={isChosen(track, selectedLanguage)}
            setLanguage={setLanguage}
            value={value}
          />
        ))}
      </ScrollView>
      <View pointerEvents="none" style={styles.topMask}>
        <GradientView stops={FROM_TOP} style={StyleSheet.absoluteFill} />
      </View>
      <View pointerEvents="none" style={styles.bottomMask}>
        <GradientView stops={TO_BOTTOM} style={StyleSheet.absoluteFill} />
      </View>
    </View>
  );
}

const BLACK = "rgba(0, 0, 0, 1)";
const CLEAR = "rgba(0, 0, 0, 0)";

const FROM_TOP = [
  { color: BLACK, position: 0.5 },
  { color: CLEAR, position: 1 },
];
const TO_BOTTOM = [
  { color: CLEAR, position: 0 },
  { color: BLACK, position: 1 },
];

interface ListItemProps extends Pick<LanguageListProps, "setLanguage" | "value"> {
  language: LanguageTrack;
  selected: boolean;
}

function ListItem({ language, selected, setLanguage, value }: ListItemProps) {
  const { fontFamily } = readTextStyle("controls", "subtitle", value);
  return (
    <TouchableHighlight
      onPress={() => setLanguage(language)}
      style={[styles.item, selected && styles.selected]}
      testID={`button-language-track-id-${language.id}`}
      underlayColor="rgba(255, 255, 255, 0.2)"
    >
      <View style={styles.itemContent}>
        <Text
          numberOfLines={1}
          style={[styles.text, { fontFamily }, selected && styles.selectedText]}
        >
          {nameOf(language)}
        </Text>
        {selected && <Icon name="checkmark" style={styles.mark} value={value} />}
      </View>
    </TouchableHighlight>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, overflow: "hidden" },
  heading: { height: 40, marginBottom: 20, alignItems: "flex-start", zIndex: 2 },
  title: { fontSize: 18, lineHeight: 40, letterSpacing: -0.42 },
  list: { flex: 1 },
  endless: { overflow: "visible" },
  content: { paddingBottom: 40 },
  topMask: { position: "absolute", top: 0, width: "100%", height: 60, zIndex: 1 },
  bottomMask: { position: "absolute", bottom: 0, width: "100%", height: 40 },
  item: { height: 50 },
  selected: { borderRadius: 4, backgroundColor: "rgba(255, 255, 255, 0.1)" },
  itemContent: {
    flex: 1,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingLeft: 20,
    paddingRight: 5,
  },
  text: {
    flexShrink: 1,
    marginVertical: 16,
    color: "rgba(255, 255, 255, 0.65)",
    fontWeight: "500",
    letterSpacing: -0.4,
  },
  selectedText: { color: "rgba(255, 255, 255, 1)" },
  mark: { width: 40, height: 40 },
});
