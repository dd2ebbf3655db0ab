import { isRecord } from "@sunvale/config/values/isRecord";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { isTV, platformSelect } from "@sunvale/host/platform";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import { useRef, useState } from "react";
import { StyleSheet, Text, type TextStyle, View } from "react-native";
import { LoginActionButton } from "./LoginActionButton";
import { LoginScreenWrapper } from "./LoginScreenWrapper";
import { mapKeyToStyle, type ScreenStyles, scaled } from "./styles";
import type { ScreenTexts } from "./texts";

interface SignOutScreenProps {
  screenStyles: ScreenStyles;
  screenLocalizations: ScreenTexts;
  isPrehook: boolean;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
  onCancel: () => void;
  onLogout: () => void;
}

const layout = StyleSheet.create({
  container: { flex: 1, width: "100%", alignItems: "center" },
  buttons: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    alignSelf: "center",
  },
});

const NOWHERE = {};

function readStyles(styles: ScreenStyles) {
  const { logout } = styles;
  const section = (name: string): Record<string, unknown> => {
    const values = isRecord(logout) ? logout[name] : undefined;
    return isRecord(values) ? values : {};
  };
  const margins = ({ margin_top, margin_bottom }: Record<string, unknown>) => ({
    marginTop: toNumber(margin_top),
    marginBottom: toNumber(margin_bottom),
  });
  const text = (values: Record<string, unknown>): TextStyle => ({
    ...insideFrame(),
    textAlign: "center",
    fontSize: scaled(toNumber(values.font_size) ?? 0),
    color: asText(values.color),
    fontFamily: asText(
      platformSelect({
        android: values.font_android,
        android_tv: values.font_android,
        amazon: values.font_android,
        ios: values.font_ios,
        tvos: values.font_ios,
        default: mapKeyToStyle("title", styles).fontFamily,
      }),
    ),
    ...margins(values),
  });
  return {
    title: text(section("logout_title")),
    description: text(section("logout_sub_title")),
    buttons: margins(section("logout_btn")),
  };
}

/** Asks for a confirmation before the viewer is signed out. */
export function SignOutScreen(props: SignOutScreenProps) {
  const { screenStyles, screenLocalizations: texts, parentFocus = NOWHERE } = props;
  const [styles] = useState(() => readStyles(screenStyles));
  const cancel = useRef<FocusElement>(null);
  const signOut = useRef<FocusElement>(null);
  useInitialFocus(isTV(), cancel);
  // The viewer may have left for the menu, and come back.
  useInitialFocus(props.focused, cancel);

  const { nextFocusLeft, nextFocusUp } = useReadingOrder(parentFocus);
  const common = {
    nextFocusLeft,
    screenStyles,
    style: StyleSheet.flatten([layout.buttons, styles.buttons]),
  };
  return (
    <LoginScreenWrapper isPrehook={props.isPrehook} screenStyles={screenStyles}>
      <View style={layout.container}>
        <Text style={styles.title}>{texts.sign_out_title}</Text>
        <Text style={styles.description}>{texts.sign_out_description}</Text>
        <LoginActionButton
          {...common}
          buttonRef={cancel}
          id="cancel-sign-out-button"
          label={texts.cancel_sign_out ?? ""}
          nextFocusDown={signOut}
          nextFocusUp={nextFocusUp}
          onPress={props.onCancel}
          preferredFocus
        />
        <LoginActionButton
          {...common}
          buttonRef={signOut}
          id="sign-out-button"
          label={texts.sign_out ?? ""}
          nextFocusUp={cancel}
          onPress={props.onLogout}
        />
      </View>
    </LoginScreenWrapper>
  );
}
