namespace Ridar;

/// <summary>A strip beside the lucky shot: what a bingo would bring forward.</summary>
public sealed class LuckyShotProgress : LuckyShotPart
{
    [Field] List<AbstractVuzavoviLuckyShotPostgameProgress> _progressVuzavovis;
    [Field] SceneObject _progressHolder;
    [Field] float _progressHolderAnimOffset = 900, _progressHolderAnimDurationOpen = 0.25f, _progressHolderAnimDurationClose = 0.3f, _progressVuzavoviDelay = 0.05f;

    public IReadOnlyList<AbstractVuzavoviLuckyShotPostgameProgress> items => _progressVuzavovis;

    public void initialize()
    {
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in _progressVuzavovis)
            item.initialize();
        _progressHolder.Active = _progressVuzavovis.Exists(static item => item.isShown);
        _progressHolder.Offset = new(0, _progressHolderAnimOffset);
    }

    /// <summary>What ends beside the shots stays as it was.</summary>
    IEnumerable<AbstractVuzavoviLuckyShotPostgameProgress> AvailableProgress => _progressVuzavovis.Where(static item => item.isShown && item.isAvailable());

    public Sequence playOpen()
    {
        Sequence opening = new Sequence().Owner(this).Append(_progressHolder.OffsetYTo(0, _progressHolderAnimDurationOpen).Ease(Ease.OutCubic));
        float delay = 0;
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
        {
            opening.Insert(delay, item.playIntroAnimation());
            delay += _progressVuzavoviDelay;
        }
        return opening.Append(() =>
        {
            foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
                item.playProgressInitial();
        });
    }

    public void playAfter()
    {
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
            item.playProgressAfter();
    }

    public Sequence playSkip()
    {
        Sequence all = new Sequence().Owner(this);
        foreach (AbstractVuzavoviLuckyShotPostgameProgress item in AvailableProgress)
            all.Join(item.playProgressSkip());
        return all;
    }

    public Sequence playClose() => new Sequence().Owner(this).Append(_progressHolder.OffsetYTo(_progressHolderAnimOffset, _progressHolderAnimDurationClose).Ease(Ease.InCubic));
}
