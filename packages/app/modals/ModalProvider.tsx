import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import { type ComponentProps, type ComponentType, type ReactNode, useRef, useState } from "react";
import { Modal, StyleSheet, View } from "react-native";
import { ModalBottomSheet, type SheetContent } from "./ModalBottomSheet";

type Container = ComponentType<ComponentProps<typeof Modal>>;

const isContainer = (value: unknown): value is Container =>
  typeof value === "function" || (typeof value === "object" && value !== null);

const isSheetContent = (value: unknown): value is SheetContent => isContainer(value);

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;

/** The container is chosen when the modal opens, and kept as long as it stays open. */
export function ModalPresenter({
  ModalContainer,
  ...props
}: ComponentProps<typeof Modal> & { ModalContainer?: unknown }) {
  const [Presenter] = useState<Container>(() =>
    isContainer(ModalContainer) ? ModalContainer : Modal,
  );
  return <Presenter {...props} />;
}

export const ModalChildrenWrapper = ({ children }: { children?: ReactNode }) => (
  <View style={StyleSheet.absoluteFill}>{children}</View>
);

export interface ModalScreenProps {
  screenData: unknown;
  screenId: string;
  screenType: string;
}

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
      <ModalChildrenWrapper>
        <ModalContent key={opened.current.count} modalScreenProps={modalScreenProps} />
      </ModalChildrenWrapper>
    </ModalPresenter>
  );
}
