import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { SafeAreaView, useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toBooleanWithDefaultTrue } from "@sunvale/foundation/values/booleans";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { isApplePlatform } from "@sunvale/host/platform";
import { AnimatedInOut, type AnimationConfiguration } from "@sunvale/rendering/views/AnimatedInOut";
import { type ComponentType, type ReactNode, useEffect, useState } from "react";
import { Easing, Keyboard, Pressable, StyleSheet, useWindowDimensions, View } from "react-native";
import { DraggableBottomSheet } from "./DraggableBottomSheet";

export interface SheetContentProps {
  width: number;
  dismiss: () => void;
  currentRoute: string;
  [name: string]: unknown;
}

interface ModalBottomSheetProps {
  ModalBottomSheetContent: ComponentType<SheetContentProps>;
  modalBottomSheetContentProps?: Record<string, unknown>;
}

const FADE: AnimationConfiguration = {
  duration: 400,
  easing: Easing.in(Easing.bezier(0.25, 0.1, 0.25, 1)),
  delay: 0,
  styles: (opacity) => ({ opacity }),
};

const HANDLE_HEIGHT = 44;
const BESIDE = ["left", "right"] as const;

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, justifyContent: "flex-end" },
  fill: StyleSheet.absoluteFill,
  frame: { width: "100%", alignSelf: "center" },
  handle: {
    width: "100%",
    height: HANDLE_HEIGHT,
    alignItems: "center",
    justifyContent: "flex-end",
  },
  bar: { width: 40, height: 5, marginBottom: 8, opacity: 0.8, borderRadius: 100 },
});

export function Overlay({
  visible,
  overlayColor,
  closeToast,
}: {
  visible: boolean;
  overlayColor: string;
  closeToast: () => void;
}) {
  const { closeModalBottomSheet } = useNavigation();
  return (
    <AnimatedInOut
      animationConfig={{ in: FADE, out: { ...FADE, onAnimationEnd: closeModalBottomSheet } }}
      staticStyles={styles.fill}
      visible={visible}
    >
      <Pressable
        onPress={closeToast}
        testID="sheet-overlay"
        style={[styles.fill, { backgroundColor: overlayColor }]}
      />
    </AnimatedInOut>
  );
}

interface HandleProps {
  enabled: boolean;
  focused?: boolean;
  color: string;
  focusedColor: string;
}

export function Handle({ enabled, focused = false, color, focusedColor }: HandleProps) {
  if (!enabled) return null;
  return (
    <View style={styles.handle}>
      <View style={[styles.bar, { backgroundColor: focused ? focusedColor : color }]} />
    </View>
  );
}

interface FrameProps {
  backgroundColor: string;
  cornerRadius: number;
  contentHeight: number;
  maxHeight: number;
  paddingBottom: number;
  maxWidth: number;
  dimensions: { width: number; height: number };
  visible: boolean;
  closeToast: () => void;
  handleProps: HandleProps;
  children?: ReactNode;
}

export function ModalBottomSheetFrame({
  backgroundColor,
  cornerRadius,
  contentHeight,
  maxHeight,
  paddingBottom,
  maxWidth,
  dimensions,
  visible,
  closeToast,
  handleProps,
  children,
}: FrameProps) {
  return (
    <DraggableBottomSheet
      dismiss={closeToast}
      hasHeader={handleProps.enabled}
      header={(focused) => <Handle {...handleProps} focused={focused} />}
      maxWidth={maxWidth}
      sheetHeight={contentHeight}
      visible={visible}
    >
      <View
        style={[
          styles.frame,
          {
            backgroundColor,
            borderTopLeftRadius: cornerRadius,
            borderTopRightRadius: cornerRadius,
            maxHeight,
            paddingBottom,
            maxWidth: Math.min(maxWidth, dimensions.width),
          },
        ]}
      >
        {children}
      </View>
    </DraggableBottomSheet>
  );
}

/** A sheet as high as its content, over a dimmed app. */
export function ModalBottomSheet({
  ModalBottomSheetContent,
  modalBottomSheetContentProps,
}: ModalBottomSheetProps) {
  const [contentHeight, setContentHeight] = useState(0);
  const [visible, setVisible] = useState(true);
  const theme = useTheme();
  const dimensions = useDimensions("screen");
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const isTablet = useIsTablet();
  const { currentRoute } = useNavigation();
  const dismiss = () => setVisible(false);
  useEffect(() => Keyboard.dismiss(), []);

  const paddingBottom =
    (insets?.bottom ?? (isApplePlatform() ? 34 : 0)) + (dimensions.statusBarHeight ?? 0);
  const tabletWidth = toNumberWithDefault(650, theme.modal_bottom_sheet_tablet_max_width);
  const contentWidth = Math.min(tabletWidth, dimensions.width);
  // On a phone in landscape, even the default height would push the handle off the screen.
  const room = window.height - (insets?.top ?? 0) - HANDLE_HEIGHT - paddingBottom;
  const maxHeight = Math.min(
    toNumberWithDefault(350, theme.modal_bottom_sheet_max_height),
    Math.max(room, 0),
  );
  const color = (key: string, fallback: string) => String(theme[key] || fallback);

  return (
    <View style={styles.screen}>
      <Overlay
        closeToast={dismiss}
        overlayColor={color("modal_bottom_sheet_overlay_color", "rgba(0, 0, 0, 0.6)")}
        visible={visible}
      />
      <ModalBottomSheetFrame
        backgroundColor={color("modal_bottom_sheet_background_color", "rgba(43, 43, 43, 1)")}
        closeToast={dismiss}
        contentHeight={contentHeight + paddingBottom}
        cornerRadius={toNumberWithDefault(25, theme.modal_bottom_sheet_top_corner_radius)}
        dimensions={dimensions}
        handleProps={{
          enabled: toBooleanWithDefaultTrue(theme.modal_bottom_sheet_handle),
          color: color("modal_bottom_sheet_handle_color", "rgba(255, 255, 255, 0.8)"),
          focusedColor: color("modal_bottom_sheet_handle_focus_color", "rgba(255, 255, 255, 0.4)"),
        }}
        maxHeight={maxHeight + paddingBottom}
        maxWidth={isTablet ? contentWidth : dimensions.width}
        paddingBottom={paddingBottom}
        visible={visible && contentHeight > 0}
      >
        <SafeAreaView
          edges={BESIDE}
          onLayout={({ nativeEvent: { layout } }) => {
            if (layout.height > 0) setContentHeight(Math.min(layout.height, maxHeight));
          }}
        >
          <ModalBottomSheetContent
            width={contentWidth}
            {...modalBottomSheetContentProps}
            currentRoute={currentRoute}
            dismiss={dismiss}
          />
        </SafeAreaView>
      </ModalBottomSheetFrame>
    </View>
  );
}
