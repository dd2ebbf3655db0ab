import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useBackHandler } from "@sunvale/foundation/navigation/hooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { Spinner } from "@sunvale/foundation/theme/Spinner";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { keyCode, keyEventMapper } from "@sunvale/rendering/focus/keys";
import { hasPointerFocus } from "@sunvale/rendering/focus/pointer";
import { useUrlSchemeHandler } from "@sunvale/rendering/links/useUrlSchemeHandler";
import { LateCloseButton } from "@sunvale/rendering/screens/phoneScreenPort";
import { type ReactNode, useCallback, useContext, useEffect, useState } from "react";
import { View } from "react-native";
import { URLSchemeContext } from "./urlSchemeContext";

type Finish = (done: () => void) => void;

/** Fills the screen while a link is handled. Back cancels the link. */
export function URLSchemeHandler({
  url,
  isOwn,
  onFinish,
}: {
  url: string;
  isOwn?: boolean;
  onFinish: (finish?: Finish) => void;
}) {
  const { width, height } = useDimensions("screen");
  const { app_background_color: backgroundColor } = useTheme();
  // Before this view is drawn: it replaces the screens, and with them the focused element.
  useState(() => focusTrails.keep(focusManager.focused, hasPointerFocus()));
  useUrlSchemeHandler({ url, isOwn, onFinish });

  const giveUp = useCallback(() => {
    onFinish();
    return true;
  }, [onFinish]);
  useBackHandler(giveUp);
  useEffect(() => {
    // On televisions this view replaces the screens, and with them the general key handling.
    if (!isTV()) return;
    const { events, backHandlers } = getHost();
    return events.subscribe("onTvKeyDown", (key) => {
      const isBack = keyCode(keyEventMapper(key.keyCode)).matches("Back");
      if (isBack && key.repeat === 0) backHandlers.emit();
    });
  }, []);

  return (
    <View
      style={{
        ...(!isTV() && { position: "absolute", zIndex: 1 }),
        width,
        height,
        backgroundColor,
        alignItems: "center",
        justifyContent: "center",
      }}
    >
      <Spinner size="large" />
      <LateCloseButton onPress={giveUp} />
    </View>
  );
}

/**
 * Shows the handler's view while a link is pending and the app is ready for it: on televisions in place of the
 * screens, on phones above them, because a film that plays there would otherwise start anew afterwards.
 */
export function URLSchemeListener({ children }: { children?: ReactNode }) {
  const { url, isOwn, done } = useContext(URLSchemeContext);
  const { startUpHooks, dismissModal } = useNavigation();
  const { appState } = usePickFromState("appState");
  const { state: hook } = useContext(OrvoHookModalContext.baseContext);
  const hasStartUpHooks = Array.isArray(startUpHooks) && startUpHooks.length > 0;
  const isHandling = Boolean(url) && !hasStartUpHooks && appState.appReady;
  const latestHook = useLatest(hook);

  const onFinish = useCallback(
    (finish?: Finish) => {
      if (!finish) return done();
      // Otherwise a modal, or the sign-in before a film or for a heart, would cover the screen that the link opens.
      dismissModal();
      latestHook.current.abandon?.();
      finish(done);
    },
    [done, dismissModal],
  );

  const handler = url && isHandling && (
    <URLSchemeHandler isOwn={isOwn} key={url} onFinish={onFinish} url={url} />
  );
  if (isTV()) return handler || children;
  return (
    <>
      {children}
      {handler}
    </>
  );
}
