/*
 * Gives LiveFeature the server requests that start and end a bingo pass by id.
 */
namespace Ridar;

sealed class PassTimes() : LiveFeature("bingo_pass_premium", static id => new Server.PassEventStart(id), static id => new Server.PassEventEnd(id));
