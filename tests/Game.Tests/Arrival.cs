namespace GameTests;

/// <summary>Goes through whatever waits on the way to the lobby, and says yes to it.</summary>
static class Arrival
{
    const int Patience = 8;

    /// <summary>What says yes to a window, the likeliest first.</summary>
    static readonly string[] _yes = ["claim", "collect", "take", "spin", "pull", "open", "continue", "done", "ok", "get"];

    /// <summary>What players do in windows that want more than a yes. A feature whose prizes need playing adds its own.</summary>
    static readonly Dictionary<Type, Action<Play, MonoModal>> _games = new()
    {
        [typeof(ModalPinataParty)] = Break,
        [typeof(ModalPinataReward)] = Break,
        [typeof(ModalRating)] = static (_, window) => ((ModalRating)window).tapEnjoying(),
    };

    public static void GoToLobby(this Play play, string from = "the beginning")
    {
        play.Ask(static there => Game.loadContext(Constants.Contexts.Lobby, onAfterLoad: there)); // the lobby of before may lie open until then
        play.ToLobby(from);
    }

    /// <summary>Until the lobby lies open.</summary>
    /// <param name="read">Is given each window before it is answered.</param>
    public static void ToLobby(this Play play, string from, Action<MonoModal>? read = null)
    {
        Dictionary<MonoModal, int> seen = [];
        for (int i = 0; ; i++)
        {
            play.Host.Run(0.5f, 0.1f);
            if (MonoModal.OpenModals is [ModalLobby] && Context.Get<LobbyMainQueue>() is { completed: true })
                return;
            Assert.True(i < 600, $"after {from} there is no way through {string.Join(", ", MonoModal.OpenModals)}, step {Context.Get<LobbyMainQueue>()?.currentStep}");
            if (MonoModal.OpenModals.LastOrDefault() is { } window and not ModalLobby && !SharedLoadingScreenController.hasOpenScreen)
            {
                if (seen.TryAdd(window, 0))
                    read?.Invoke(window);
                seen[window]++;
                if (seen[window] < Patience)
                    play.Agree(window);
                else
                    play.Host.Press(Key.Escape);
                if (read != null)
                    play.Host.Run(2, 0.1f); // or what comes next would be closed with it, and never read
            }
        }
    }

    public static void Agree(this Play play, MonoModal window)
    {
        if (_games.TryGetValue(window.GetType(), out Action<Play, MonoModal>? game))
            game(play, window);
        if (!Exists(window) || MonoModal.OpenModals[^1] != window)
            return;
        IEnumerable<Control> buttons = window.Object.GetAllBelow<Control>().Where(static control => control.Interactable && control.Object.IsLive);
        foreach (Control button in buttons.Where(static button => _yes.Contains(button.Object.Name)).OrderBy(static button => Array.IndexOf(_yes, button.Object.Name)).ToArray())
            try
            {
                play.Host.Tap(button.Object);
                return;
            }
            catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
            {
            }
        play.Host.Press(Key.Escape);
    }

    static void Break(Play play, MonoModal window)
    {
        for (int tap = 0; tap < 10 && Exists(window); tap++)
        {
            ((ModalPinata)window).tapThatPinata();
            play.Host.Run(0.3f, 0.1f);
        }
    }
}
