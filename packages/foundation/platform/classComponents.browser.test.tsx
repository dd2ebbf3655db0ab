/*
 * Renders small components in a browser to check that life cycle functions can be attached to
 * classes and plain functions, and that children accept properties from outside.
 */
import { Component } from "react";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { attachLifeCycleMethods, isClassComponent, mergeChildrenProps } from "./classComponents";

/**
 * Both components report to this one mock, so its calls also show their order.
 */
const told = vi.fn();

class Screen extends Component<{ name: string }> {
  override componentDidMount() {
    told("own", this.props.name);
  }
  override render() {
    return <p>{this.props.name}</p>;
  }
}

const Plain = ({ name }: { name: string }) => <p>{name}</p>;

test("functions can be added to any component's life cycle, and run after its own", async () => {
  const attach = attachLifeCycleMethods({
    // Written as a method because an arrow function would not receive the component as this.
    componentDidMount() {
      told("attached", this instanceof Component ? this.props : null);
    },
  });
  const [Told, ToldPlain] = [attach(Screen), attach(Plain)];
  const screen = await render(
    <>
      <Told name="class" />
      <ToldPlain name="function" />
    </>,
  );

  await expect.element(screen.getByText("function")).toBeVisible();
  expect(told.mock.calls).toEqual([
    ["own", "class"],
    ["attached", { name: "class" }],
    ["attached", { name: "function" }],
  ]);
  // A class is extended in place and returned, while a function gets a class around it. That is
  // why ToldPlain counts as a class component below and Plain does not.
  expect(Told).toBe(Screen);
  expect([Screen, ToldPlain, Plain, null].map(isClassComponent)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

test("children take the given properties over their own", async () => {
  const child = (
    <p key="child" className="own" title="kept">
      child
    </p>
  );
  // The bare text has no properties to replace, so this also covers a child that is not an
  // element.
  const screen = await render(
    <div>{mergeChildrenProps([child, "text"], { className: "given" })}</div>,
  );
  await expect.element(screen.getByText("child")).toHaveAttribute("class", "given");
  await expect.element(screen.getByText("child")).toHaveAttribute("title", "kept");
});
