import { useLayoutEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import type { FocusViewProps } from "./contract";
import { registerFocusEngine } from "./engine";

const views = new Map<string, View>();

const keyOf = (groupId: string, id: string) => `${groupId}/${id}`;

registerFocusEngine({
  forceFocus(groupId, itemId, done) {
    views.get(keyOf(groupId, itemId))?.requestTVFocus();
    done();
  },
  // The toolkit's areas remember the view that last had the focus.
  setPreferredFocus() {},
});

/** Turns off the system's focus effect, since cells draw their own. */
const FLAT = { enabled: false };

/** On a device these views take part in the layout: an area fills what its neighbours leave. */
const styles = StyleSheet.create({ area: { flexGrow: 1, flexShrink: 1 } });

/** The toolkit moves the focus between views like this one, by where they are. */
export function FocusView({
  id,
  groupId,
  canFocus,
  isClosed,
  isArea,
  isTrap,
  style,
  onFocus,
  children,
}: FocusViewProps) {
  const view = useRef<View>(null);
  useLayoutEffect(() => {
    const key = keyOf(groupId, id);
    const own = view.current;
    if (own) views.set(key, own);
    return () => {
      if (views.get(key) === own) views.delete(key);
    };
  }, [groupId, id]);
  return (
    <View
      autoFocus={isArea}
      // The toolkit would leave a view without styles out of the native view tree.
      collapsable={false}
      isTVSelectable={!isClosed && (isArea || canFocus())}
      onFocus={(event) => {
        // Otherwise the areas around the view would report the focus as theirs.
        event.stopPropagation();
        onFocus();
      }}
      ref={view}
      style={style ?? (isArea && styles.area)}
      trapFocusDown={isTrap}
      trapFocusLeft={isTrap}
      trapFocusRight={isTrap}
      trapFocusUp={isTrap}
      tvParallaxProperties={FLAT}
    >
      {children}
    </View>
  );
}
