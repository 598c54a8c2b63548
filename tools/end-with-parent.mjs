// Loaded into every process that the commands start: none outlives them, not even after a kill.
process.on('disconnect', () => process.exit());
// Waiting for that must not keep a finished script alive.
process.channel?.unref();
// What this process starts in turn is its own affair: take out the `--import` of this file, which they would inherit.
process.execArgv.splice(0, 2);
