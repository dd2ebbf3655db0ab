/*
 * Draws the drop-down menu with the reload and share items. The parent owns the open state: it
 * passes the visibility in, and each touch here asks it to close through the dismiss callback.
 * Reloading comes from the page's context, while sharing comes from the parent. Texts, colours and
 * pictures are read from the configuration context.
 */
import { BackCloses } from "@sunvale/foundation/navigation/BackCloses";
import { asText } from "@sunvale/foundation/values/text";
import { platformSelect } from "@sunvale/host/platform";
import { type ComponentType, type ReactNode, useContext, useEffect, useState } from "react";
import { Animated, Easing, Pressable, StyleSheet, Text } from "react-native";
import { Touchable } from "../../Touchable";
import { ConfigurationContext } from "../configuration";
import { WebViewContext } from "../model";
import { CustomIcon, type GlyphProps, ReloadIcon, ShareButtonIcon } from "./glyphs";
import { IconView } from "./IconView";
import { shadowOf } from "./shadow";

const PLACES = { ios: { right: 14, top: 34 }, android: { right: 13, top: 46 } };
const FONTS = { ios: "SFProText-Semibold", android: "Roboto-Medium" };

const sheet = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 2 },
  panel: { position: "absolute", borderRadius: 4 },
  item: { width: 200, height: 40, flexDirection: "row", alignItems: "center" },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});

/**
 * The customIcon flag decides how Icon is read: as an address when true, as a component otherwise.
 * The two must be set together.
 */
type MenuItemProps = { title: string; onPress: () => void } & (
  | { Icon: ComponentType<GlyphProps>; customIcon?: false }
  /** The address of a picture. */
  | { Icon: string; customIcon: true }
);

/**
 * The title is also part of the test ID, so "Share" gives "Share-button", and another translation
 * gives another ID.
 */
export function MenuItem({ title, onPress, ...icon }: MenuItemProps) {
  const { styles } = useContext(ConfigurationContext);
  return (
    <Touchable onPress={onPress} style={sheet.item} testID={`${title}-button`}>
      {icon.customIcon ? (
        <CustomIcon source={icon.Icon} />
      ) : (
        <IconView fill={asText(styles.menu_item_icon_color)} Icon={icon.Icon} />
      )}
      <Text
        numberOfLines={1}
        style={[
          sheet.text,
          { color: asText(styles.menu_item_text_color), fontFamily: platformSelect(FONTS) },
        ]}
      >
        {title}
      </Text>
    </Touchable>
  );
}

/** Fades its content in each time it is mounted. */
function FadingPanel({ children }: { children: ReactNode }) {
  const { styles } = useContext(ConfigurationContext);
  // The initializer runs once per mount, so rerenders keep the same animated value and do not set
  // the fade back to 0.
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The native driver can animate opacity but not layout properties such as height, so those
    // cannot be added to this animation.
    const animation = Animated.timing(opacity, {
      toValue: 1,
      duration: 200,
      easing: Easing.linear,
      useNativeDriver: true,
    });
    animation.start();
    // Stops a fade that is still running if the menu closes within its 200 ms.
    return () => animation.stop();
  }, [opacity]);
  return (
    <Animated.View
      style={[
        sheet.panel,
        platformSelect(PLACES),
        shadowOf(styles, "menu"),
        { backgroundColor: asText(styles.menu_background_color), opacity },
      ]}
    >
      {children}
    </Animated.View>
  );
}

interface MenuProps {
  visible: boolean;
  onSharePress: () => void;
  dismiss: () => void;
}

/** A menu below the bar and over the page. It closes when an item or anything outside of it is touched. */
export function Menu({ visible, onSharePress, dismiss }: MenuProps) {
  const { styles, localization } = useContext(ConfigurationContext);
  const { reload } = useContext(WebViewContext);
  // Rendering nothing unmounts the panel and the Back handler, so the fade starts afresh at the
  // next opening and Back is left alone while the menu is closed. The hooks stay above this return
  // because they must run in each render.
  if (!visible) return null;

  const iconOf = (name: "refresh" | "share", Icon: ComponentType<GlyphProps>) => {
    // The picture needs both its switch and an address. With refresh_asset_switch on but no
    // refresh_button_asset, the result is still the drawn icon.
    const picture = styles[`${name}_asset_switch`] ? asText(styles[`${name}_button_asset`]) : "";
    return picture ? { Icon: picture, customIcon: true as const } : { Icon };
  };
  // Returns a press handler that closes the menu first and then acts, so the menu is already
  // dismissed when the share sheet is requested.
  const choose = (act: () => void) => () => {
    dismiss();
    act();
  };
  // The layer fills its parent to catch touches beside the panel. It is not accessible itself,
  // since an accessible parent would group the items into one element for screen readers.
  return (
    <Pressable accessible={false} onPress={dismiss} style={sheet.layer} testID="dismiss-touchable">
      <BackCloses close={dismiss} />
      <FadingPanel>
        <MenuItem
          {...iconOf("refresh", ReloadIcon)}
          onPress={choose(reload)}
          title={asText(localization.reload_button_text) ?? ""}
        />
        <MenuItem
          {...iconOf("share", ShareButtonIcon)}
          onPress={choose(onSharePress)}
          title={asText(localization.share_button_text) ?? ""}
        />
      </FadingPanel>
    </Pressable>
  );
}
