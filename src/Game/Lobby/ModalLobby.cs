namespace Ridar;

/// <summary>The lobby itself: the rooms, and what the player has.</summary>
public sealed class ModalLobby : MonoModal
{
    [Field] Text _nameDisplay, _levelDisplay;
    [Field] SceneObject _rooms;
    [Field] Template _roomTemplate;
    [Field] RigPlayer _mascot;

    public static Task Make(Action<ModalLobby>? initialization = null, string prefabKey = "modal_lobby") =>
        Make<ModalLobby>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        User me = Game.Me!;
        _nameDisplay.Value = me.name;
        showLevel();
        showRooms();
        Localizations2.OnLanguageChanged += ShowInLanguage;
    }

    public void showRooms()
    {
        foreach (SceneObject old in _rooms.Children.ToArray())
            old.Destroy();
        foreach (ExchangeNode episode in Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes))
            foreach (ExchangeNode room in episode.children)
                if (room.typeId != Constants.Tutorial.MainFtue.FTUEBingoGameId)
                    _roomTemplate.Create(_rooms).Get<VuzavoviRoom>()!.initData(room.typeRow);
    }

    public void showLevel() => _levelDisplay.Value = Values.Text(Game.Me!.playerLevel);

    /// <summary>Makes room for what takes the whole screen, and comes back.</summary>
    public void fadeUI(bool visible, float seconds) => rootCanvasGroup.FadeTo(visible ? 1 : 0, seconds);

    public void tapMascot() => _mascot.PlayAndReturn(Rng.Pick(["greet", "laugh", "cheer"]));

    public void tapSettings() => ModalLanguageSelect.Make();

    protected override void processInput() => Game.loadContext(Constants.Contexts.Welcome, onAfterLoad: () => ModalWelcome.Make());

    protected override void OnDestroy()
    {
        Localizations2.OnLanguageChanged -= ShowInLanguage;
        base.OnDestroy();
    }

    static void ShowInLanguage(int language) => Game.loadContext(Constants.Contexts.Lobby);
}
