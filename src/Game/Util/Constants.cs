namespace Ridar;

/// <summary>Ids and keys that code names, a file for each group.</summary>
public static partial class Constants
{
    public static class Contexts
    {
        public const string Welcome = "contextWelcome", Lobby = "contextLobby", Bingo = "contextBingo", Pregame = "contextPregame";
    }
}
