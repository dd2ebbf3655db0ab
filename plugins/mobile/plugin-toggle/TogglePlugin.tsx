/*
 * Draws a button that shows whether one plugin of the native host is on and lets the viewer switch
 * it. After mounting, the status is read through the bridge; until it arrives the row stays empty,
 * while a missing identifier or an unsupported plugin draws nothing. A press opens a dialog, whose
 * confirming button calls the bridge and stores the resulting status, from which the texts and the
 * next direction of switching follow.
 */
import { colourOf } from "@sunvale/config/values/transforms";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";
import { componentsLogger } from "@sunvale/foundation/logging/loggers";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { getHost } from "@sunvale/host/current";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useEffect, useRef, useState } from "react";
import { StyleSheet, Text, TouchableHighlight, View } from "react-native";
import { readTextStyle } from "../../shared/textStyle";
import { pluginsManagerBridge } from "./pluginsManagerBridge";

const logger = componentsLogger.addSubsystem("kiteframe-toggle-plugin-lifecycle");

/**
 * The keys are also the names looked up in the component's localizations, so respelling one here
 * would lose its configured text.
 */
const DEFAULT_TEXTS = {
  plugin_on_key: "Plugin enabled",
  plugin_off_key: "Plugin disabled",
  plugin_hint_description_to_disable: "Push the button to disable plugin",
  plugin_hint_description_to_enabled: "Push the button to enable plugin",
  confirmation_alert_title: "Warning!",
  confirmation_alert_to_dissable: "Do you really want to disable plugin?",
  confirmation_alert_to_enable: "Do you really want to enable plugin?",
  confirmation_alert_cancel_button: "Cancel",
  confirmation_alert_confirm_button: "Yes",
};

type Status = "unknown" | "unsupported" | "enabled" | "disabled";

const toStatus = (isEnabled: unknown): Status => (isEnabled ? "enabled" : "disabled");

async function readStatus(id: string): Promise<Status> {
  const pluginEnabled = await pluginsManagerBridge.isPluginEnabled(id);
  // Has to come before `toStatus`, which goes by truthiness and would make null "disabled". A
  // plain false does mean "disabled", and the bridge also answers false when the host's own check
  // fails.
  if (pluginEnabled === null || pluginEnabled === undefined) {
    logger.debug(`Plugin: ${id}, does not support toggling logic`);
    return "unsupported";
  }
  const message = `Plugin: ${id}, is enabled: ${Boolean(pluginEnabled)} and supports toggling logic`;
  logger.debug({ message, data: { pluginEnabled } });
  return toStatus(pluginEnabled);
}

/** Returns the plugin's new status, or the old one when the host refuses. */
async function switchPlugin(id: string, status: Status): Promise<Status> {
  const isOn = status === "enabled";
  const { enablePlugin, disablePlugin } = pluginsManagerBridge;
  let exception: unknown;
  // A rejection leaves `pluginEnabled` undefined, so it takes the same branch below as a false
  // answer; `exception` is then set as well and tells the two apart in the log.
  const pluginEnabled = await (isOn ? disablePlugin : enablePlugin)(id).catch((error: unknown) => {
    exception = error;
  });
  if (!pluginEnabled) {
    const message = `Plugin: ${id}, failed to ${isOn ? "disable" : "enable"}`;
    logger.warning({ message, exception });
    return status;
  }
  const change = isOn ? `disabling ${id}, was enabled` : `enabling ${id}, is enabled`;
  const message = `Plugin: ${change}: ${pluginEnabled}`;
  logger.debug({ message, data: { pluginEnabled }, jsOnly: isOn });
  // The answer tells that the call succeeded, not the new state: true from `disablePlugin` must
  // become "disabled", so the status is derived from `isOn`.
  return toStatus(!isOn);
}

/** Shows whether a plugin of the native host is on, and switches it once the viewer has confirmed that. */
export function TogglePlugin({ component, onLoadFinished }: UIComponentProps) {
  const pluginId = component.data?.plugin_identifier;
  const [status, setStatus] = useState<Status>("unknown");
  const [isPressed, setIsPressed] = useState(false);
  const theme = useTheme();
  const texts = useLocalizedStrings({ localizations: component.localizations });
  const text = (key: keyof typeof DEFAULT_TEXTS) => texts[key] ?? DEFAULT_TEXTS[key];

  // Holds the props of the first render, so that the effect with its empty dependencies reads and
  // reports on mounting, and a new callback from the parent does not report again.
  const first = useRef({ pluginId, onLoadFinished });
  useEffect(() => {
    const { pluginId: id, onLoadFinished: report } = first.current;
    if (id) {
      // The bridge turns a failing host check into false itself; what arrives here is, for
      // example, a failed storage read on an older host.
      readStatus(id).then(setStatus, (exception: unknown) => {
        logger.warning({ message: `Plugin: ${id}, its status cannot be read`, exception });
        setStatus("unsupported");
      });
    }
    // Runs without waiting for the status, and also without an identifier, so the parent's loading
    // does not depend on the host's answer.
    report?.();
  }, []);

  // Must stay below the hooks, which React needs in the same order on every render.
  if (!pluginId || status === "unsupported") return null;
  const isOn = status === "enabled";
  const styles = component.styles ?? {};
  const background = colourOf(styles.toggle_background_color) ?? "transparent";
  const textStyle = (prefix: string) => {
    // The pressed colour counts only if configured. For the prefix "toggle_hint" the keys are
    // `toggle_hint_title_underlay_color` and `toggle_hint_title_color`; the result stands last in
    // the array to win over earlier styles.
    const pressed = isPressed ? colourOf(styles[`${prefix}_title_underlay_color`]) : undefined;
    const color = pressed ?? colourOf(styles[`${prefix}_title_color`]);
    return [sheet.text, readTextStyle("account", prefix, (key) => styles[key]), { color }];
  };
  const confirm = (id: string) =>
    getHost().dialogs.alert(
      text("confirmation_alert_title"),
      text(isOn ? "confirmation_alert_to_dissable" : "confirmation_alert_to_enable"),
      [
        { text: text("confirmation_alert_cancel_button"), style: "destructive" },
        {
          text: text("confirmation_alert_confirm_button"),
          // `switchPlugin` handles the bridge's rejections, and after a refusal it returns the old
          // status, so setting it changes nothing on the screen.
          onPress: () => void switchPlugin(id, status).then(setStatus),
        },
      ],
      { cancelable: false },
    );
  return (
    <View
      style={[
        sheet.row,
        {
          paddingLeft: toNumber(theme.component_padding_left),
          paddingRight: toNumber(theme.component_padding_right),
          paddingBottom: toNumber(theme.component_margin_bottom),
        },
      ]}
      testID={component.id}
    >
      {status !== "unknown" && (
        <TouchableHighlight
          accessible={false}
          onHideUnderlay={() => setIsPressed(false)}
          onPress={() => confirm(pluginId)}
          onShowUnderlay={() => setIsPressed(true)}
          style={[
            sheet.button,
            {
              backgroundColor: background,
              borderRadius: toNumber(styles.toggle_button_radius) ?? 5,
            },
          ]}
          testID={component.id}
          underlayColor={colourOf(styles.toggle_background_underlay_color) ?? background}
        >
          <View>
            <Text numberOfLines={2} style={textStyle("toggle")}>
              {text(isOn ? "plugin_on_key" : "plugin_off_key")}
            </Text>
            <Text numberOfLines={1} style={textStyle("toggle_hint")}>
              {text(
                isOn ? "plugin_hint_description_to_disable" : "plugin_hint_description_to_enabled",
              )}
            </Text>
          </View>
        </TouchableHighlight>
      )}
    </View>
  );
}

/**
 * The fixed height of the row keeps its place while the status is unknown, so that content below
 * does not jump when the button appears.
 */
const sheet = StyleSheet.create({
  row: { width: "100%", height: 70 },
  button: { flex: 1, alignItems: "center", justifyContent: "center" },
  text: { textAlign: "center" },
});
