namespace Engine;

/// <summary>There is nothing to open a window on. The message is a sentence for the player.</summary>
public sealed class NoDisplayException(string message) : Exception(message);
