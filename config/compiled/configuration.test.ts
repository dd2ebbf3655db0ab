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
  // The service's own 27, its catalogue, and what signs its streams.
  expect(Object.keys(pipesEndpoints.endpoints ?? {})).toHaveLength(29);
});
