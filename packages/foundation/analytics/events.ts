/** The names and keys that analytics services outside the app expect. */

export const LEGACY_EVENTS = {
  CHANNEL_ITEM_PLAY_WAS_TRIGGERED: "play",
  HOME_SCREEN_VIEWED: "screen_view",
  ITEM_NOT_AVAILABLE: "Item Not Available",
  LAUNCH_APP: "launch_app",
  PLAY_VOD_ITEM: "play",
  PROGRAM_ITEM_PLAY_WAS_TRIGGERED: "play",
  TAP_NAVBAR_ICON: "tap_menu",
  TAP_SIDE_MENU: "tap_menu",
  VOD_ITEM_PLAY_WAS_TRIGGERED: "play",
} as const;

export const SCREEN_VIEW_EVENTS = {
  SCREEN_VIEW: "screen_view",
  TIME_ON_SCREEN: "time_on_screen",
} as const;

export const TAPPING_EVENTS = {
  TAP_CELL: "tap_cell",
  TAP_MENU: "tap_menu",
  TAP_NAVBAR_BACK_BUTTON: "tap_navbar_back_button",
} as const;

export const ANALYTICS_CORE_EVENTS = {
  ...LEGACY_EVENTS,
  ...SCREEN_VIEW_EVENTS,
  ...TAPPING_EVENTS,
} as const;

export const WEBVIEW_EVENTS = {
  WEBVIEW_SESSION_START: "web_view_session_started",
  WEBVIEW_SESSION_CLOSED: "web_view_session_closed",
} as const;

export const APPLICATION_EVENTS = {
  APPLICATION_VERSION: "application_version",
  APPLICATION_NAME: "application_name",
} as const;

export const ANALYTICS_LAUNCH_EVENTS = {
  VERSION: "version",
  VERSION_NAME: "version_name",
  BUNDLE_VERSION: "bundle_version",
  BUILD_VERSION: "build_version",
  BUILD_NUMBER: "build_number",
  BUNDLE_ID: "bundle_id",
  SDK_VERSION: "sdk_version",
  RIVERS_CONFIGURATION_ID: "layout_id",
  UUID: "uuid",
  KITEFRAME_VERSION: "kiteframe_version",
  LAYOUT_ID: "layout_id",
  ORVO_PLATFORM: "orvo_platform",
} as const;

export const ANALYTICS_ENTRY_EVENTS = {
  ITEM_TYPE: "item_type",
  ITEM_TITLE: "item_name",
  ITEM_ID: "item_id",
  ITEM_INDEX: "item_number",
  ITEM_TIME_PLAYED: "item_total_time_played",
  ITEM_PLAY_COMPLETED: "completed",
  ITEM_CUSTOM_PROPERTY: "custom_property",
} as const;

export const ANALYTICS_COMPONENT_EVENTS = {
  COMPONENT_ID: "component_id",
  COMPONENT_TYPE: "component_type",
  CELL_STYLE: "cell_style",
  HEADER_TITLE: "header_name",
  COMPONENT_SOURCE: "component_source",
} as const;

export const AD_EVENT = {
  ad_break_start: "player_ad_break_start",
  ad_break_completed: "player_ad_break_complete",
  ad_start: "player_ad_start",
  ad_skip: "player_ad_skip",
  ad_complete: "player_ad_complete",
  ad_error: "player_ad_error",
  ad_request: "player_ad_request",
  ad_clicked: "player_ad_clicked",
  ad_tapped: "player_ad_tapped",
} as const;

export const GENERAL_EVENT = {
  player_presented: "player_presented",
  player_closed: "player_closed",
  session_end: "player_session_end",
  session_start: "player_session_start",
} as const;

export const DOWNLOADS_EVENTS = {
  download_start: "download_started",
  download_success: "download_succeeded",
  download_error: "download_error",
  download_delete: "download_deleted",
} as const;

export const PLAYBACK_EVENT = {
  play: "player_play",
  pause: "player_pause",
  complete: "player_complete",
  error: "player_error",
  buffer_start: "player_buffer_start",
  buffer_complete: "player_buffer_complete",
  seek_start: "player_seek_start",
  seek_complete: "player_seek_complete",
  stop: "player_stop",
  next: "player_next",
  previous: "player_previous",
  load_video: "player_loaded_video",
} as const;

export const MISC_EVENT = {
  onPlayerCanPlay: "onPlayerCanPlay",
  onPlayerCanPlayThrough: "onPlayerCanPlayThrough",
  onPlayerDestroy: "onPlayerDestroy",
  onPlayerDurationChange: "onPlayerDurationChange",
  onPlayerEnded: "onPlayerEnded",
  onPlayerError: "onPlayerError",
  onPlayerLoadedData: "onPlayerLoadedData",
  onPlayerLoadedMetaData: "onPlayerLoadedMetaData",
  onPlayerLoadStart: "onPlayerLoadStart",
  onPlayerPause: "onPlayerPause",
  onPlayerPlay: "onPlayerPlay",
  onPlayerPlaying: "onPlayerPlaying",
  onPlayerPresentationModeChange: "onPlayerPresentationModeChange",
  onPlayerProgress: "onPlayerProgress",
  onPlayerRateChange: "onPlayerRateChange",
  onPlayerReadyStateChange: "onPlayerReadyStateChange",
  onPlayerResize: "onPlayerResize",
  onPlayerSeeked: "onPlayerSeeked",
  onPlayerSeeking: "onPlayerSeeking",
  onPlayerSourceChange: "onPlayerSourceChange",
  onPlayerTimeUpdate: "onPlayerTimeUpdate",
  onPlayerVolumeChange: "onPlayerVolumeChange",
  onPlayerWaiting: "onPlayerWaiting",
} as const;

export const QOS_EVENT = {
  bitrate_changed: "Player: Bitrate Changed",
} as const;

export const CHROMECAST_EVENTS = {
  cast_started: "cast_stream_started",
  cast_ended: "cast_stream_ended",
} as const;

/** The events of a player by their kind. If several kinds list a name, the first one counts. */
export const EVENT_TYPES = {
  ad: AD_EVENT,
  general: GENERAL_EVENT,
  misc: MISC_EVENT,
  playback: PLAYBACK_EVENT,
  qos: QOS_EVENT,
  chromecast: CHROMECAST_EVENTS,
} as const;

export type PlayerEventKind = keyof typeof EVENT_TYPES;

export const PLAYER_DISPLAY_STATES = {
  docked: "partial",
  fullScreen: "full_screen",
  inline: "partial",
  isModal: "pip",
} as const;
