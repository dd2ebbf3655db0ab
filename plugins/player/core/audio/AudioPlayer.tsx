import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { isTV } from "@sunvale/host/platform";
import { imageSrcFromMediaItem } from "@sunvale/rendering/cells/dataFunctions";
import { useMemo } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import { AudioPlayerLayout } from "./AudioPlayerLayout";
import { getAudioConfiguration } from "./audioConfiguration";
import { Channel, Runtime, Summary, Title } from "./parts";

const AudioBackdrop = drawOnDemand(async () => (await import("./AudioBackdrop")).AudioBackdrop);

interface AudioPlayerProps {
  audio_item: FeedEntry;
  plugin_configuration?: Readonly<Record<string, unknown>>;
  /** Its size and position on phones and tablets. */
  style?: StyleProp<ViewStyle>;
}

/** The picture and texts of an audio entry. */
export function AudioPlayer({ audio_item, plugin_configuration, style }: AudioPlayerProps) {
  const configuration = useMemo(
    () => getAudioConfiguration({ entry: audio_item, plugin_configuration }),
    [audio_item, plugin_configuration],
  );
  if (!isTV()) return <AudioBackdrop configuration={configuration} style={style} />;
  const { title, summary, extensions } = audio_item;
  return (
    <AudioPlayerLayout
      artwork={imageSrcFromMediaItem(audio_item, [configuration.artworkAspectRatio])}
      configuration={configuration}
    >
      <Channel configuration={configuration} />
      <Title configuration={configuration}>{title}</Title>
      <Summary configuration={configuration}>{summary}</Summary>
      <Runtime
        configuration={configuration}
        end_time={extensions?.end_time}
        start_time={extensions?.start_time}
      />
    </AudioPlayerLayout>
  );
}
