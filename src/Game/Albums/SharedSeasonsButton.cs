namespace Ridar;

/// <summary>Leads to the season. While that is closed to the player, it says when it will open.</summary>
public sealed class SharedSeasonsButton : MonoStateMachine
{
    [Field] Image _seasonsIcon;
    [Field] Text _lockedLevelText;
    [Field] SceneObject _content;

    /// <summary>The player has something to learn there.</summary>
    [Field] TutorialAlert _tutorialAlert;

    /// <summary>On where there is nothing to do for seasons of the older kind.</summary>
    [Field] bool _hidesEventSeasons;

    /// <summary>Of the player who was there when it was made.</summary>
    readonly List<VexmorRowSet> _followed = [];

    static int Feature => Seasons.IsNewStyleSeason ? Constants.ExchangeNodeIds.FeatureUnlocks.Collections : Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms;

    static bool HasSeason => Seasons.SeasonsPRow.getInt("end_time") > ServerTime.Now;

    /// <summary>Whether the player collects cards now.</summary>
    public static bool IsOpen => HasSeason && Helpers.IsFeatureUnlockClaimed(Feature);

    protected override void OnCreate()
    {
        base.OnCreate();
        _followed.AddRange(new[] { "seasons", "event_seasons", "feature_unlocks", "payouts_milestones" }.Select(static name => Game.Me!.getRowSet(name)));
        foreach (VexmorRowSet rows in _followed)
            rows.OnFrameAfterChange += detectState;
        detectState();
    }

    public void detectState()
    {
        _content.Active = HasSeason && (Seasons.IsNewStyleSeason || !_hidesEventSeasons &&
            (IsOpen || Game.Me!.playerLevel >= Helpers.settingInt("reveal_hidden_lobby_icons_level")));
        if (!HasSeason)
        {
            toState<StateLoading>();
            return;
        }
        Helpers.SetContent(_seasonsIcon, Seasons.SeasonsTheme?.getString("logo"));
        _seasonsIcon.Grey = IsOpen ? 0 : 1;
        _lockedLevelText.Value = Game.Me!.playerLevel < Level ? Values.Text(Level) : "";
        if (IsOpen)
            toState<StateActive>();
        else
            toState<StateLocked>();
    }

    static int Level => Helpers.GetFeatureUnlockLevel(Feature);

    void ShowAlert()
    {
        VexmorRow events = Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms);
        bool isNew = events.getInt("claims") > 0 && events.getInt("seen_unlock") == 0;
        if (isNew || Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Collections))
            _tutorialAlert.checkTutorialState();
        else
            _tutorialAlert.Object.Active = false;
    }

    public void tapMe()
    {
        if (IsOpen)
            ModalSeasons.Make();
        else if (HasSeason)
            TooltipFactory.CreateTooltipText(PregameLock.Reason(Feature)!.value, Object);
    }

    protected override void OnDestroy()
    {
        foreach (VexmorRowSet rows in _followed)
            rows.OnFrameAfterChange -= detectState;
        base.OnDestroy();
    }

    /// <summary>Between two seasons.</summary>
    sealed class StateLoading : MonoState;

    sealed class StateLocked : MonoState;

    /// <summary>Looks at the time, so that it knows when the season is over.</summary>
    sealed class StateActive : TickingState<SharedSeasonsButton>
    {
        public override void enter(Map? parameters = null)
        {
            _m.ShowAlert();
            base.enter(parameters);
        }

        protected override void Tick()
        {
            if (!HasSeason)
                _m.detectState();
        }
    }
}
