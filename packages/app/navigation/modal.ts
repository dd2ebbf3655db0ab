import type { ModalState } from "@sunvale/foundation/navigation/model";
import { closedModal, type NavigationStore } from "./navigationStore";

type Values = Record<string, unknown>;

export type Modal = ReturnType<typeof createModal>;

/** The one modal over the app: a river, the screen of a hook or a sheet. */
export function createModal({ get, update }: NavigationStore) {
  const dismiss = () => update({ modal: closedModal });
  return {
    dismiss,
    open({ item, options, props = {} }: { item: unknown; options?: Values; props?: Values }) {
      const opened: ModalState = {
        visible: true,
        screen: item,
        props,
        options: {
          animated: true,
          animationType: "slide",
          onShow: () => {},
          presentationStyle: "overFullScreen",
          transparent: true,
          ...options,
          // A modal that finishes fading out must not close the one that followed it.
          onDismiss: () => get().modal === opened && dismiss(),
          onRequestClose: dismiss,
        },
      };
      update({ modal: opened });
    },
  };
}
