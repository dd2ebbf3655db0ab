import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import { useRef } from "react";
import { StyleSheet, View } from "react-native";
import { ModalBottomSheet, type SheetContent } from "./ModalBottomSheet";
import { type ModalFocus, ModalPresenter } from "./ModalPresenter";

export interface ModalScreenProps extends ModalFocus {
  screenData: unknown;
  screenId: string;
  screenType: string;
}

const isSheetContent = (value: unknown): value is SheetContent =>
  typeof value === "function" || (typeof value === "object" && value !== null);

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;

export function ModalContent({ modalScreenProps }: { modalScreenProps: ModalScreenProps }) {
  const content = moduleMember(modalScreenProps.screenData, "ModalBottomSheetContent");
  const props = moduleMember(modalScreenProps.screenData, "modalBottomSheetContentProps");
  if (isSheetContent(content)) {
    return (
      <ModalBottomSheet
        ModalBottomSheetContent={content}
        modalBottomSheetContentProps={isRecord(props) ? props : undefined}
      />
    );
  }
  return (
    <View style={StyleSheet.absoluteFill}>
      <ScreenResolver {...modalScreenProps} />
    </View>
  );
}

/** Draws the one modal that the navigator holds, over everything else. */
export function ModalProvider() {
  const { modalState } = useNavigation();
  // A sheet that is still fading out must not close the modal that followed it.
  const opened = useRef({ screen: modalState?.screen, count: 0 });
  if (opened.current.screen !== modalState?.screen) {
    opened.current = { screen: modalState?.screen, count: opened.current.count + 1 };
  }
  if (!modalState?.screen) return null;
  const { screen, visible, options, props } = modalState;
  const modalScreenProps = {
    screenData: screen,
    screenId: String(moduleMember(screen, "id") ?? ""),
    screenType: "river",
    ...props,
  };
  return (
    <ModalPresenter {...options} visible={visible}>
      {(focus) => (
        <ModalContent
          key={opened.current.count}
          modalScreenProps={{ ...focus, ...modalScreenProps }}
        />
      )}
    </ModalPresenter>
  );
}
