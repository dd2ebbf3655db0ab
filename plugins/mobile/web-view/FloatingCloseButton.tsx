import { serviceOrigin } from "@sunvale/config/service/addresses";
import { asText } from "@sunvale/foundation/values/text";
import { SvgView } from "@sunvale/rendering/views/SvgView";
import { useContext } from "react";
import { CloseButton } from "../CloseButton";
import { ConfigurationContext } from "./configuration";

const DRAWING = "/orvo/default_ui_components/default_assets/webview_screen_kf/close-button.svg";

interface FloatingCloseButtonProps {
  onPress: () => void;
  /**
   * The page has failed or leads nowhere. The button then has no picture from the service, which may be unreachable.
   */
  isDeadEnd: boolean;
}

/** A close button over the page, for screens without a bar. */
export function FloatingCloseButton({ onPress, isDeadEnd }: FloatingCloseButtonProps) {
  const { general } = useContext(ConfigurationContext);
  return (
    <CloseButton onPress={onPress} testID="webview_close_button">
      {isDeadEnd ? undefined : (
        <SvgView
          fill={asText(general.close_button_color) ?? "rgba(0,0,0, 0.8)"}
          height={40}
          uri={`${serviceOrigin()}${DRAWING}`}
          width={40}
        />
      )}
    </CloseButton>
  );
}
