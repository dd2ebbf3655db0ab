/*
 * Keeps the one link that waits to be handled and offers it to the components below through a
 * context. Links come from the launch of the app, from the host's "handleOpenUrl" event and from
 * the receiver given to registerLinkReceiver, which alone marks them as own. Nothing is queued: a
 * later link replaces the pending one. Whoever handles the link calls done afterwards to empty the
 * place.
 */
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

interface PendingLink {
  /** The one link that waits to be handled. */
  url: string | null;
  /** Whether the link belongs to an entry of the app. */
  isOwn: boolean;
}

const NO_LINK: PendingLink = { url: null, isOwn: false };

interface URLSchemeContextValue extends PendingLink {
  /** Ends this link only: a newer one that arrived meanwhile stays. */
  done: () => void;
}

/**
 * Without a provider above, a consumer sees no link, and its call of done has no effect.
 */
export const URLSchemeContext = createContext<URLSchemeContextValue>({
  ...NO_LINK,
  done: () => {},
});

const report = (error: unknown) => {
  deepLinkingLogger.error({ message: messageOf(error), exception: error });
};

function URLSchemeContextProvider({ children }: { children?: ReactNode }) {
  const [link, setLink] = useState(NO_LINK);

  useEffect(() => {
    const { events, links } = getHost();
    const open = (url: string) => setLink({ url, isOwn: false });
    if (!isWeb()) {
      // The launch link is taken without asking canOpen, unlike those of the event below.
      links.getInitialUrl().then((initial) => {
        deepLinkingLogger.info({ message: "getInitialUrl", data: { url: initial } });
        if (initial) open(initial);
      }, report);
    }
    const ignoreOwnLinks = registerLinkReceiver((url) => setLink({ url, isOwn: true }));
    const ignoreLinks = events.subscribe("handleOpenUrl", ({ url: opened }) => {
      deepLinkingLogger.info({ message: "handleOpenUrl", data: { url: opened } });
      if (!opened) return;
      // The answer comes later, so of two links in quick succession the one answered last stays.
      links.canOpen(opened).then((canOpen) => {
        if (canOpen) open(opened);
        else report(new Error(`cannot open url: ${opened}`));
      }, report);
    });
    return () => {
      ignoreOwnLinks();
      ignoreLinks();
    };
  }, []);

  const value = useMemo(
    () => ({
      ...link,
      // If "b" arrived while "a" was handled, the done made for "a" returns the pending object
      // unchanged, and "b" stays.
      done: () => setLink((pending) => (pending.url === link.url ? NO_LINK : pending)),
    }),
    [link],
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
