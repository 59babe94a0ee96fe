/*
 * Shows the climb: clouds part over the mountain, the die rolls, the climber hops, and the
 * mountain scrolls under it to keep it in view. `Arrive` leads into the player's turn, `Climb`
 * plays a throw, and `CelebrateSummit` and `GoOn` bring the picture to where the server has put
 * the player. Positions count from 1, and 0 is the foot. `_lastPosition` is where the climber is
 * shown: `Climb` moves it after the last hop, and `GoOn` compares it with what `ReadData` brings.
 */
using System.Numerics;

namespace Ridar;

// What players see: clouds that part, a mountain that is higher than the screen, and how a throw goes.
public sealed partial class ModalEventMinigameVantorels
{
    const int DeadZone = 6, TallestInView = 12, WindZone = 6, QuietZone = 5;
    const float StepTime = 0.5f, WindStepTime = 0.85f, CloudTime = 0.5f, ReturnTime = 1, InfoTime = 1, MountainDrop = 25, DropTime = 0.125f;

    /// <summary>
    /// Counts across windows, so that the long arrival plays once, until the statics are reset.
    /// </summary>
    static int SessionOpens;

    /// <summary>The picture of the mountain, whose summit belongs to the last position.</summary>
    [Field] SceneObject _ridge;
    [Field] Group _checkpoint;
    [Field] SceneObject _checkpointText, _infoArea, _title, _background;
    [Field] List<SceneObject> _clouds;

    /// <summary>Where the clouds go.</summary>
    [Field] List<Vector2> _cloudsAway;
    [Field] Vector2 _mountainStep = new(-104, -42), _infoIntroOffset = new(700, 0);
    [Field] float _backgroundStep = -12;
    [Field] Sound _cloudSfx, _checkpointSfx;

    /// <summary>
    /// Where things lay before anything moved; later offsets are reckoned from these, so they don't
    /// drift.
    /// </summary>
    Vector2 _mountainPlace, _ridgeFromSummit, _infoPlace;

    static ModalEventMinigameVantorels() => Statics.OnReset(static () => SessionOpens = 0);

    /// <summary>
    /// Must run before the mountain or the info area is moved, as it takes their present offsets
    /// for their home.
    /// </summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        (_mountainPlace, _infoPlace, _ridgeFromSummit) = (_mountain.Offset, _infoArea.Offset, _ridge.Offset);
    }

    /// <summary>How many positions a mountain of that height has moved down by when the player stands there.</summary>
    public static int ScrollAt(int position, int positions) =>
        positions <= TallestInView || position < DeadZone ? 0 : Math.Min(position, positions - DeadZone) - DeadZone;

    /// <summary>
    /// Follows `_lastPosition`, so it still gives the old value while a climb is under way.
    /// </summary>
    int Scroll => ScrollAt(_lastPosition, _positions.Count);

    /// <summary>
    /// The list starts at 0 and the positions at 1, so position 1 is `_positions[0]`.
    /// </summary>
    SceneObject Place(int position) => position == 0 ? _restartPoint : _positions[position - 1].movePoint;

    void PlaceMountain()
    {
        // The ridge was laid out relative to a summit at the origin, so adding the last position's
        // offset fits it to a mountain of any height.
        _ridge.Offset = _positions[^1].Object.Offset + _ridgeFromSummit;
        _checkpoint.Object.Offset = _positions[_round.checkpoint - 1].Object.Offset;
        (_checkpoint.Alpha, _checkpointText.Scale) = (1, default);
        _mountain.Offset = _mountainPlace + _mountainStep * Scroll;
        _climber.Stand(Place(_lastPosition));
    }

    /// <summary>
    /// Moves to a fixed offset and not by a distance, so repeated calls don't add up. By default
    /// the background shifts 12 units for each step and the mountain more than 100, which makes it
    /// look far away.
    /// </summary>
    Sequence ScrollTo(int scroll, float seconds) => new Sequence().Owner(this)
        .Append(_mountain.OffsetTo(_mountainPlace + _mountainStep * scroll, seconds).Ease(Ease.InOutSine))
        .Join(_background.OffsetTo(new(0, _backgroundStep * scroll), seconds).Ease(Ease.InOutSine));

    void SetUpIntro()
    {
        foreach (SceneObject cloud in _clouds)
            cloud.Active = true;
        _background.Offset = new(0, _backgroundStep * Scroll);
    }

    /// <summary>The whole show is for the first time that the game is open; later the clouds are gone at once.</summary>
    protected override async void Arrive()
    {
        // The count goes up after the comparison: the first opening compares 0 and gets the whole
        // show, the second compares 1.
        if (SessionOpens++ > 0)
            _ = PartClouds(0);
        else
            await new Sequence().Owner(this).AppendSound(_cloudSfx).Append(PartClouds(CloudTime))
                .Insert(0, _title.ScaleTo(1.6f, CloudTime).From().Ease(Ease.OutBack)).Insert(0, _mountain.ScaleTo(1.75f, 2 * CloudTime).From().Ease(Ease.InOutSine))
                .Insert(CloudTime, _infoArea.OffsetTo(_infoIntroOffset, InfoTime).Relative().From().Ease(AnimationEase.EaseOutElasticSoft))
                .Insert(CloudTime, _dieArea.OffsetTo(-_infoIntroOffset, InfoTime).Relative().From().Ease(AnimationEase.EaseOutElasticSoft)).Insert(1.35f, _die.Jiggle());
        if (IsClosed)
            return;
        await IPlaceReached.Tell(Constants.RollCallLocations.Vantorels);
        if (!IsClosed)
            toState<StateReady>();
    }

    /// <summary>Whoever is at the foot for the first time is shown how to throw, and hears the rest on the way.</summary>
    protected override async void Teach()
    {
        // Off the foot the player has thrown before, so only the rest of the lesson is left. At
        // the foot, a throw made in the lesson has to be started here.
        if (_lastPosition > 0)
            await _lesson.End();
        else if (await _lesson.LetThrow())
            tryPlay();
    }

    Sequence PartClouds(float seconds)
    {
        Sequence parting = new Sequence().Owner(this);
        // Cloud and goal share an index, so `_cloudsAway` needs an entry for each cloud.
        for (int i = 0; i < _clouds.Count; i++)
            parting = parting.Insert(0, _clouds[i].OffsetTo(_cloudsAway[i], seconds).Ease(Ease.InSine));
        return parting;
    }

    Sequence GatherClouds()
    {
        Sequence gathering = new Sequence().Owner(this).AppendSound(_cloudSfx);
        // Offset zero is where a cloud covers the mountain; `PartClouds` leads away from there.
        foreach (SceneObject cloud in _clouds)
            gathering = gathering.Insert(0, cloud.OffsetTo(default, CloudTime).Ease(Ease.OutSine));
        return gathering;
    }

    async Task Climb(int roll, int target, bool isBust)
    {
        int from = _lastPosition, positions = _positions.Count;
        // On 20 positions the slow hops begin at 14, and the die keeps quiet if start and throw
        // add up to 15 or more: from 12, a 3 is quiet but not windy. A checkpoint is passed only
        // when the climb goes beyond it, not when it ends on it.
        bool isWindy = from >= positions - WindZone, isQuiet = from + roll >= positions - QuietZone, passes = from < _round.checkpoint && _round.checkpoint < target;
        _ = _infoArea.OffsetTo(_infoPlace + _infoIntroOffset, InfoTime).Ease(AnimationEase.EaseOutElasticSoft);
        await _die.Roll(roll, keepsQuiet: isQuiet);
        if (IsClosed)
            return;
        float stepTime = isWindy ? WindStepTime : StepTime;
        // From 3 to 6 this gives the places 4, 5 and 6. The target must not be below the start, as
        // `Range` throws on a negative count.
        List<SceneObject> places = [.. Enumerable.Range(from + 1, target - from).Select(Place)];
        // The climber brakes only where it comes to rest, so neither before a fall nor at the
        // summit.
        await _climber.Climb(places, stepTime, stops: !isBust && target < positions, step =>
        {
            int position = from + step + 1;
            // Scrolls for as long as the hop lasts, so climber and mountain arrive together. On 20
            // positions it starts with the hop to 7 and ends with the one to 14.
            _ = ScrollTo(ScrollAt(position, positions), stepTime);
            if (passes && position == _round.checkpoint)
                PassCheckpoint();
        });
        // Set after the hops, and the window may be closed by then.
        _lastPosition = target;
        // Makes up for the flash that `Roll` has held back, so that the die doesn't give away the
        // end of the climb.
        if (isQuiet)
            _die.Reveal();
    }

    void PassCheckpoint()
    {
        SoundPlayer.PlaySoundClip(_checkpointSfx);
        _ = new Sequence().Owner(this).Append(_checkpointText.ScaleTo(1, 1).Ease(Ease.OutElastic)).Append(_checkpoint.FadeTo(0, 0.5f));
    }

    Task CelebrateSummit(bool isRoundWon)
    {
        // The names must be those of objects in `ClimbFeast`, and their beginning, "jackpot", is
        // what sets off its confetti.
        Sequence feast = new Sequence().Owner(this).AppendSound(_jackpotSfx).Append(_feast.Play(isRoundWon ? "jackpot_round" : "jackpot_summit"))
            .Insert(0, Quake(MountainDrop, DropTime)).Insert(0, _infoArea.OffsetTo(_infoPlace, InfoTime).Ease(AnimationEase.EaseOutElasticSoft))
            .Insert(0.3f, () => ShowSummits(isRoundWon ? _round.summits : Mine.getInt("current_round_summit"), 0.5f)).Insert(InfoTime, _infoArea.ShakePosition(new(8), 1));
        // `done` sits at the end of the sequence, so the task ends when the whole feast has
        // played.
        return Await.Callback(done => feast.Append(done));
    }

    /// <summary>To where the server has put the player: further on, back at the checkpoint, or at the foot of the next round.</summary>
    async Task GoOn(bool isNewRound, bool hasFallen)
    {
        // Kept because `ReadData` replaces `_lastPosition`, and the two are compared below.
        int shown = _lastPosition;
        if (isNewRound)
        {
            await GatherClouds();
            if (IsClosed)
                return;
            // Read while the clouds are closed, so the change to the next mountain stays hidden.
            ReadData();
            await new Sequence().Owner(this).AppendInterval(0.3f).Append(PartClouds(CloudTime));
        }
        else
        {
            ReadData();
            // The climber comes back only if the server has it elsewhere than the screen does.
            // After a plain throw both agree, and nothing moves.
            if (shown != _lastPosition)
                await new Sequence().Owner(this).AppendSound(_mountainSfx).Append(ScrollTo(Scroll, ReturnTime)).Append(_climber.Return(Place(_lastPosition), ReturnTime / 2));
        }
        if (IsClosed)
            return;
        // `Climb` has pushed the info area aside and the die has landed enlarged; both go back
        // before the next throw.
        await new Sequence().Owner(this).Append(_infoArea.OffsetTo(_infoPlace, InfoTime / 2).Ease(Ease.OutCubic)).Insert(0, _die.Return());
    }
}
