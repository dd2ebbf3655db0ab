export interface ViewNode {
  tag: number;
  name: string;
  props: Record<string, unknown>;
  /** How the toolkit knows the component that drew it. */
  handle: unknown;
  children: ViewNode[];
}

/** Where a view stands in the one around it. */
export interface Frame {
  left: number;
  top: number;
  width: number;
  height: number;
  parent?: ViewNode;
}

export interface Place {
  x: number;
  y: number;
}

export interface Screen {
  width: number;
  height: number;
  isRTL: boolean;
}
