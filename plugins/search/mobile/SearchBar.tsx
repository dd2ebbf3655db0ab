/*
 * Draws the mobile search row: a back button, the text field and a button that empties the field.
 * The field is controlled, so each change goes through the query hook into the shared search text
 * and comes back as the field's value. The clear button reads the same text by itself and needs no
 * word from the bar to appear or vanish. Pictures and colours come from the screen's configured
 * styles.
 */
import { useAnalytics } from "@sunvale/foundation/analytics/useAnalytics";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { useMemo } from "react";
import { Image, StatusBar, StyleSheet, TextInput, TouchableOpacity, View } from "react-native";
import { toBarStyle } from "../../shared/barStyle";
import type { SearchScreenProps } from "../model";
import { useQuery } from "../query";
import { type BarStyles, readBarStyles } from "./styles";

const sheet = StyleSheet.create({
  bar: { flexDirection: "row", width: "100%" },
  button: { width: 56, height: 56, alignItems: "center", justifyContent: "center" },
  mirrored: { transform: [{ scaleX: -1 }] },
  // Browsers draw an outline around a focused field; here the caret is enough.
  input: {
    flex: 1,
    minWidth: 0,
    height: 56,
    paddingHorizontal: 16,
    outlineStyle: "solid",
    outlineWidth: 0,
  },
});

interface ButtonProps {
  icon: BarStyles["back"];
  label: string;
  isMirrored?: boolean;
  onPress: () => void;
}

/**
 * The touch area stays 56 by 56 whatever the size of the icon, and mirroring flips the picture
 * alone.
 */
const BarButton = ({ icon, label, isMirrored = false, onPress }: ButtonProps) => (
  <TouchableOpacity accessibilityLabel={label} onPress={onPress} style={sheet.button}>
    <Image
      fadeDuration={0}
      source={{ uri: icon.uri }}
      style={[icon.size, isMirrored && sheet.mirrored]}
    />
  </TouchableOpacity>
);

function ClearButton({ icon }: Pick<ButtonProps, "icon">) {
  const { query, setQuery } = useQuery();
  // Without a text there is no button, and the field, which has flex 1, takes over its width.
  return query ? <BarButton icon={icon} label="clear" onPress={() => setQuery("")} /> : null;
}

/** Replaces the app's bar on the search screen. */
export function SearchBar({ screenData }: Pick<SearchScreenProps, "screenData">) {
  const { query, setQuery } = useQuery();
  const { goBack } = useNavigation();
  const { sendBackButtonClickEvent } = useAnalytics();
  const { status_theme } = useTheme();
  // The bar is drawn again for each typed letter; the memo keeps that from merging the styles
  // again while the configured object is the same.
  const styles = useMemo(() => readBarStyles(screenData.styles), [screenData.styles]);
  const isRTL = useIsRTL();
  // The placeholder in the styles is the same for all languages.
  const { placeholder_message } = useLocalizedStrings({ localizations: screenData.localizations });
  // With || an empty translation also gives way to the hint from the styles. The configured input
  // styles come last in the array but hold no textAlign, so the side set by the reading direction
  // stands.
  return (
    <View style={[sheet.bar, { backgroundColor: styles.background }]}>
      <StatusBar backgroundColor={styles.statusBackground} barStyle={toBarStyle(status_theme)} />
      <BarButton
        icon={styles.back}
        isMirrored={isRTL}
        label="back"
        onPress={() => {
          // The event is sent first, before goBack can change the route.
          sendBackButtonClickEvent();
          goBack();
        }}
      />
      <TextInput
        accessibilityLabel="search_text_area"
        autoFocus={getBoolFromConfigValue(screenData.general?.autofocus_enabled)}
        onChangeText={setQuery}
        placeholder={placeholder_message || styles.hint}
        placeholderTextColor={styles.hintColor}
        returnKeyType="search"
        selectionColor={styles.selectionColor}
        style={[sheet.input, { textAlign: isRTL ? "right" : "left" }, styles.input]}
        testID="search_text_area"
        value={query}
      />
      <ClearButton icon={styles.clear} />
    </View>
  );
}
