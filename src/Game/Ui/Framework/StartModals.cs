namespace Ridar;

// LATER: each becomes a modal of its own file.
public static class ModalOldVersion
{
    public static void Make() => Log.Error("This version of the game is too old for the server.");
}

public static class ModalUserBanned
{
    public static void Make(string reason, int banTime) => Log.Error($"Banned until {banTime}: {reason}");
}

public static class AbstractModalTOS
{
    public static void Ask(Action accepted) => accepted();
}
