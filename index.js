/*
 * Runs the host's install module for its side effects, then starts the app; imports are evaluated
 * in order, so the install has to stay above the entry.
 */
import "@sunvale/host/install";
import { startApp } from "@sunvale/app/entry";

startApp();
