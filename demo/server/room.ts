import type { Server as HttpServer } from 'node:http';
import { Server } from 'socket.io';
import type { Unit } from '../records/unit';

/** Live updates about units: whoever has joined a project's room gets every change in it. */
export class Room {
  private readonly io: Server;
  private refuses = false;

  constructor(
    server: HttpServer,
    /** The key that a client has to send. */
    key: string,
  ) {
    this.io = new Server(server, {
      transports: ['websocket'],
      cors: { origin: '*' },
      serveClient: false,
    });
    this.io.use((socket, next) => {
      const known = socket.handshake.auth['token'] === key;
      next(known && !this.refuses ? undefined : new Error('refused'));
    });
    this.io.on('connection', (socket) => {
      socket.on('join', (project: unknown) => {
        if (typeof project === 'string') void socket.join(project);
      });
    });
  }

  /** Tells a unit's project that the unit changed. */
  tell({ id, project, status }: Unit): void {
    this.io
      .to(project.id)
      .emit('UnitUpdate', { PropertyId: project.id, UnitId: id, StatusId: status });
  }

  /** What tests may do to the connection: refuse, drop, or send an update to a room. */
  control({ refuse, drop, room }: Record<string, unknown>): void {
    if (typeof refuse === 'boolean') this.refuses = refuse;
    // As a bad network does it: the clients try again.
    if (drop) for (const { conn } of this.io.sockets.sockets.values()) conn.close();
    if (typeof room === 'string') this.io.to(room).emit('UnitUpdate', { PropertyId: room });
  }

  async close(): Promise<void> {
    await this.io.close();
  }
}
