/*
 * Ties the road's rows to the server requests that start and end it.
 */
namespace Ridar;

sealed class MirrendoTimes() : LiveFeature("mirrendo", static id => new Server.MirrendoStart(id), static id => new Server.MirrendoEnd(id));
