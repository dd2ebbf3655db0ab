/*
 * Checks the parts of the compiled configuration by name. The comparison is exact, so an added or
 * dropped part fails here; remote configurations and endpoints are taken out first and checked by
 * content.
 */
import { expect, test } from "vitest";
import { compiledConfiguration } from "./configuration";

test("the copy that ships has every part, and its texts without the network", () => {
  const { remoteConfigurations, pipesEndpoints, ...others } = compiledConfiguration("");
  expect(Object.keys(others).sort()).toEqual([
    "cellStyles",
    "layout",
    "pluginConfigurations",
    "runtimeConfigurationUrls",
  ]);
  expect(remoteConfigurations.localizations).toMatchObject({
    es: { stream_error_message: "No se puede reproducir el vídeo" },
  });
  expect(Object.keys(pipesEndpoints.endpoints ?? {})).toContain("/catalogue/");
});
