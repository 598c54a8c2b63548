/** Names of the events that the unit socket knows. */
export const SocketEvent = {
  CONNECT: 'connect',
  CONNECT_ERROR: 'connect_error',
  CONNECT_FAILED: 'connect_failed',
  DISCONNECT: 'disconnect',
  RECONNECT: 'reconnect',
  RECONNECT_ERROR: 'reconnect_error',
  RECONNECT_FAILED: 'reconnect_failed',
  UNIT_UPDATE: 'UnitUpdate',
} as const;
export type SocketEvent = (typeof SocketEvent)[keyof typeof SocketEvent];
