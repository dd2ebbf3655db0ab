import { BackCloses } from "@sunvale/foundation/navigation/BackCloses";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { type ComponentType, type ReactNode, useState } from "react";
import { type ModalProps, StyleSheet, View } from "react-native";
import { getMobileParts } from "../creation/mobileParts";
import { InteractionManager } from "../layout/InteractionManager";
import { TelevisionModal } from "./TelevisionModal";

type Container = ComponentType<ModalProps>;

export interface ModalFocus {
  focused?: boolean;
  parentFocus?: FocusNeighbours;
}

interface ModalPresenterProps extends Omit<ModalProps, "children" | "onRequestClose" | "onShow"> {
  /** Drawn in place of the platform's modal. */
  ModalContainer?: unknown;
  onRequestClose?: () => void;
  onShow?: () => void;
  children: (focus: ModalFocus) => ReactNode;
}

/** An iPhone would turn to portrait for a modal that does not list all orientations. */
const ANY_ORIENTATION: ModalProps["supportedOrientations"] = [
  "portrait",
  "portrait-upside-down",
  "landscape",
];

export const ModalChildrenWrapper = ({ children }: { children?: ReactNode }) => (
  <View style={StyleSheet.absoluteFill}>{children}</View>
);

/** The container is chosen when the modal opens, and kept as long as it stays open. */
export function ModalPresenter({
  ModalContainer,
  onRequestClose,
  children,
  ...props
}: ModalPresenterProps) {
  const [Given] = useState<Container | null>(() =>
    isComponent<ModalProps>(ModalContainer) ? ModalContainer : null,
  );
  const { currentRoute } = useNavigation();
  const content = (focus: ModalFocus) => (
    <ModalChildrenWrapper>
      {/* Before the first screen there is no layout yet that handles the keys. */}
      {currentRoute === "/" && <InteractionManager />}
      <BackCloses close={onRequestClose} />
      {children(focus)}
    </ModalChildrenWrapper>
  );
  if (!Given && isTV()) {
    return (
      <TelevisionModal onShow={props.onShow} visible={props.visible}>
        {content}
      </TelevisionModal>
    );
  }
  const Presenter = Given ?? getMobileParts().Modal;
  return (
    <Presenter
      supportedOrientations={ANY_ORIENTATION}
      {...props}
      onRequestClose={() => getHost().backHandlers.emit()}
    >
      {content({})}
    </Presenter>
  );
}
