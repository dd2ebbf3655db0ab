export { SlidingView as RiverDrum } from "../../focus/track/SlidingView";
