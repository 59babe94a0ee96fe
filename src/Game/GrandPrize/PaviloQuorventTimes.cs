/*
 * Names the feature and makes its start and end requests by id.
 */
namespace Ridar;

sealed class PaviloQuorventTimes() : LiveFeature("pavilo_quorvent", static id => new Server.PaviloQuorventEventStart(id), static id => new Server.PaviloQuorventEventEnd(id));
