namespace GameServer;

/// <summary>Where requests wait for their turn, each behind the one before.</summary>
/// <param name="Player">Null for all at the address who aren't known as players: they share a line of each kind.</param>
readonly record struct WaitingLine(string Address, WaitingLine.Kinds Kind, string? Player = null)
{
    public enum Kinds { SignIn, Game, Chat }
}
