import { deepLinkingLogger } from "@sunvale/foundation/logging/loggers";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { getHost } from "@sunvale/host/current";
import { isWeb } from "@sunvale/host/platform";
import { registerLinkReceiver } from "@sunvale/rendering/links/pendingLink";
import {
  type ComponentType,
  createContext,
  type ReactNode,
  useEffect,
  useMemo,
  useState,
} from "react";
import { StyleSheet, View } from "react-native";

interface URLSchemeContextValue {
  /** The one link that waits to be handled. */
  url: string | null;
  /** Ends this link only: a newer one that arrived meanwhile stays. */
  done: () => void;
}

export const URLSchemeContext = createContext<URLSchemeContextValue>({
  url: null,
  done: () => {},
});

const report = (error: unknown) => {
  deepLinkingLogger.error({ message: messageOf(error), exception: error });
};

function URLSchemeContextProvider({ children }: { children?: ReactNode }) {
  const [url, setUrl] = useState<string | null>(null);

  useEffect(() => {
    const { events, links } = getHost();
    if (!isWeb()) {
      links.getInitialUrl().then((initial) => {
        deepLinkingLogger.info({ message: "getInitialUrl", data: { url: initial } });
        if (initial) setUrl(initial);
      }, report);
    }
    const ignoreOwnLinks = registerLinkReceiver(setUrl);
    const ignoreLinks = events.subscribe("handleOpenUrl", ({ url: opened }) => {
      deepLinkingLogger.info({ message: "handleOpenUrl", data: { url: opened } });
      if (!opened) return;
      links.canOpen(opened).then((canOpen) => {
        if (canOpen) setUrl(opened);
        else report(new Error(`cannot open url: ${opened}`));
      }, report);
    });
    return () => {
      ignoreOwnLinks();
      ignoreLinks();
    };
  }, []);

  const value = useMemo(
    () => ({ url, done: () => setUrl((pending) => (pending === url ? null : pending)) }),
    [url],
  );
  return (
    <View style={StyleSheet.absoluteFill}>
      <URLSchemeContext.Provider value={value}>{children}</URLSchemeContext.Provider>
    </View>
  );
}

export const withURLSchemeContextProvider = <Props extends object>(
  Component: ComponentType<Props>,
) =>
  function WithURLScheme(props: Props) {
    return (
      <URLSchemeContextProvider>
        <Component {...props} />
      </URLSchemeContextProvider>
    );
  };
