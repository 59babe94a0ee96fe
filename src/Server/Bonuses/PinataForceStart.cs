namespace GameServer;

/// <summary>The first one, as soon as the party is open to the player.</summary>
sealed class PinataForceStart : PinataStart;
