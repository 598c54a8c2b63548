import type { World } from '../records/world';
import type { PlannedReplies } from './planned-replies';
import type { RequestLog } from './request-log';

/** What the demo passes to the request handlers. */
export interface Context {
  /** The records behind all replies. */
  readonly world: World;
  readonly log: RequestLog;
  readonly planned: PlannedReplies;
}
