import type { PointerTargetProps } from "./pointerTargetProps";

/** Only pages have a pointer. */
export const PointerTarget = ({ children }: PointerTargetProps) => children;
