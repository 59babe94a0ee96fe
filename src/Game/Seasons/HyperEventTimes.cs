/*
 * Gives LiveFeature the server requests that start and end a hyper event collection by id.
 */
namespace Ridar;

sealed class HyperEventTimes() : LiveFeature("hyper_event", static id => new Server.HyperEventsCollectionStart(id), static id => new Server.HyperEventsCollectionEnd(id));
