namespace Ridar;

/// <summary>
/// One thing that a bingo brings forward, as it stands beside the lucky shot: before it, after each shot that won something, and when
/// the player goes on without. It knows itself whether this round counts for it.
/// </summary>
public abstract class AbstractVuzavoviLuckyShotPostgameProgress : MonoVuzavovi
{
    const int BonusColumns = 4, LineLength = 34;

    /// <summary>What is lost lights up in it.</summary>
    protected static readonly Color Loss = new(1, 0.25f, 0.25f);

    /// <summary>The part that slides in.</summary>
    [Field] SceneObject _displayContent;
    [Field] float _introDuration = 0.35f, _introMagnitude = 50;
    [Field] SceneObject? _tooltipAnchor;
    [Field] protected TooltipBase.Orientation _tooltipOrientation = TooltipBase.Orientation.East;

    protected BingoGameInfo? _bingoGameInfo;

    protected SceneObject DisplayContent => _displayContent;
    protected SceneObject TooltipAnchor => _tooltipAnchor ?? Object;

    /// <summary>The round counts for it.</summary>
    public abstract bool isAvailable();

    /// <summary>It did when the shots began.</summary>
    public bool isShown { get; private set; }

    /// <summary>How far it is, by its own measure.</summary>
    protected abstract float getGameProgress();

    public void initialize()
    {
        _bingoGameInfo = Context.Get<BingoGameInfo>();
        Object.Active = isShown = isAvailable();
        if (isShown)
            Begin();
    }

    protected abstract void Begin();

    public Sequence playIntroAnimation()
    {
        _displayContent.Offset = _displayContent.Offset with { Y = _introMagnitude };
        return new Sequence().Owner(this).Append(_displayContent.OffsetYTo(0, _introDuration).Ease(Ease.OutBack));
    }

    /// <summary>Says what it is about.</summary>
    public abstract void tapTooltip();

    public abstract Sequence playProgressInitial();

    public abstract Sequence playProgressAfter();

    public virtual Sequence playProgressSkip() => new();

    /// <summary>Its row in the table "lost_opportunity_priority"; 0 for what a round without a bingo doesn't harm.</summary>
    public virtual int lostOpportunity => 0;

    /// <summary>Such a round would take something away now.</summary>
    public virtual bool isAtStake => isShown;

    /// <summary>Says so, in a bubble from Ridar's mouth.</summary>
    public virtual TooltipBase? Warn(SceneObject mouth) => null;

    protected static TooltipBase? Say(string key, SceneObject mouth, string prefab) =>
        TooltipFactory.CreateTooltipText(new StringLocalized(key).value, mouth, TooltipBase.Orientation.EastNorth, LineLength, prefab, stayOnScreen: true);

    protected static TooltipTitleML? Say(string key, VexmorML lost, SceneObject mouth, string prefab) =>
        TooltipFactory.CreateTooltipTitleML(new StringLocalized(key).value, lost, mouth,
        TooltipBase.Orientation.EastNorth, LineLength, BonusColumns, prefabKey: prefab, stayOnScreen: true);

    /// <summary>It trembles to both sides and comes to rest.</summary>
    protected static Sequence Tremble(SceneObject o, float strength, float seconds) => new Sequence()
        .Append(o.OffsetXTo(-strength, seconds).Relative()).Append(o.OffsetXTo(2 * strength, seconds).Relative()).Append(o.OffsetXTo(-strength, seconds).Relative());
}
