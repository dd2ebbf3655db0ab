import { Image, StyleSheet, Text, type TextStyle, View } from "react-native";
import { type AudioConfiguration, directionStyles } from "./audioConfiguration";

const sheet = StyleSheet.create({
  artworkFrame: { marginHorizontal: 24 },
  artwork: { width: 400, height: 400 },
  channelFrame: { width: 128, height: 72, marginBottom: 30 },
  channel: { width: 128, height: 72 },
  title: { width: 600, height: 100, marginBottom: 12 },
  summary: { width: 600, height: 80, marginBottom: 30 },
  runTime: { width: 600, height: 40 },
});

interface PartProps {
  configuration: AudioConfiguration;
}

export const Artwork = ({ uri }: { uri: string }) => (
  <View style={sheet.artworkFrame}>
    <Image fadeDuration={0} resizeMode="cover" source={{ uri }} style={sheet.artwork} />
  </View>
);

/** Takes up its room even without an icon. */
export const Channel = ({ configuration: { channelIcon: uri } }: PartProps) => (
  <View style={sheet.channelFrame}>
    {uri && <Image fadeDuration={0} source={{ uri }} style={sheet.channel} />}
  </View>
);

type Words = PartProps & { children?: string };

const Line = ({ configuration, children, ...style }: Words & TextStyle) => (
  <Text numberOfLines={2} style={[directionStyles(configuration.isRTL), style]}>
    {children}
  </Text>
);

const drawWords = (kind: "title" | "summary", opacity: number) => (props: Words) => (
  <View style={sheet[kind]}>
    <Line
      {...props}
      color={props.configuration[`${kind}Color`]}
      fontFamily={props.configuration[`${kind}FontFamily`]}
      fontSize={props.configuration[`${kind}FontSize`]}
      fontWeight="600"
      opacity={opacity}
    />
  </View>
);

export const Title = drawWords("title", 1);
export const Summary = drawWords("summary", 0.8);

/** The times of the broadcast, as the entry gives them. */
export function Runtime(props: PartProps & { start_time?: unknown; end_time?: unknown }) {
  const { configuration, start_time, end_time } = props;
  const { isRTL, summaryColor, runTimeFontFamily, runTimeFontSize } = configuration;
  const { justifyContent } = directionStyles(isRTL);
  return (
    <View style={[sheet.runTime, { justifyContent }]}>
      {Boolean(start_time && end_time) && (
        <Line
          color={summaryColor}
          configuration={configuration}
          fontFamily={runTimeFontFamily}
          fontSize={runTimeFontSize}
          opacity={0.8}
        >{`${start_time} - ${end_time}`}</Line>
      )}
    </View>
  );
}
