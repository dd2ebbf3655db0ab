/** What the app's animated nodes hold: a value, or the tags of the nodes that they read. */
interface AnimatedNode {
  value?: number;
  transforms?: { property: string; value?: number; nodeTag?: number }[];
  style?: { transform?: number };
  props?: { style?: number };
}

/** Stands in for React Native's native animations, as far as they move views. Each ends at once. */
export class Animations {
  private nodes = new Map<number, AnimatedNode>();
  /** The node with a view's properties, by the view's tag. */
  private views = new Map<number, number>();

  readonly module = {
    createAnimatedNode: (tag: number, node: AnimatedNode) => {
      this.nodes.set(tag, { ...node });
    },
    setAnimatedNodeValue: (tag: number, value: number) => {
      Object.assign(this.find(tag), { value });
    },
    connectAnimatedNodeToView: (tag: number, view: number) => {
      this.views.set(view, tag);
    },
    disconnectAnimatedNodeFromView: (tag: number, view: number) => {
      if (this.views.get(view) === tag) this.views.delete(view);
    },
    startAnimatingNode: (
      _id: number,
      tag: number,
      { toValue = 0 }: { toValue?: number },
      end: (result: object) => void,
    ) => {
      this.module.setAnimatedNodeValue(tag, toValue);
      setImmediate(() => end({ finished: true, value: toValue }));
    },
  };

  private find = (tag: number | undefined): AnimatedNode => this.nodes.get(tag ?? 0) ?? {};

  /** The transform that animations give a view, in the form of a style. */
  transformOf(view: number): Record<string, unknown>[] | undefined {
    const { props } = this.find(this.views.get(view));
    const { transforms } = this.find(this.find(props?.style).style?.transform);
    return transforms?.map(({ property, value, nodeTag }) => ({
      [property]: value ?? this.find(nodeTag).value,
    }));
  }
}
