/*
 * Joins manifest and view tree, keeping the two default states.
 */
import { createMobileCell } from "../createMobileCell";
import { getManifest } from "./manifest";
import { viewTree } from "./viewTree";

export const cell3Mobile = createMobileCell({ getManifest, viewTree });
