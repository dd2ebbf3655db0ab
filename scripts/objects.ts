import type { CDPSession } from "playwright";

/** How many objects a page holds on to. Asking for them collects the garbage first. */
export async function countObjects(devtools: CDPSession): Promise<number> {
  const { result: prototype } = await devtools.send("Runtime.evaluate", {
    expression: "Object.prototype",
  });
  const { objects } = await devtools.send("Runtime.queryObjects", {
    prototypeObjectId: prototype.objectId ?? "",
  });
  const { result: count } = await devtools.send("Runtime.callFunctionOn", {
    objectId: objects.objectId,
    functionDeclaration: "function () { return this.length; }",
  });
  await devtools.send("Runtime.releaseObject", { objectId: objects.objectId ?? "" });
  return Number(count.value);
}
