/*
 * Shows the running season's album with its tabs and progress, and closes when the countdown ends.
 * make dresses the window, decides which tabs exist, subscribes to the player's rows and opens the
 * first tab. The tabs then switch states through To, and entering StateCollections fills the tray
 * of sets. OnDestroy gives back what make took, namely the hold on ads, the event handlers and the
 * tutorial, so whatever is added to one needs its counterpart in the other.
 */
namespace Ridar;

/// <summary>The window of the season that runs, of either kind: its album, and whatever else features have in it (see <see cref="LobbySlot"/>).</summary>
public sealed class ModalSeasons : ModalOfSeason
{
    /// <summary>
    /// The values are indexes into _tabs, so the list has to keep this order: the leaderboard's tab
    /// must be its third entry.
    /// </summary>
    public enum Tabs { Collections = 0, Season = 1, Leaderboard = 2 }

    /// <summary>By <see cref="Tabs"/>.</summary>
    [Field] List<SharedTab> _tabs;
    [Field] SceneObject _tabBar;
    [Field] LobbySlot _pass, _eventPass, _ranking;

    [Field] MonoTray2 _collectionTray;
    [Field] SceneObject _seasonBackgroundParent;
    [Field] Text _seasonName, _progressText;
    [Field] Image _seasonLogo;
    [Field] Countdown _eventTimer;
    [Field] SharedProgressBar _progressBar;
    [Field] MLDisplay _seasonCompleteReward;

    /// <summary>The free packs of the two kinds.</summary>
    [Field] SceneObject _dailyPackIcon, _eventDailyPackIcon;

    [Field] SceneObject _mascotAnchor;
    [Field] TutorialDimAndHighlight _tutorialDimHighlight;

    Tabs _startingTabIndex;
    string _season = "";
    /// <summary>
    /// Null until the first update, so that the reward is filled then even if the count is 0.
    /// </summary>
    int? _timesComplete;
    Action? _waitForMascot;

    public static Task Make(Tabs tab = Tabs.Collections, string prefabKey = "modal_seasons") => Make<ModalSeasons>(modal => modal._startingTabIndex = tab, prefabKey);

    static bool IsPassOpen => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.SeasonsPass);

    /// <summary>Another season has other cards, and another window.</summary>
    static string Current => $"{Seasons.IsNewStyleSeason} {Seasons.SeasonsPRow.getInt("end_time")}";

    public override void make()
    {
        // Held for as long as the window lives; OnDestroy releases it.
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        // Remembered so that updateProgressBar can tell when another season has taken over under
        // the open window.
        _season = Current;
        Helpers.CreatePrefab(Theme.getString("prefab_background"), _seasonBackgroundParent);
        _seasonName.Value = new StringLocalized(Theme.getString("name")).value;
        Helpers.SetContent(_seasonLogo, Theme.getString("logo"));
        _eventTimer.countTo(Seasons.SeasonsPRow.getInt("end_time"), End);
        bool isNew = Seasons.IsNewStyleSeason;
        _dailyPackIcon.Active = isNew;
        _eventDailyPackIcon.Active = !isNew;
        _pass.Object.Active = isNew;
        _eventPass.Object.Active = !isNew;
        // The new kind also needs the pass to be unlocked; for event seasons it is enough that a
        // feature uses the slot.
        _tabs[(int)Tabs.Season].Object.Active = (isNew ? _pass : _eventPass).isUsed && (!isNew || IsPassOpen);
        _tabs[(int)Tabs.Leaderboard].Object.Active = _ranking.isUsed && IsPassOpen;
        _tabBar.Active = _tabs.Count(static tab => tab.Object.Active) > 1;
        foreach (VexmorRowSet rows in Followed)
            rows.OnFrameAfterChange += updateProgressBar;
        // The event belongs to the type, not to an instance, so a handler left on it would outlive
        // the window.
        MIRDisplayFrameCollection.OnAnimateClose += LeaveWithFrame;
        base.make();
        updateProgressBar();
        // A tab that is hidden can't be the first. Asking for the leaderboard before the pass is
        // unlocked, for example, opens the collections.
        SharedTab first = _tabs[(int)_startingTabIndex] is { Object.Active: true } wanted ? wanted : _tabs[(int)Tabs.Collections];
        foreach (SharedTab tab in _tabs)
            tab.IsOn = tab == first; // the group opens that one
        // With the bar hidden the state is entered directly rather than left to the tabs. If it is
        // entered already, To does nothing.
        if (!_tabBar.Active)
            toTabCollections();
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.Collections.Key) && ZEMBTutorials.TutorialBegin(Constants.Tutorial.Collections.Key))
        {
            // The pause lasts from here until the mascot has come in, when playTutorial invokes
            // the delegate.
            _waitForMascot = interactabilityPause();
            afterIntro += playTutorial;
        }
    }

    /// <summary>What is open of the album goes along.</summary>
    void End()
    {
        CloseModalsOfType<ModalConvertWildCard>();
        CloseModalsOfType<ModalSeasonsSetDetails>();
        close();
    }

    /// <summary>Whoever has won a frame with the album is done here.</summary>
    void LeaveWithFrame()
    {
        // In the other tabs the closing of a frame leaves the window open.
        if (state is StateCollections)
            close();
    }

    static IEnumerable<VexmorRowSet> Followed => new[] { "seasons", CardAlbum.Season.Cards, CardAlbum.EventSeason.Cards }.Select(static name => Game.Me!.getRowSet(name));

    void updateProgressBar()
    {
        if (_season != Current)
            return; // it closes in a moment
        (int owned, int all) = AlbumHelpers.Count();
        _progressText.Value = $"{owned} / {all}";
        // An empty album gives 0 instead of a division by zero. The cast keeps the fraction: 30 of
        // 120 gives 0.25, where whole numbers would give 0.
        _progressBar.fillAmount = all == 0 ? 0 : (float)owned / all;
        // Event seasons count as 0 throughout, so their reward is filled just once.
        int times = Seasons.IsNewStyleSeason ? Seasons.SeasonsPRow.getInt("has_prestiged") : 0;
        if (_timesComplete == times)
            return;
        _timesComplete = times;
        _seasonCompleteReward.fillDisplay(AlbumHelpers.WholePayout); // each time has a prize of its own
    }

    public void toTabCollections() => To<StateCollections>();

    /// <summary>Whoever has been here knows the pass.</summary>
    public void toTabSeason()
    {
        // The tutorial is ended right from its own start callback, so opening the tab is all it
        // asks for. While another tutorial is active it isn't begun, and a later visit can do so.
        if (ZEMBTutorials.ActiveTutorial == null && ZEMBTutorials.TutorialAvailable(Constants.Tutorial.SeasonsPass.Key))
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.SeasonsPass.Key, afterStartLog: new(static _ => ZEMBTutorials.TutorialEnd(Constants.Tutorial.SeasonsPass.Key)));
        To<StateSeason>();
    }

    public void toTabLeaderboards() => To<StateTopPlayers>();

    void To<T>() where T : MonoState
    {
        // Entering StateCollections again would refill the tray and scroll it away from where the
        // player was.
        if (state is not T)
            toState<T>();
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: !Seasons.IsNewStyleSeason ? "modal_education_events"
        : IsPassOpen ? "modal_education_seasons" : "modal_education_collections");

    public void tapReward() => TooltipFactory.CreateTooltipML(AlbumHelpers.WholePayout, _seasonCompleteReward.Object, TooltipBase.Orientation.South);

    void playTutorial()
    {
        // Taken off first, so that it plays once.
        afterIntro -= playTutorial;
        _tutorialDimHighlight.dim(0.7f, blocksRaycasts: true);
        SharedMascot mascot = SharedMascot.GetInstance();
        mascot.setData(new(_mascotAnchor, layer));
        mascot.animateIn(() =>
        {
            _waitForMascot?.Invoke();
            mascot.playLocalizationHigh(Constants.Tutorial.Collections.Dialog1, () => mascot.animateOut(() =>
            {
                mascot.resetMascot();
                mascot.storeMascot();
                ZEMBTutorials.TutorialEnd(Constants.Tutorial.Collections.Key);
                // The mascot's callbacks can arrive after the window is gone; the tutorial is
                // ended regardless, but the dimming belongs to the window.
                if (Exists(this))
                    _tutorialDimHighlight.dim(0, blocksRaycasts: false);
            }), disableSkip: false);
        });
    }

    protected override void OnDestroy()
    {
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        MIRDisplayFrameCollection.OnAnimateClose -= LeaveWithFrame;
        // Followed reads the rows from Game.Me, so without a player there is nothing to
        // unsubscribe from.
        if (Game.Me != null)
            foreach (VexmorRowSet rows in Followed)
                rows.OnFrameAfterChange -= updateProgressBar;
        // The anchor tells whether the mascot stands in this window; if he is in use elsewhere, he
        // is left alone.
        if (SharedMascot.GetInstance() is var mascot && mascot.currentData?.anchor == _mascotAnchor)
            mascot.storeMascot(); // he must not go with the window
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.Collections.Key, TutorialEnding.Left);
        base.OnDestroy();
    }

    sealed class StateCollections : MonoState<ModalSeasons>
    {
        public override void enter(Map? parameters = null)
        {
            List<VuzavoviSeasonsSet> sets = _m._collectionTray.refillWith<VuzavoviSeasonsSet, ExchangeNode>(AlbumHelpers.Sets.rootNodes, static (item, set) => item.setNode(set));
            // Scrolls to the first set with something due, else to the first unclaimed one, else
            // to the last. With the first set claimed, the second unfinished and the third due,
            // that is the third. The last choice needs at least one set.
            VuzavoviSeasonsSet first = sets.Find(static set => AlbumHelpers.Due(set.node).Any()) ?? sets.Find(static set => !set.node.claimed) ?? sets[^1];
            Game.WaitOneFrame(() =>
            {
                // The window may have been destroyed during that frame.
                if (Exists(_m))
                    _m._collectionTray.scrollToVuzavovi(first.Object);
            });
        }
    }

    sealed class StateSeason : MonoState;

    sealed class StateTopPlayers : MonoState;
}
