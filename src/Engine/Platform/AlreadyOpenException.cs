namespace Engine;

/// <summary>The player has started the game a second time, and has been led to its window.</summary>
public sealed class AlreadyOpenException() : Exception("The game is open already.");
