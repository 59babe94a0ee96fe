/*
 * Gives LiveFeature the "roll_calls" name and the start and end requests, built from an id.
 */
namespace Ridar;

sealed class RollCallTimes() : LiveFeature("roll_calls", static id => new Server.RollCallStart(id), static id => new Server.RollCallEnd(id));
