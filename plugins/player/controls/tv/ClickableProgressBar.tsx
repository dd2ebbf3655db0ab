import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { isWeb } from "@sunvale/host/platform";
import { ClickArea } from "@sunvale/rendering/views/ClickArea";
import type { Click } from "@sunvale/rendering/views/clicks";
import type { ReactNode } from "react";
import { playerManager } from "../../core/playerManager";

interface ClickableProgressBarProps {
  /** Returns the film's length in seconds, if it is known. */
  getDuration: () => number | null | undefined;
  isLive?: boolean;
  keepAlive: () => void;
  children: ReactNode;
}

/** In browsers a click on the bar jumps to that position of the film. */
export function ClickableProgressBar(props: ClickableProgressBarProps) {
  const { getDuration, isLive, keepAlive, children } = props;
  const isRTL = useIsRTL();
  if (!isWeb()) return children;
  const onClick = ({ share, isPrimary }: Click) => {
    const duration = getDuration();
    const percentage = Math.round((isRTL ? 1 - share : share) * 100);
    if (isPrimary && !isLive && duration) playerManager.seeking((duration * percentage) / 100);
    keepAlive();
  };
  return (
    <ClickArea onClick={onClick} style={AREA}>
      {children}
    </ClickArea>
  );
}

/** Higher than the bar itself, to be easier to click. */
const AREA = { flex: 1, flexDirection: "row", alignItems: "center", height: 60 } as const;
