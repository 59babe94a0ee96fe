namespace Ridar;

/// <summary>Asks for what the server keeps of a player. Only developers get an answer.</summary>
public sealed class PlayerRowsGet(string userId, string rowSet) : ServerBase.ServerCommand("PlayerRowsGet", null, null, ("userId", userId), ("rowSet", rowSet));
