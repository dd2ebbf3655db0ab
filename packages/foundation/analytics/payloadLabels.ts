/** Readable labels for the payloads of player events, for analytics plugins from outside whose services show them. */

export const AD_PAYLOAD = {
  ad_duration: "Ad Duration",
  ad_id: "Ad Id",
  ad_type: "Ad Type",
  advertiser: "Ad Advertiser",
  campaign: "Ad Campaign",
  creative_url: "Ad Creative Url",
  creative: "Ad Creative Id",
  name: "Ad Name",
  placement: "Ad Placement",
  site: "Ad Site",
  system: "Ad System",
} as const;

export const AD_BREAK_PAYLOAD = {
  max_duration: "Ad Break Max Duration",
  position: "Ad Position",
  start_time: "Ad Break Start Time",
  total_ads: "Ad Break Total Ads",
} as const;

export const AUDIO_PAYLOAD = {
  album: "Audio Album",
  artist: "Audio Artist",
  author: "Audio Author",
  label: "Audio Label",
  publisher: "Audio Publisher",
  station: "Audio Station",
} as const;

export const GENERAL_PAYLOAD = {
  build_number: "App Build Number",
  bundle_id: "App Bundle Id",
  layout_id: "App Layout Id",
  kiteframe_version: "App Kiteframe Versioin",
  sdk_version: "App SDK Version",
  uuid: "App UUID",
  version: "App Version",
} as const;

export const MEDIA_PAYLOAD = {
  duration: "Media Duration",
  media_id: "Media Id",
  media_type: "Media Type",
  name: "Media Name",
  player_type: "Media Player Type",
  stream_type: "Media Stream Type",
} as const;

export const VIDEO_PAYLOAD = {
  genre: "Video Genre",
  network: "Video Network",
  rating: "Video Rating",
  season_name: "Video Season",
  show_name: "Video Name",
  show_type: "Video Type",
  stream_format: "Video Stream Format",
} as const;

export const QOS_PAYLOAD = {
  bitrate: "Media Bitrate",
  dropped_frames: "Media Dropped Frames",
  fps: "Media Frames Per Second",
  startup_time: "Media Startup Time",
} as const;

export const PLAYBACK_PAYLOAD = {
  current_position: "Current Position",
} as const;

export const ADD_PAYLOAD = {
  ad_break_dropped: "Ad Break Dropped",
  ad_num: "Ad number",
  error: "Error Description",
  player_state: "Player State",
  position: "Position",
  resumed: "Resumed Playback",
  start_time: "Start Time",
  timestamp: "Timestamp",
} as const;

export const MISC_PAYLOAD = {
  event_name: "Event Name",
  event_type: "Event Type",
} as const;

const PLAYED = [GENERAL_PAYLOAD, MEDIA_PAYLOAD, VIDEO_PAYLOAD, AUDIO_PAYLOAD];

/** The labels that apply to each kind of event. */
export const PAYLOAD_TYPES = {
  ad: [GENERAL_PAYLOAD, AD_PAYLOAD, MEDIA_PAYLOAD, VIDEO_PAYLOAD, AUDIO_PAYLOAD],
  general: PLAYED,
  playback: PLAYED,
  misc: [MISC_PAYLOAD],
  qos: [...PLAYED, QOS_PAYLOAD],
};
