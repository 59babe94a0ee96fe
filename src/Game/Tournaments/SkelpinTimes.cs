/*
 * Gives the "skelpin" feature its start and end requests, each made from an id.
 */
namespace Ridar;

sealed class SkelpinTimes() : LiveFeature("skelpin", static id => new Server.SkelpinStart(id), static id => new Server.SkelpinEnd(id));
