import { DISPLAY_STATES, DisplayStateContext } from "@sunvale/foundation/contexts/sharedContexts";
import { useBackHandler } from "@sunvale/foundation/navigation/hooks";
import { isWeb } from "@sunvale/host/platform";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusableList, type FocusableListHandle } from "@sunvale/rendering/focus/FocusableList";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import type { FocusElement } from "@sunvale/rendering/model";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import { type ReactNode, type RefObject, useCallback, useContext, useEffect, useRef } from "react";
import { StyleSheet, Text, View } from "react-native";
import { listenToPlayer } from "../../core/controller/listenToPlayer";
import type { TracksState } from "../../core/model";
import { playerManager } from "../../core/playerManager";
import { Button, Icon } from "./Button";
import {
  headingOf,
  isItemAudio,
  isItemSubtitle,
  type TrackListEntry,
  toListData,
} from "./trackList";
import { useStyles } from "./transportStyles";
import { useAudios, useSubtitles } from "./useTrackChoice";

interface LanguageOverlayProps {
  languageData: TracksState;
  setOverlayVisibility: (isOpen: boolean) => void;
  keepAlive: () => void;
}

/** Lets the viewer choose the languages of a film, which is paused meanwhile. */
export function LanguageOverlay(props: LanguageOverlayProps) {
  const { languageData, setOverlayVisibility, keepAlive } = props;
  const { displayState, setDisplayState } = useContext(DisplayStateContext.baseContext);
  const styles = useStyles();
  const list = useRef<FocusElement>(null);
  const closeButton = useRef<FocusElement>(null);
  const listRef = useRef<FocusableListHandle>(null);
  const scrollToLastItem = useSubscrollToLastItem({ listRef });
  const [subtitle, chooseSubtitle] = useSubtitles(languageData);
  const [audio, chooseAudio] = useAudios(languageData);
  const data = toListData(languageData, audio, subtitle);

  const close = useCallback(() => {
    setDisplayState(DISPLAY_STATES.PLAYER);
    setOverlayVisibility(false);
    playerManager.play();
  }, [setDisplayState, setOverlayVisibility]);
  useAndroidBackHandler(close);
  useEffect(() => {
    if (displayState === DISPLAY_STATES.PLAYER) close();
  }, [displayState, close]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other languages make a new list, which has to be focused
  useEffect(() => {
    playerManager.pause();
    keepAlive();
    focusManager.setFocus(list, { initialFocusDirection: "down" });
  }, [languageData, keepAlive]);
  // The remote has a key for playing, and a film plays on by itself when the viewer returns to the app.
  useEffect(
    () => listenToPlayer({ play: () => setDisplayState(DISPLAY_STATES.PLAYER) }),
    [setDisplayState],
  );

  return (
    <Container>
      <View style={styles.langGradient}>
        <View style={styles.langFloatingView}>
          <Button
            icon="close"
            id="language-overlay-close"
            name="close"
            nextFocusRight={list}
            onPress={close}
            ref={closeButton}
            size="big"
          />
        </View>
      </View>
      <MaskedOverlay type="topOverlay" />
      <View style={styles.langWrapper}>
        <Focusable id="language-overlay-list" nextFocusLeft={closeButton} ref={list}>
          {() => (
            <FocusableList
              contentContainerStyle={styles.langContentContainer}
              data={data}
              getItemId={trackKey}
              id="language-overlay-tracks"
              keyExtractor={trackKey}
              nextFocusLeft={closeButton}
              onListElementFocus={(_, { index }) => scrollToLastItem(index)}
              onListElementPress={(_, { item }) => {
                if (isItemSubtitle(item)) chooseSubtitle(item);
                else if (isItemAudio(item)) chooseAudio(item);
              }}
              ref={listRef}
              renderItem={({ item, index, focused }) => (
                <>
                  <Spacer>{headingOf(data, index)}</Spacer>
                  <ListItem focused={focused} item={item} />
                </>
              )}
            />
          )}
        </Focusable>
      </View>
      <MaskedOverlay type="bottomOverlay" />
    </Container>
  );
}

/** A subtitle and an audio track may have the same id. */
const trackKey = ({ trackType, id }: TrackListEntry) => `language-overlay-list--${trackType}-${id}`;

/** Back closes the languages, and is not handled further. */
function useAndroidBackHandler(close: () => void): void {
  const onBack = useCallback(() => {
    close();
    return true;
  }, [close]);
  useBackHandler(onBack);
}

/** The focused entry's position in the visible part of the list: near its end, but above the part that fades out. */
const LAST_PLACE = 0.9;

const useSubscrollToLastItem = ({ listRef }: { listRef: RefObject<FocusableListHandle | null> }) =>
  useCallback(
    (index: number) => listRef.current?.scrollToIndex({ index, viewPosition: LAST_PLACE }),
    [listRef],
  );

function Container({ children }: { children: ReactNode }) {
  const { langOverlayContainer, langContainer } = useStyles([
    "langOverlayContainer",
    "langContainer",
  ]);
  return (
    <View style={langOverlayContainer}>
      <View style={langContainer}>{children}</View>
    </View>
  );
}

/** Lets the list fade out at the edges of the screen. */
function MaskedOverlay({ type }: { type: "topOverlay" | "bottomOverlay" }) {
  const styles = useStyles();
  const isTop = type === "topOverlay";
  const frame = { ...styles.maskedOverlayContainer, ...(isTop ? { top: 0 } : { bottom: 0 }) };
  if (!isWeb()) return <View style={frame} />;
  const [from = "", to = ""] = isTop
    ? [styles.topOverlayStart, styles.topOverlayEnd]
    : [styles.bottomOverlayEnd, styles.bottomOverlayStart];
  return (
    <GradientView
      stops={[
        { color: from, position: 0 },
        { color: to, position: 1 },
      ]}
      style={frame}
    />
  );
}

const sheet = StyleSheet.create({
  heading: { alignItems: "flex-start", marginTop: 20, marginHorizontal: 20, marginBottom: 10 },
});

function Spacer({ children }: { children: string | undefined }) {
  const { title } = useStyles("title");
  return (
    children && (
      <View style={sheet.heading}>
        <Text style={title}>{children}</Text>
      </View>
    )
  );
}

function ListItem({ item, focused }: { item: TrackListEntry; focused: boolean }) {
  const styles = useStyles();
  return (
    <PointerArea style={focused ? styles.listItemActive : styles.listItem}>
      <View style={styles.listItemContents}>
        <Text
          numberOfLines={1}
          style={item.selected ? styles.listItemTextSelected : styles.listItemText}
        >
          {item.title}
        </Text>
        {item.selected && <Icon name="checkmark" size={CHECKMARK} />}
      </View>
    </PointerArea>
  );
}

const CHECKMARK = { width: 60, height: 60 };
