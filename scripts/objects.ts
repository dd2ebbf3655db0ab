import type { CDPSession } from "playwright";

/** How many objects a page holds on to. */
export async function countObjects(devtools: CDPSession): Promise<number> {
  // What elements and scripts hold of each other takes more than one turn.
  for (let turn = 0; turn < 3; turn++) await devtools.send("HeapProfiler.collectGarbage");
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
