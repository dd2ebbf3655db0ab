import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { isWeb } from "@sunvale/host/platform";
import { ClickArea } from "@sunvale/rendering/views/ClickArea";
import type { Click } from "@sunvale/rendering/views/clicks";
import type { ReactNode } from "react";
import { playerManager } from "../../core/playerManager";

interface ClickableProgressBarProps {
  /** Gives the film's length in seconds, as far as it is known. */
  getDuration: () => number | null | undefined;
  isLive?: boolean;
  keepAlive: () => void;
  children: ReactNode;
}

/** In a page, a click on the bar leads to that place of the film. */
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

/** Easier to hit than the bar itself. */
const AREA = { flex: 1, flexDirection: "row", alignItems: "center", height: 60 } as const;
