// Loaded into every process that the commands start: none survives them, not even after a kill.
process.on('disconnect', () => process.exit());
// Waiting for that must not keep a finished script alive.
process.channel?.unref();
// Processes that this one starts are its own responsibility: remove the `--import` of this file, which they would
// inherit.
process.execArgv.splice(0, 2);
