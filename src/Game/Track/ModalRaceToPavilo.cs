using System.Numerics;

namespace Ridar;

/// <summary>
/// The level road: prizes, and a daisy for each level between them. When it opens, the player hops on to where their level has led, and
/// takes every prize on the way.
/// </summary>
public sealed partial class ModalRaceToPavilo : MonoModalAnimated
{
    const float CheerHeight = 25, CheerTime = 0.6f, CheerPause = 2, CheerDelay = 0.3f;

    [Field] Template _firstPrizePrefab, _prizePrefab, _finalPrizePrefab, _daisyPrefab;
    [Field] SceneObject _closeButton, _crowdBack, _crowdFront;
    [Field] ScrollView _scrollRect;
    [Field] PolishingScrollParallaxTray _distance;

    /// <summary>The hill that the road leads over: its top, how far from there it is how low, and how round it is.</summary>
    [Field] float _maxHeight, _minHeight, _maxDistanceFromCenter, _radius;
    [Field] float _minScale = 0.7f;

    readonly List<VuzavoviRaceToPavilo> _allVuzavovis = [];

    static ModalRaceToPavilo() => Statics.OnReset(static () => LastClaimedLevel = 0);

    /// <summary>The level that the player stands on; 0 before their first visit.</summary>
    public static int LastClaimedLevel { get; private set; }

    /// <summary>The player has never been here.</summary>
    public static bool IsNew => Walked == 0;

    /// <summary>A prize waits there. The first visit explains the road, which is a lesson like others.</summary>
    public static bool IsDue => LevelRoad.PrizesDue > 0 && !(IsNew && ZEMBTutorials.HasTaught);

    static int Walked => Math.Max(LastClaimedLevel, Game.Me!.personal.getInt("last_pavilo_claimed")) is > 0 and var level ? level
        : LevelRoad.Prizes.Where(static prize => prize.claimed).Select(LevelRoad.LevelOf).DefaultIfEmpty().Max();

    public static Task Make(Action<ModalRaceToPavilo>? initialization = null, string prefabKey = "modal_race_to_pavilo") => Make<ModalRaceToPavilo>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        interactabilityPause(0);
        _closeButton.Active = false;
        LastClaimedLevel = Walked;
        _isFirstVisit = IsNew;
        Remember(1);
        LayRoad();
        Cheer(_crowdBack, CheerDelay);
        Cheer(_crowdFront, 0);
    }

    /// <summary>Now everything stands still, and nothing behind it is seen any more.</summary>
    protected override void afterIntroAnimation()
    {
        base.afterIntroAnimation();
        EnterFullscreen();
        Begin();
    }

    protected override void OnDestroy()
    {
        Layout.Settled -= Bend;
        base.OnDestroy();
    }

    void LayRoad()
    {
        int level = 1;
        foreach (ExchangeNode prize in LevelRoad.Prizes)
        {
            for (; level < LevelRoad.LevelOf(prize); level++)
                Add<VuzavoviRaceToPaviloDaisy>(_daisyPrefab).initialize(level);
            Add<VuzavoviRaceToPavilo>(prize.siblingNext == null ? _finalPrizePrefab : prize.siblingPrevious == null ? _firstPrizePrefab : _prizePrefab).setExchangeNode(prize);
            level++;
        }
        _here = _allVuzavovis.FindLast(static item => item.targetLevel <= LastClaimedLevel) ?? _allVuzavovis[0];
        _avatarStartPosition = Avatar.Position;
        Stand();
        ShowNow(_isFirstVisit ? _allVuzavovis[^1] : _here);
        _distance.init();
        _scrollRect.Scrolled += Bend;
        Layout.Settled += Bend;
    }

    T Add<T>(Template template) where T : VuzavoviRaceToPavilo
    {
        T item = template.Create(_scrollRect.Content).Get<T>()!;
        _allVuzavovis.Add(item);
        return item;
    }

    void ShowNow(VuzavoviRaceToPavilo item) => _scrollRect.ScrollTo(item.Object, seconds: 0);

    /// <summary>To the sides all stands lower, smaller and leans outwards.</summary>
    void Bend()
    {
        foreach (VuzavoviRaceToPavilo item in _allVuzavovis)
        {
            SceneObject o = item.Object;
            float away = _scrollRect.Content.Position.X + o.Position.X, height = MathF.Cos(MathF.Min(1, MathF.Abs(away) / _maxDistanceFromCenter) * MathF.PI / 2);
            o.Position = o.Position with { Y = float.Lerp(_minHeight, _maxHeight, height) };
            o.Scale = new(float.Lerp(_minScale, 1, height));
            o.Angle = -float.RadiansToDegrees(MathF.Atan2(away, o.Position.Y - _maxHeight + _radius));
        }
    }

    void Cheer(SceneObject crowd, float delay) =>
        new Sequence().Owner(this).Append(crowd.JumpTo(crowd.Position, CheerHeight, CheerTime, 2).Ease(Ease.OutCubic)).AppendInterval(CheerPause).Loops(-1).Delay(delay);

    /// <summary>Another player stands elsewhere.</summary>
    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => LastClaimedLevel = 0;
    }
}
