import { isRecord } from "@sunvale/config/values/isRecord";
import { ownMember } from "@sunvale/config/values/ownMember";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isTV } from "@sunvale/host/platform";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { getMobileParts } from "../creation/mobileParts";
import type { SheetContentProps } from "./ModalBottomSheet";
import { type ModalFocus, ModalPresenter } from "./ModalPresenter";

const ModalBottomSheet = drawOnDemand(
  async () => (await import("./ModalBottomSheet")).ModalBottomSheet,
);

export interface ModalScreenProps extends ModalFocus {
  screenData: unknown;
  screenId: string;
  screenType: string;
}

export function ModalContent({ modalScreenProps }: { modalScreenProps: ModalScreenProps }) {
  const { rivers } = usePickFromState("rivers");
  const content = memberOf(modalScreenProps.screenData, "ModalBottomSheetContent");
  const props = memberOf(modalScreenProps.screenData, "modalBottomSheetContentProps");
  if (isComponent<SheetContentProps>(content)) {
    return (
      <ModalBottomSheet
        ModalBottomSheetContent={content}
        modalBottomSheetContentProps={isRecord(props) ? props : undefined}
      />
    );
  }
  const screen = <ScreenResolver {...modalScreenProps} />;
  const river = ownMember(rivers, modalScreenProps.screenId);
  if (isTV() || modalScreenProps.screenType !== "river" || !river) {
    return <View style={StyleSheet.absoluteFill}>{screen}</View>;
  }
  const { ModalScreen } = getMobileParts();
  return <ModalScreen screen={river}>{screen}</ModalScreen>;
}

/** Draws the one modal that the navigator holds, over everything else. */
export function ModalProvider() {
  const { modalState } = useNavigation();
  // A sheet that is still fading out must not close the modal that followed it.
  const [opened, setOpened] = useState({ screen: modalState?.screen, count: 0 });
  if (opened.screen !== modalState?.screen) {
    setOpened({ screen: modalState?.screen, count: opened.count + 1 });
  }
  if (!modalState?.screen) return null;
  const { screen, visible, options, props } = modalState;
  const modalScreenProps = {
    screenData: screen,
    screenId: String(memberOf(screen, "id") ?? ""),
    screenType: "river",
    ...props,
  };
  return (
    <ModalPresenter {...options} visible={visible}>
      {(focus) => (
        <ModalContent key={opened.count} modalScreenProps={{ ...focus, ...modalScreenProps }} />
      )}
    </ModalPresenter>
  );
}
