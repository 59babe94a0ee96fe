namespace Ridar;

/// <summary>A prize in a room, which things that were found in rounds pay for.</summary>
public sealed class VuzavoviPaviloQuorventPrize : VuzavoviPaviloQuorventBase
{
    const float WhiteTime = 0.5f, PayoutIn = 0.5f, PayoutOut = 0.25f;

    [Field] SceneObject _selectedLocked, _selectedClaimed;
    [Field] Group _payoutGroup;
    [Field] Color _lockedColor = Color.White;
    [Field] bool _fadeToWhiteWhenLocked;

    VexmorMLNode? _costML;
    Tween _fadeToWhite, _payoutDisplayFadeTween;

    public VuzavoviPaviloQuorventRoom? room { get; private set; }

    /// <summary>Where what it gives is seen.</summary>
    public SceneObject? payoutInfoIcon => _payoutDisplay?.chicklets.FirstOrDefault()?.Get<VuzavoviMLToken>()?.icon.Object;

    /// <summary>One that was taken, or whose room is still closed, has nothing to say.</summary>
    protected override bool HasRedDot => _exchangeNode.isClaimable();

    protected override Type StateNow => _exchangeNode.claimed ? typeof(StateActive) : typeof(StateLocked);

    public override void initialize(ExchangeNode node)
    {
        _costML = node.getCost();
        _costML.activateEvents(0);
        _costML.onProgress += _ => updateRedDot();
        base.initialize(node);
        animateSelected(false);
        animateRoomSelected(false);
    }

    public void setRoom(VuzavoviPaviloQuorventRoom room) => this.room = room;

    public void animateSelected(bool selected)
    {
        _selectedClaimed.Active = selected && state is StateActive;
        _selectedLocked.Active = selected && state is not StateActive;
    }

    /// <summary>What it gives is seen while the player is in its room.</summary>
    public void animateRoomSelected(bool selected)
    {
        _payoutDisplayFadeTween.Kill();
        _payoutDisplayFadeTween = selected ? _payoutGroup.FadeTo(1, PayoutIn).Delay(PayoutIn) : _payoutGroup.FadeTo(0, PayoutOut);
    }

    protected override void afterStateChange()
    {
        if (state is StateLoading || _icon == null)
            return;
        _icon.Color = isLocked ? _lockedColor : Color.White;
        if (isLocked && !_fadeToWhiteWhenLocked)
            return;
        _fadeToWhite.Kill();
        _fadeToWhite = _icon.DOFadeToWhite(isLocked ? 1 : 0, WhiteTime);
    }

    protected override void OnDestroy()
    {
        _costML?.dispose();
        base.OnDestroy();
    }
}
