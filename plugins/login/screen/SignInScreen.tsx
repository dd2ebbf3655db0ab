import { isLyingPhone } from "@sunvale/foundation/device/tablet";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { isApplePlatform, isTV } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import { FittingText } from "@sunvale/rendering/views/FittingText";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import { useEffect, useRef, useState } from "react";
import {
  ActivityIndicator,
  Image,
  StyleSheet,
  Text,
  type TextStyle,
  useWindowDimensions,
  View,
} from "react-native";
import { log_debug } from "../logger";
import type { OAuthDataModel } from "../oauth/dataModel";
import { CodeRequest, type DevicePinResponse } from "./CodeRequest";
import { LoginActionButton } from "./LoginActionButton";
import { LoginScreenWrapper } from "./LoginScreenWrapper";
import { QRCodeView } from "./QRCodeView";
import { mapKeyToStyle, type ScreenStyles, scaled } from "./styles";
import type { ScreenTexts } from "./texts";

interface SignInScreenProps {
  dataModel: OAuthDataModel;
  isPrehook: boolean;
  screenId: string | undefined;
  screenStyles: ScreenStyles;
  screenLocalizations: ScreenTexts;
  configuration: Record<string, unknown> | null | undefined;
  disable_orvo_studio_headers: unknown;
  initiateFlow: () => void;
  onSignedIn: () => void;
  onMenuButtonClicked: () => void;
  onMaybeLater: () => void;
}

const layout = StyleSheet.create({
  container: { flex: 1, width: "100%", alignItems: "center" },
  columns: {
    flex: 1,
    width: "100%",
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
  },
  above: { flexDirection: "column", alignItems: "stretch" },
  column: { flex: 1, justifyContent: "center" },
  start: { alignItems: "flex-start" },
  spinner: { width: 500, maxWidth: "100%", alignItems: "center" },
  code: { alignItems: "center" },
  largeSpinner: { width: 300, height: 300, alignItems: "center", justifyContent: "center" },
  support: { alignItems: "flex-start", width: "100%", paddingBottom: 36 },
  supportText: { width: 1110, maxWidth: "100%", paddingTop: 80, paddingBottom: 10 },
  button: { alignSelf: "center" },
  /** A phone on its side has no room above or below the code: all else stands beside it, where reading starts. */
  beside: { flexDirection: "row-reverse" },
  supportBeside: { flex: 1, paddingEnd: 24, paddingBottom: 0 },
  buttonBeside: { width: "100%" },
});

const BOLD: TextStyle = { fontWeight: "bold" };
const ADDRESS: TextStyle = { marginBottom: 20 };

/** Requests a code, and a new one whenever it expires, while the screen is shown. */
function useCode(props: SignInScreenProps) {
  const { rivers_configuration_id, languageCode, version_name, platform } =
    usePickFromState("appData").appData;
  const [code, setCode] = useState<DevicePinResponse>();
  const request = useRef<CodeRequest>(null);
  const latest = useLatest(props);
  // biome-ignore lint/correctness/useExhaustiveDependencies: requests start once, with the first props
  useEffect(() => {
    const { dataModel, screenId, disable_orvo_studio_headers } = latest.current;
    const headers = {
      "x-kestova-layout-id": rivers_configuration_id,
      "x-kestova-screen-id": screenId,
      "x-kestova-language-code": languageCode,
      "x-kestova-version-number": version_name,
      "x-kestova-platform": platform,
    };
    const own = new CodeRequest({
      dataModel,
      headers: getBoolFromConfigValue(disable_orvo_studio_headers) ? null : headers,
      onCode: setCode,
      onSignedIn: () => latest.current.onSignedIn(),
      onRefused: () => latest.current.initiateFlow(),
    });
    request.current = own;
    void own.loadDeviceData();
    return () => own.stop();
  }, []);
  return { code, stop: () => request.current?.stop() };
}

/** Shows the code that the viewer types on another device, and the address to open there. */
export function SignInScreen(props: SignInScreenProps) {
  const { isPrehook, screenStyles: styles, screenLocalizations: texts, configuration } = props;
  const { code, stop } = useCode(props);
  const isLow = isLyingPhone(useWindowDimensions());
  const hasQRCode = getBoolFromConfigValue(configuration?.qrCodeEnabled ?? true);
  const { inPlaceOfHome } = useNavigation();
  const canSkip = Boolean(styles.show_maybe_later_button);
  // iPhones have no Back button: their viewers need this one to leave, also where the sign-in cannot be skipped. Only
  // before home it would lead nowhere.
  const isHeld = isApplePlatform() && !isTV() && !inPlaceOfHome;
  const hasButton = isPrehook && (canSkip || isHeld);
  const button = useRef<FocusElement>(null);
  useInitialFocus(hasButton && isTV(), button);

  const handleKey = (_component: unknown, { eventType }: { eventType: string }) => {
    if (!isPrehook || eventType !== "menu") return;
    log_debug("User handle menu button", { is_prehook: isPrehook, event_type: eventType });
    stop();
    props.onMenuButtonClicked();
  };
  const leave = () => {
    stop();
    if (canSkip) props.onMaybeLater();
    else props.onMenuButtonClicked();
  };

  const text = mapKeyToStyle("text", styles);
  const spinnerColor = asText(styles.activity_indicator_color);
  const address =
    code?.verification_uri_with_user_code ||
    code?.verification_uri_complete ||
    code?.verification_uri;
  const logo = asText(styles.login_client_logo);
  // Takes as many lines as it needs. Only what the viewer has to type shrinks into one line.
  const instruction = (content: string | null | undefined, style: TextStyle) => (
    <Text style={[text, insideFrame(), style]}>{content}</Text>
  );
  const logoStyle = {
    width: scaled(300),
    height: scaled(110),
    resizeMode: "contain",
    marginBottom: scaled(30),
  } as const;
  const columnHeight = { minHeight: scaled(410) };
  const separator = isTV() && {
    paddingEnd: 40,
    borderEndColor: asText(styles.line_separator_color),
    borderEndWidth: toNumber(styles.line_separator_width),
  };
  const heading = (
    <>
      {logo && <Image source={{ uri: logo }} style={logoStyle} />}
      <Text
        style={[mapKeyToStyle("title", styles), BOLD, insideFrame(), { marginBottom: 30 }]}
        testID="sign-in-title"
      >
        {texts.sing_in_title}
      </Text>
    </>
  );
  return (
    <LoginScreenWrapper isPrehook={isPrehook} screenStyles={styles} tvEventHandler={handleKey}>
      <View style={[layout.container, isLow && layout.beside]}>
        <View style={[layout.columns, !isTV() && layout.above]}>
          <View style={[layout.column, layout.start, columnHeight, hasQRCode && separator]}>
            {!isLow && heading}
            {instruction(texts.sign_in_go_to_title, { marginBottom: 10 })}
            <FittingText
              minimumFontScale={0.7}
              style={[text, mapKeyToStyle("text_url", styles), BOLD, ADDRESS]}
            >
              {code?.verification_uri}
            </FittingText>
            {instruction(texts.sign_in_activation_code_title, { marginBottom: 30 })}
            {code ? (
              <FittingText style={[mapKeyToStyle("text_code", styles), BOLD]} testID="user-code">
                {code.user_code}
              </FittingText>
            ) : (
              <View style={layout.spinner}>
                <ActivityIndicator color={spinnerColor} size="small" />
              </View>
            )}
          </View>
          {hasQRCode && (
            <View style={[layout.column, layout.code, columnHeight]}>
              {!code && (
                <View style={layout.largeSpinner}>
                  <ActivityIndicator color={spinnerColor} size="large" />
                </View>
              )}
              {address && (
                // An address can be too long for a QR code.
                <PartBoundary drawnFrom={[address]}>
                  <QRCodeView url={address} />
                  {instruction(texts.sign_in_qr_text, { marginTop: 10, textAlign: "center" })}
                </PartBoundary>
              )}
            </View>
          )}
        </View>
        <View style={[layout.support, isLow && layout.supportBeside]}>
          {isLow && heading}
          <View style={[layout.supportText, isLow && { paddingTop: 0 }]}>
            <Text
              style={text}
            >{`${texts.sign_in_support_title} ${texts.sign_in_support_link}`}</Text>
          </View>
          {hasButton && (
            <LoginActionButton
              buttonRef={button}
              id="skip-sign-in"
              label={texts.sing_in_later ?? ""}
              onPress={leave}
              preferredFocus
              screenStyles={styles}
              style={isLow ? layout.buttonBeside : layout.button}
            />
          )}
        </View>
      </View>
    </LoginScreenWrapper>
  );
}
