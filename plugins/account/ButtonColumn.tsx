import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { type ComponentType, useRef } from "react";
import type { ButtonProps } from "./Button";

export interface ColumnFocus {
  focused?: boolean;
  parentFocus?: FocusNeighbours;
}

type ColumnButton = Pick<ButtonProps, "id" | "styleKey" | "titleText" | "onPress">;

interface ButtonColumnProps extends ColumnFocus, Pick<ButtonProps, "styles" | "groupId"> {
  Button: ComponentType<ButtonProps>;
  first: ColumnButton;
  second?: ColumnButton | false;
}

const NOWHERE = {};

/** One or two buttons; the first one has the focus when the column gets it. */
export function ButtonColumn({
  Button,
  first,
  second,
  focused,
  parentFocus = NOWHERE,
  ...shared
}: ButtonColumnProps) {
  const { nextFocusUp, nextFocusDown, nextFocusLeft } = useReadingOrder(parentFocus);
  const upper = useRef<FocusElement>(null);
  const lower = useRef<FocusElement>(null);
  useInitialFocus(focused, upper);
  return (
    <FocusableGroup id={shared.groupId}>
      <Button
        {...shared}
        {...first}
        buttonRef={upper}
        nextFocusDown={second ? lower : nextFocusDown}
        nextFocusLeft={nextFocusLeft}
        nextFocusUp={nextFocusUp}
      />
      {second && (
        <Button
          {...shared}
          {...second}
          buttonRef={lower}
          nextFocusDown={nextFocusDown}
          nextFocusLeft={nextFocusLeft}
          nextFocusUp={upper}
        />
      )}
    </FocusableGroup>
  );
}
