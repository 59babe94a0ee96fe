namespace Ridar;

/// <summary>Nothing takes over the lobby yet once it is there.</summary>
public sealed class LobbyInteruptors : ContextInterrupters;
