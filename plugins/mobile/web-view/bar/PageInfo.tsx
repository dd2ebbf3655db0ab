/*
 * Fills the middle of the bar with a loading text or with the page's title above its address. Each
 * part reads its own colours from the configuration context, so the caller passes in just the
 * page's state. The title and the address use fonts named in the configuration, whereas the
 * loading text has a fixed one for each platform.
 */
import { asText } from "@sunvale/foundation/values/text";
import { platformSelect } from "@sunvale/host/platform";
import { useContext } from "react";
import { StyleSheet, Text, View } from "react-native";
import { ConfigurationContext } from "../configuration";
import { HttpIcon } from "./glyphs";
import { IconView } from "./IconView";

const BOLD = { ios: "SFProText-Bold", android: "Roboto-Bold" };

/**
 * The zero minWidth and the flexShrink let long texts be cut off with an ellipsis instead of
 * pushing the buttons out of the bar or the padlock out of its row.
 */
const sheet = StyleSheet.create({
  info: { flex: 1, justifyContent: "center", minWidth: 0 },
  title: { fontSize: 14, fontWeight: "bold", textAlign: "center" },
  address: { flexDirection: "row", alignItems: "center", justifyContent: "center" },
  padlock: { marginRight: 2 },
  url: { fontSize: 10, flexShrink: 1 },
});

/** The font that the screen's styles name for a text on this device. */
const fontOf = (styles: Readonly<Record<string, unknown>>, text: "page_title" | "url_text") =>
  asText(
    platformSelect({
      ios: styles[`${text}_ios_font_family`],
      android: styles[`${text}_android_font_family`],
    }),
  );

/**
 * The text comes from the localization, so it can be translated without a change here.
 */
export function PageLoading() {
  const { styles, localization } = useContext(ConfigurationContext);
  return (
    <View testID="loading-view">
      <Text
        numberOfLines={1}
        style={[
          sheet.title,
          { color: asText(styles.loading_text_color), fontFamily: platformSelect(BOLD) },
        ]}
        testID="page-loading-text"
      >
        {asText(localization.loading_text)}
      </Text>
    </View>
  );
}

/**
 * The font's key is put together from the name and the platform: "page_title" on iOS reads
 * page_title_ios_font_family.
 */
export function PageTitle({ title }: { title: string }) {
  const { styles } = useContext(ConfigurationContext);
  return (
    <Text
      ellipsizeMode="tail"
      numberOfLines={1}
      style={[
        sheet.title,
        { color: asText(styles.page_title_text_color), fontFamily: fontOf(styles, "page_title") },
      ]}
      testID="page-title-text"
    >
      {title}
    </Text>
  );
}

export function PageAddress({ address }: { address: string }) {
  const { styles } = useContext(ConfigurationContext);
  return (
    <View style={sheet.address}>
      {address.split(":", 1)[0] === "https" && (
        <View testID="https-icon-view">
          <IconView
            containerStyle={sheet.padlock}
            fill={asText(styles.url_http_icon_color)}
            Icon={HttpIcon}
          />
        </View>
      )}
      <Text
        ellipsizeMode="tail"
        numberOfLines={1}
        style={[
          sheet.url,
          { color: asText(styles.url_text_color), fontFamily: fontOf(styles, "url_text") },
        ]}
        testID="page-address-text"
      >
        {address}
      </Text>
    </View>
  );
}

interface PageInfoProps {
  title: string;
  address: string;
  isLoading: boolean;
}

/**
 * While a page loads, both the title and the address are hidden, so those of the previous page are
 * not shown for the next one.
 */
export const PageInfo = ({ title, address, isLoading }: PageInfoProps) => (
  <View style={sheet.info}>
    {isLoading ? (
      <PageLoading />
    ) : (
      <>
        <PageTitle title={title} />
        <PageAddress address={address} />
      </>
    )}
  </View>
);
