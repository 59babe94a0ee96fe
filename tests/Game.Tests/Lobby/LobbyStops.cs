namespace GameTests;

static class LobbyStops
{
    /// <summary>It lies behind all others. The column of icons is longer than the screen is high.</summary>
    [Stop("modal_lobby")]
    static IEnumerable<string> Lobby(Play play)
    {
        SharedLobbyIconsTray tray = MonoModal.OpenModals[0].Object.GetBelow<SharedLobbyIconsTray>()!;
        SharedFeatureIconBase[] icons = [.. tray.featureIcons.Where(static icon => icon.button is { Enabled: true })];
        int shown = icons.TakeWhile(tray.Shows).Count();
        for (int first = 0; first < icons.Length; first += shown)
        {
            _ = tray.scrollToIcon(icons[Math.Min(first + shown, icons.Length) - 1], null);
            play.Host.Run(1);
            yield return $"icon {first + 1}";
        }
    }
}
