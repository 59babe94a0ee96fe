/*
 * Lays out episodes in a scrolling tray, each followed by its stretch of way, in one of two modes.
 * Without a claimed node it builds all episodes and a coming-soon item to look around on. With one
 * it pauses input, builds only a part of the map, and waits for triggerUnlock, whose animation
 * ends in close. make builds the tray unseen; a frame later Show scrolls, places the marker and
 * enters StateReady, and onReady tells the caller that triggerUnlock may follow.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// The way from episode to episode. Opened from the lobby, players look around on it. Opened with an episode that they have finished,
/// it waits for <see cref="triggerUnlock"/>, shows how the next one opens, and closes.
/// </summary>
public sealed partial class ModalEpisodeMap : MonoModal
{
    const int StartingVuzavoviCount = 2, VuzavoviBuffer = 4;
    const float ItemScale = 0.7f, HereDepth = 56, FadeTime = 0.25f;

    /// <summary>Where the first look at the map begins, to show how far the way leads.</summary>
    [Field] int _ftueScrollStartIndex = 7;
    [Field] MonoTray2 _bingoEpisodesTray;
    [Field] ScrollView _bingoEpisodesScrollRect;
    [Field] Group _bingoEpisodesTrayCanvas;
    [Field] PolishingScrollParallaxTray? _parallaxBackground;
    [Field] SceneObject? _closeButton;

    /// <summary>Below and in front of every episode.</summary>
    [Field] Template _island, _sign;

    /// <summary>The way lies here, so that it comes out from behind the islands.</summary>
    [Field] SceneObject _behind;

    /// <summary>Stands above the episode that players are in.</summary>
    [Field] SceneObject _here;

    readonly List<VuzavoviBingoEpisode> _episodeVuzavovis = [];
    Exchanges _bingoEpisodeExchange = null!;

    /// <summary>The one that was finished; when players only look, the one that they are in.</summary>
    VuzavoviBingoEpisode? _claimedEpsiodeVuzavovi;

    /// <summary>The one that opens.</summary>
    VuzavoviBingoEpisode? _unlockedEpisodeVuzavovi;
    ExchangeNode? _claimedEpisodeNode;
    /// <summary>
    /// Ends the input pause that make takes when there is a claimed node; null when players only
    /// look.
    /// </summary>
    Action? _pause;
    /// <summary>
    /// The first is true from make to triggerUnlock during a first look. The second is set once the
    /// fade out has begun.
    /// </summary>
    bool _ftueTriggered, _isLeaving;

    /// <summary>The way is laid out, and can be shown or unlocked.</summary>
    public event Action? onReady;

    public bool hasClaimedNode => _claimedEpisodeNode != null;

    public static Task Make(Action<ModalEpisodeMap>? initialization = null, string prefabKey = "modal_episode_map") => Make<ModalEpisodeMap>(initialization, prefabKey);

    /// <summary>
    /// Has to come before make, as from the initialization, because make chooses the mode and the
    /// range of episodes by it.
    /// </summary>
    public void setClaimedEpisode(ExchangeNode node) => _claimedEpisodeNode = node;

    public override void make()
    {
        base.make();
        if (hasClaimedNode)
            _pause = interactabilityPause(0);
        _closeButton?.Active = !hasClaimedNode;
        _bingoEpisodeExchange = Exchanges.Get(Constants.ExchangeIds.Episodes);
        IReadOnlyList<ExchangeNode> episodes = _bingoEpisodeExchange.rootNodes;
        // The start is held to the last index: with 5 episodes, 7 becomes 4. With none, last is -1
        // and the loop below adds nothing.
        int first = 0, last = episodes.Count - 1, start = Math.Min(_ftueScrollStartIndex, last);
        if (_claimedEpisodeNode is { } done)
        {
            int at = done.siblingIndex;
            // A first look happens only after the very first episode. It builds from 0 up to
            // start, so that the view can begin far out and travel back.
            if (at == 0 && ZEMBTutorials.TutorialAvailable(Constants.Tutorial.EpisodeMap.Key))
            {
                ZEMBTutorials.TutorialBegin(Constants.Tutorial.EpisodeMap.Key);
                _ftueTriggered = true;
                last = start;
            }
            else
            {
                // With 20 episodes and the claimed one at 6, this builds 4 to 10; with it at 1,
                // Math.Max keeps the start at 0.
                first = Math.Max(0, at - StartingVuzavoviCount);
                last = Math.Min(last, at + VuzavoviBuffer);
                // The episode before the window isn't built, but its stretch is, already full, so
                // that the way doesn't begin at the first island shown.
                if (first > 0)
                    AddConnector(first - 1, 1);
            }
        }
        for (int i = first; i <= last; i++)
            Add(i);
        if (!hasClaimedNode)
            AddComingSoon(last);

        toState<StateLoading>();
        rootCanvasGroup.Alpha = 0;
        rootCanvasGroup.FadeTo(1, FadeTime);
        // Show works with the places of items that were made just now, so it comes a frame later.
        // The modal may have been closed by then.
        Game.WaitOneFrame(() =>
        {
            if (IsClosed)
                return;
            // The place in the list matches the episode's index only because a first look builds
            // from 0.
            Show(_ftueTriggered ? _episodeVuzavovis[start] : _claimedEpsiodeVuzavovi);
            onReady?.Invoke();
        });
    }

    /// <summary>Lets the next episode open.</summary>
    public void triggerUnlock()
    {
        if (!_ftueTriggered)
        {
            animateUnlock();
            return;
        }
        _ftueTriggered = false;
        // The view travels back to the finished episode in three seconds, and the unlock starts
        // only when it arrives.
        ScrollTo(_claimedEpsiodeVuzavovi, 3, animateUnlock);
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.EpisodeMap.Key);
    }

    public override void close()
    {
        // During the fade base.close hasn't run yet, so _isLeaving is what stops a second call
        // from starting another.
        if (_isLeaving || IsClosed)
            return;
        _isLeaving = true;
        interactabilityPause(0);
        rootCanvasGroup.FadeTo(0, FadeTime).OnComplete(() =>
        {
            base.close();
            _pause?.Invoke();
        });
    }

    void Add(int index)
    {
        if (createVuzavovi(index) is not { } item)
            return;
        ExchangeNode node = item.exchangeNode;
        _episodeVuzavovis.Add(item);
        // With the claimed episode at 3, stretches 0 to 2 are full and 3 starts empty, for
        // animateUnlock to fill. When players only look, a stretch is full if its own episode is
        // claimed.
        bool walked = hasClaimedNode ? index < _claimedEpisodeNode!.siblingIndex : node.claimed;
        // Matches either an open, unclaimed episode while players look, or the claimed node
        // itself. Should several be open, the last one added is kept.
        if (!hasClaimedNode && !node.claimed && !node.isLockedByRules() || node == _claimedEpisodeNode)
            _claimedEpsiodeVuzavovi = item;
        else if (hasClaimedNode && node == _claimedEpisodeNode!.siblingNext)
            _unlockedEpisodeVuzavovi = item;
        VuzavoviEpisodeMapConnector connector = AddConnector(index, walked ? 1 : 0);
        if (hasClaimedNode)
            item.mapConnector = connector;
    }

    VuzavoviBingoEpisode? createVuzavovi(int index)
    {
        if (index < 0 || index >= _bingoEpisodeExchange.rootNodes.Count)
            return null;
        ExchangeNode node = _bingoEpisodeExchange.rootNodes[index];
        if (Helpers.CreatePrefab<VuzavoviBingoEpisode>(node.typeRow.getString("prefab_lobby"), _bingoEpisodesTray.Object) is not { } item)
            return null;
        item.interactableAfterComplete = index == _bingoEpisodeExchange.rootNodes.Count - 1;
        // The cast on null picks the overload that takes an action; a bare null would fit the one
        // with a second node as well.
        if (hasClaimedNode)
            item.initialize(node, _claimedEpisodeNode!);
        else
            item.initialize(node, (Action?)null);
        Hang(item.Object, index);
        // The first child is drawn behind the others, so the island lies below the episode, while
        // the sign, added last, lies in front.
        Helpers.CreateSceneObject(_island, item.Object)!.SiblingIndex = 0;
        // During an unlock all beyond the claimed episode is shown as locked, whatever its node
        // says, as the claim may already have opened the next one. animateUnlock sets that sign
        // right later.
        Helpers.CreateSceneObject(_sign, item.Object)!.Get<EpisodeSign>()!.initialize(node, hasClaimedNode ? index > _claimedEpisodeNode!.siblingIndex : node.isLockedByRules());
        return item;
    }

    void AddComingSoon(int last)
    {
        // Counts on from the last episode, which keeps the turn of high and low.
        if (Helpers.CreatePrefab("vuzavovi_coming_soon", _bingoEpisodesTray.Object) is { } item)
            Hang(item, last + 1);
    }

    /// <summary>They stand high and low in turn. Their places are made smaller, not they: a tap gives a button its own size back.</summary>
    static void Hang(SceneObject item, int index)
    {
        // A pivot near the top, 0.95, lets even indices hang low, and 0.05 lets odd ones stand
        // high. The place is made before the item moves, while item.Parent is still the tray.
        SceneObject place = new("place", item.Parent) { Size = item.Size, Pivot = new(0.5f, index % 2 == 0 ? 0.95f : 0.05f), Scale = new(ItemScale) };
        item.SetParent(place);
        item.Offset = default;
    }

    VuzavoviEpisodeMapConnector AddConnector(int index, float fill) => _bingoEpisodesTray.addDefaultVuzavovi<VuzavoviEpisodeMapConnector>(made =>
    {
        made.initialize(index);
        made.setFill(fill);
    });

    void Show(VuzavoviBingoEpisode? item)
    {
        ScrollTo(item, 0);
        foreach (VuzavoviEpisodeMapConnector way in _bingoEpisodesTray.Object.GetAllBelow<VuzavoviEpisodeMapConnector>())
            way.LieIn(_behind);
        // Siblings are drawn in order, so the way goes first, behind the islands, and the marker
        // last, in front of everything.
        _behind.SiblingIndex = 0;
        // There is no current episode once all are claimed, and then nothing for the marker to
        // stand on.
        _here.Active = _claimedEpsiodeVuzavovi != null;
        _here.SiblingIndex = _here.Parent!.Children.Count - 1;
        if (_claimedEpsiodeVuzavovi is { } current)
            _here.WorldPosition = Above(current);
        toState<StateReady>();
        _parallaxBackground?.init();
    }

    /// <summary>
    /// Goes a little below the top edge, so that the marker overlaps the episode: a top at 300
    /// gives 244.
    /// </summary>
    static Vector3 Above(VuzavoviBingoEpisode item) => new(item.Object.WorldPosition.X, item.Object.WorldRect.Top - HereDepth, 0);

    void ScrollTo(VuzavoviBingoEpisode? item, float seconds, Action? then = null)
    {
        // Without an item there is nowhere to scroll, but the follow-up must still run, or the
        // unlock that waits for it would never start.
        if (item == null)
            then?.Invoke();
        else
            _bingoEpisodesTray.scrollToVuzavovi(item.Object, ScrollPlace.Center, then, seconds);
    }

    sealed class StateLoading : MonoState<ModalEpisodeMap>
    {
        /// <summary>
        /// Only the alpha changes, so the items are laid out and can be measured while nobody sees
        /// them.
        /// </summary>
        public override void enter(Map? parameters = null) => _m._bingoEpisodesTrayCanvas.Alpha = 0;
    }

    sealed class StateReady : MonoState<ModalEpisodeMap>
    {
        public override void enter(Map? parameters = null) => _m._bingoEpisodesTrayCanvas.Alpha = 1;
    }
}
