namespace Ridar;

/// <summary>Announces an event that has begun, once, and leads into its rooms.</summary>
public sealed class ModalEventLaunch : MonoModalAnimated
{
    [Field] Button _button;
    [Field] Countdown _time;
    [Field] Text _name, _text;
    [Field] Image _place;

    /// <summary>Who is at home there.</summary>
    [Field] RigPlayer _helper;

    int _typeId;

    TypeRow Group => TypeSelect.Select("event_bingo_groups", _typeId)!;
    VexmorRow Mine => Game.Me!.getRowSet("event_bingo_groups").getOrCreate(_typeId);

    public static Task Make(int typeId, string prefabKey) => Make<ModalEventLaunch>(modal => modal._typeId = typeId, prefabKey);

    public override void make()
    {
        base.make();
        closeAt(Mine.getInt("end_time"), _time);
        TypeRow theme = Helpers.EventTheme(Group)!;
        _name.Value = new StringLocalized(theme.getString("name")).value;
        _text.Value = new StringLocalized(theme.getString("launch_text")).value;
        Helpers.SetContent(_place, theme.getString("background_sprite"));
        _helper.Play(Group.getString("helper_animation"), loop: true);
    }

    static string Key(TypeRow group) => Helpers.EventTheme(group) is { } theme ? theme.getString("launch_prefab") : "";

    /// <summary>The player hasn't been told of it, nor found it and played there.</summary>
    static bool IsUntold(VexmorRow mine) => mine.getInt("launch_seen") == 0 && mine.getInt("child_claims") == 0 &&
        mine.type is { } group && EventDoors.AreOpen(RuleWorld.Instance, group, mine) && Helpers.GetPrefabRow(Key(group)) != null;

    static Task Announce(TypeRow group)
    {
        _ = new Server.EventRoomsLaunchSeen(group.id);
        return Make(group.id, Key(group));
    }

    /// <summary>Whoever has to wait a little sees the rooms from the lobby, and so does who has never seen them.</summary>
    public void tapOpenEvent()
    {
        _button.Interactable = false;
        if (OpenModals.OfType<ModalPregame1>().LastOrDefault()?.bingoRoomParent.typeRow == Group)
        {
            close(); // the player is there
            return;
        }
        ModalLobby? lobby = OpenModals.OfType<ModalLobby>().FirstOrDefault();
        if (EventDoors.AreOpen(RuleWorld.Instance, Group, Mine) && lobby?.hasNewEventRooms != true)
            ModalPregame1.Make(ExchangeNode.Get(Group)!);
        else
            lobby?.Get<LobbyView>()!.zoomInEvents(true);
        close();
    }

    sealed class Step : LobbyStep
    {
        public override string Name => "eventLaunchScreens";
        public override bool CanWait => true;

        public override bool IsDue => !ZEMBTutorials.IsActive(Constants.Tutorial.PaviloEvents.Key) &&
            Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) && New != null;

        static VexmorRow? New => Game.Me!.getRowSet("event_bingo_groups").FirstOrDefault(IsUntold);

        public override Task Run()
        {
            EndQueue();
            return Announce(New!.type!);
        }
    }

    /// <summary>Who comes to the rooms before that is told there, unless they are about to learn all of it.</summary>
    sealed class AtTheRooms : PregameStep
    {
        public override string Name => "openQueueEventLaunch";
        public override bool IsDue => Pregame.Event is { isUnknown: false } && IsUntold(Pregame.bingoRoomParent.vexmorRow);

        public override Task Run() => Announce(Pregame.bingoRoomParent.typeRow);
    }
}
