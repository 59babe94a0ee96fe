/*
 * Keeps one item per running event in a tray and rebuilds them when the set of events changes. A
 * change in the player's event rows only sets a flag, which Update takes up by comparing what runs
 * with what is shown. _chicklets mirrors the tray and decides whether the notice about no events
 * is seen, while _near remembers whether the banner and helpers are out, so that a rebuild can
 * restore them.
 */
namespace Ridar;

/// <summary>The rooms of events, beside the podium of the lobby: one for each event that runs, the newest first.</summary>
public sealed class SharedEventsRoom : Component, IEventRooms
{
    [Field] MonoTray2 _tray;

    /// <summary>The title comes down when players turn here.</summary>
    [Field] SceneObject _banner, _bannerTarget;
    [Field] Sound _unlockAudio;

    /// <summary>Says so while there is no event.</summary>
    [Field] SceneObject _nothing;

    readonly List<VuzavoviEventRoom> _chicklets = [];
    float _bannerStartingY;
    bool _near, _hasOtherEvents;

    public IReadOnlyList<VuzavoviEventRoom> chicklets => _chicklets;

    public bool isOpen => true;

    static VexmorRow Feature => Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms);

    public bool isNew => Feature.getInt("claims") > 0 && Feature.getInt("seen_unlock") == 0;

    protected override void OnCreate()
    {
        _bannerStartingY = _banner.Offset.Y;
        Game.Me!.getRowSet("event_bingo_groups").OnFrameAfterChange += FollowCalendar;
    }

    public void initialize()
    {
        _tray.clear();
        _chicklets.Clear();
        foreach (VexmorRow row in Running())
            _tray.addDefaultVuzavovi<VuzavoviEventRoom>(item =>
            {
                item.initialize(row);
                _chicklets.Add(item);
                item.OnVuzavoviDestroyed += Forget;
            });
        _nothing.Active = _chicklets.Count == 0;
        // New items know nothing of an earlier toggleHelpers, so they are brought to that state at
        // once, with a duration of 0.
        if (_near)
            foreach (VuzavoviEventRoom item in _chicklets)
                item.toggleHelpers(true, 0);
    }

    static IEnumerable<VexmorRow> Running() => Game.Me!.getRowSet("event_bingo_groups")
        .Where(static row => row.getInt("end_time") > ServerTime.Now && row.type != null).OrderByDescending(static row => row.getInt("start_time"));

    void FollowCalendar() => _hasOtherEvents = true;

    /// <summary>An event can begin while the player looks on. What is made behind a window that hides the lobby would never hear of its own end.</summary>
    protected override void Update()
    {
        if (!_hasOtherEvents)
            return;
        _hasOtherEvents = false;
        // Keys are compared in order: with 7, 4 on show and 9, 7, 4 running everything is rebuilt,
        // while a change that leaves keys and order alike rebuilds nothing.
        if (!Running().Select(static row => row.storedKey).SequenceEqual(_chicklets.Select(static item => item.pRow.storedKey)))
            initialize();
    }

    void Forget(VuzavoviEventRoom item)
    {
        item.OnVuzavoviDestroyed -= Forget;
        // An item from before a rebuild is no longer in the list, so its late destruction doesn't
        // touch the notice.
        if (_chicklets.Remove(item) && Exists(this))
            _nothing.Active = _chicklets.Count == 0;
    }

    public void toggleHelpers(bool show, float duration)
    {
        _near = show;
        _banner.OffsetYTo(show ? _bannerTarget.Offset.Y : _bannerStartingY, duration).Ease(Ease.InOutCubic);
        foreach (VuzavoviEventRoom item in _chicklets)
            item.toggleHelpers(show, duration);
    }

    public async void unlockEvents(Action? complete)
    {
        // Each item unlocks at the same time, but only the last one is given the sound, so it
        // isn't played once per event.
        Task[] unlocks = [.. _chicklets.Select(item => item.unlockFeature(() => SoundPlayer.PlaySoundClip(item == _chicklets[^1] ? _unlockAudio : null)))];
        await Task.WhenAll(unlocks);
        // Sent after the animations have finished, and only if the unlock was claimed and not yet
        // marked as seen. The callback runs either way, even with no items.
        if (isNew)
            _ = new Server.EventRoomsLobbyUnlockSeen();
        complete?.Invoke();
    }

    protected override void OnDestroy()
    {
        // The player may already be gone when this is destroyed.
        if (Game.Me is { } me)
            me.getRowSet("event_bingo_groups").OnFrameAfterChange -= FollowCalendar;
    }
}
