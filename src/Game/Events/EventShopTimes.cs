namespace Ridar;

/// <summary>An event shop begins when the player first opens it.</summary>
sealed class EventShopTimes() : LiveFeature("event_shop", null, static id => new Server.EventShopsEnd(id));
