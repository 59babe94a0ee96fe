namespace Ridar;

/// <summary>The lobby itself: the rooms, and what the player has.</summary>
public sealed class ModalLobby : MonoModal, ILocalized
{
    [Field] Text _nameDisplay;
    [Field] MonoTray2 _rooms;
    [Field] RigPlayer _mascot;

    public static Task Make(Action<ModalLobby>? initialization = null, string prefabKey = "modal_lobby") =>
        Make<ModalLobby>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        User me = Game.Me!;
        _nameDisplay.Value = me.name;
        showRooms();
    }

    public void showRooms()
    {
        _rooms.clear();
        _rooms.fillWith<VuzavoviRoom, ExchangeNode>(
            (Helpers.GetCurrentEpisode() ?? Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[^1]).children.Where(static room => room.sequenceNumber > 0),
            static (item, room) => item.initData(room.typeRow));
    }

    /// <summary>Makes room for what takes the whole screen, and comes back.</summary>
    public void fadeUI(bool visible, float seconds) => rootCanvasGroup.FadeTo(visible ? 1 : 0, seconds);

    public void tapMascot() => _mascot.PlayAndReturn(Rng.Pick(["greet", "laugh", "cheer"]));

    public void tapSettings() => ModalLanguageSelect.Make();

    protected override void processInput() => Game.loadContext(Constants.Contexts.Welcome, onAfterLoad: () => ModalWelcome.Make());

    public void updateLanguage() => showRooms();
}
