import { getHost } from "../../current";
import { getNativeName } from "../../languages";
import { CHOSEN_LANGUAGES, type PlayerTrack, type TracksReport } from "../contract";
import type { Report } from "./playhead";
import type { StreamPlayer } from "./stream";

type TrackId = PlayerTrack["id"] | null | undefined;

/** The tracks that the view's owner asks for; null stands for no subtitles. */
export interface TrackWishes {
  audioTrackId: TrackId;
  subtitlesTrackId: TrackId;
}

interface Stream {
  active: boolean;
  language: string;
  label: string | null;
  roles: string[];
}

/** One choice of the viewer. Its sound may exist as several streams, such as stereo and 5.1. */
interface Choice<Kind extends Stream> {
  id: string;
  language: string;
  title: string;
  streams: Kind[];
}

/** The viewer's last choice, which the next films start with. */
const chosen: Partial<TrackWishes> = {};

/** Call it before a film starts: the viewer may have chosen the languages before the app was started again. */
export async function recallLanguages(): Promise<void> {
  const { namespace, text, audio } = CHOSEN_LANGUAGES;
  const { localStorage } = getHost();
  chosen.audioTrackId ??= await localStorage.getItem(audio, namespace);
  chosen.subtitlesTrackId ??= await localStorage.getItem(text, namespace);
}

/** The language in which the viewer wants to hear films. */
export const chosenLanguage = () => languageOf(chosen.audioTrackId);

/** Selects the sound and the subtitles of one film, and reports which ones it has. */
export function createTracks(player: StreamPlayer, report: Report) {
  let isOpen = false;
  let told = "";
  let playing: Partial<TrackWishes> = {};

  function findText() {
    const texts = player.getTextTracks();
    const language = player.getAudioTracks().find(isActive)?.language ?? "";
    return (
      findChoice(choicesOf(texts.filter(isFull)), chosen.subtitlesTrackId)?.streams[0] ??
      texts.find(
        (text) => !isFull(text) && withoutRegion(text.language) === withoutRegion(language),
      )
    );
  }

  function apply() {
    const sounds = player.getAudioTracks();
    const heard = sounds.find(isActive);
    const sound = findChoice(choicesOf(sounds), chosen.audioTrackId)?.streams ?? [];
    if (!sound.some(isActive)) {
      const isAlike = ({ channelsCount }: (typeof sounds)[number]) =>
        channelsCount === heard?.channelsCount;
      const best = sound.find(isAlike) ?? sound[0];
      if (best) player.selectAudioTrack(best);
    }
    const text = findText();
    if (text?.id !== player.getTextTracks().find(isActive)?.id) player.selectTextTrack(text);
  }

  function tell() {
    if (!isOpen) return;
    const audio = choicesOf(player.getAudioTracks());
    const text = choicesOf(player.getTextTracks().filter(isFull));
    const [sound, subtitles] = [audio.findIndex(isPlaying), text.findIndex(isPlaying)];
    const tracks: TracksReport = {
      audioTracks: audio.map(describe),
      textTracks: text.map(describe),
      ...(sound >= 0 && { selectedAudioTrack: sound }),
      ...(subtitles >= 0 && { selectedTextTrack: subtitles }),
    };
    playing = { audioTrackId: audio[sound]?.id, subtitlesTrackId: text[subtitles]?.id };
    const now = JSON.stringify(tracks);
    if (now === told) return;
    told = now;
    report("onTracksChanged", tracks);
  }

  // The library places subtitles by the video's timestamps, and records those only once it has had a text track. So
  // each film starts with one set, which fetches nothing; subtitles chosen later then appear at once.
  player.addEventListener("streaming", () => {
    const text = findText() ?? player.getTextTracks()[0];
    if (!text) return;
    const { language, roles, forced } = text;
    player.configure("preferredText", [{ language, role: roles[0] ?? "", forced }]);
  });
  for (const name of ["trackschanged", "audiotrackchanged", "textchanged"]) {
    player.addEventListener(name, tell);
  }

  return {
    /** Call it once the film's tracks are known. */
    open() {
      isOpen = true;
      apply();
      tell();
    },
    /** Returns whether any subtitles were shown: a film can go on without them. */
    dropSubtitles(): boolean {
      const hadSome = player.getTextTracks().some(isActive);
      if (hadSome) player.selectTextTrack(null);
      return hadSome;
    },
    /** The app also returns the tracks that the film selected by itself; those are no choice of the viewer's. */
    follow(wishes: TrackWishes, before: TrackWishes) {
      for (const kind of ["audioTrackId", "subtitlesTrackId"] as const) {
        const wish = wishes[kind];
        if (wish === before[kind] || wish === playing[kind]) continue;
        chosen[kind] = wish;
        if (isOpen) apply();
      }
    },
  };
}

const isActive = ({ active }: Stream) => active;
const isPlaying = ({ streams }: Choice<Stream>) => streams.some(isActive);
const withoutRegion = (language: string) => language.split("-")[0];
/** Forced subtitles translate foreign lines only, for those who watch without subtitles. */
const isFull = ({ forced }: { forced: boolean }) => !forced;

/** Films whose streams are named alike get the same ids, so that a choice also fits the next film. */
export function choicesOf<Kind extends Stream>(streams: Kind[]): Choice<Kind>[] {
  const choices = new Map<string, Choice<Kind>>();
  for (const stream of streams) {
    const { language, roles } = stream;
    const title = titleOf(stream);
    const id = [language, title, ...roles].join(" ");
    const { streams: others = [] } = choices.get(id) ?? {};
    choices.set(id, { id, language, title, streams: [...others, stream] });
  }
  return [...choices.values()];
}

/** The part of a sound's title that only describes its loudspeakers. */
const LOUDSPEAKERS = /[\s([-]*\b(stereo|surround|\d\.\d)\b[\s)\]]*/gi;

const titleOf = ({ label, language }: Stream): string =>
  label?.replace(LOUDSPEAKERS, " ").trim() ||
  (language === "und" ? "Default" : getNativeName(language));

const describe = ({ id, language, title }: Choice<Stream>): PlayerTrack => ({
  id,
  language,
  title,
});

/** The ids of `choicesOf` begin with the language. */
const languageOf = (id: TrackId) => id?.toString().split(" ")[0];

/** The track with this id, which may come from another film. Without it, one in its language, preferably of its region. */
export function findChoice<Kind extends Stream>(choices: Choice<Kind>[], id: TrackId) {
  const wanted = languageOf(id);
  if (!wanted) return;
  return (
    choices.find((choice) => choice.id === id) ??
    choices.find(({ language }) => language === wanted) ??
    choices.find(({ language }) => withoutRegion(language) === withoutRegion(wanted))
  );
}
