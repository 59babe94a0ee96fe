using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>A power-up that lies in its slot, and waits to be tapped.</summary>
public sealed class AnimatedPowerup : Component
{
    const float Entrance = 0.15f, Light = 0.5f, Exit = 0.25f, Breath = 0.75f;

    [Field] Image _icon;
    [Field] Text _name;

    /// <summary>What it costs a player who owns none.</summary>
    [Field] SceneObject _powerupBuyInGameArea;
    [Field] MLDisplay _powerupBuyInGameCost;

    BingoPowerups _round = null!;
    VexmorRow _owned = null!;
    Action? _resume;
    Sequence _idleSequence;

    public Powerup powerup { get; private set; } = null!;

    bool IsTooExpensive => powerup.useBuyCost && !powerup.buyInGameCost.canAfford();

    public void setup(Powerup made, SceneObject parent)
    {
        Object.SetParent(parent);
        Object.Scale = default;
        powerup = made;
        _round = Context.Get<BingoPowerups>()!;
        _name.Value = new StringLocalized(made.name).value;
        Helpers.SetContent(_icon, DiamondPicture(made) ?? made.picture);
        _powerupBuyInGameCost.show(made.buyInGameCost, clearChildren: true);
        _owned = Game.Me!.getRowSet("power_ups").getOrCreate(made.id);
        _owned.OnFrameAfterChange += ShowCost;
        ShowCost(_owned);
        Get<Button>()!.Clicked += tapPowerup;
    }

    /// <summary>Another slot may use up the last one.</summary>
    void ShowCost(VexmorRow row) => _powerupBuyInGameArea.Active = powerup.useBuyCost;

    /// <summary>Free daubs look like what they leave on the cards.</summary>
    object? DiamondPicture(Powerup made)
    {
        string? column = made is not PowerupFreeDaubs || !DiamondDaubs.AreOn(_round.Info.rules) ? null
            : made.id switch { 2 => "triple_daub_sprite", 3 => "double_daub_sprite", 4 => "single_daub_sprite", _ => null };
        return column != null && TypeSelect.Select("progress_streaks", 1) is { } looks && looks.hasColumn(column) ? looks.getRaw(column) : null;
    }

    public Sequence animateIn() => new Sequence().Owner(this).Append(Object.ScaleTo(1, Entrance)).Join(_icon.DOFlashWhite(Light)).Append(() =>
        _idleSequence = new Sequence().Owner(this).Append(_icon.Object.ScaleTo(0.85f, Breath)).Append(_icon.Object.ScaleTo(1, Breath)).Loops(-1));

    /// <summary>Uses it, as long as the round goes on. Who can't pay for it gets help first, and the round waits for them.</summary>
    public void tapPowerup()
    {
        if (_resume != null || !_round._powerupsAvailable)
            return;
        if (!IsTooExpensive)
        {
            powerup.requestUse();
            return;
        }
        _resume = _round.HoldRound(_round.Info.ballCallInterval); // they may have to daub the last ball
        IHelpsToPay.For(powerup.buyInGameCost, handleResolved, handleResolved);
    }

    void handleResolved()
    {
        Action resume = _resume!;
        _resume = null;
        if (Exists(this) && !IsTooExpensive)
            tapPowerup();
        else if (Exists(this) && Game.Me!.getRowSet("power_ups").Any(static row => row.getInt("amount") > 0))
            powerup.slot?.tryRefreshPowerup(); // one that they have may come instead
        resume();
    }

    public Sequence animatedUsed()
    {
        _idleSequence.Kill();
        Get<Button>()!.Interactable = false;
        return new Sequence().Owner(this).Append(_icon.DOFadeToWhite(1, Exit)).Join(_icon.Object.ScaleTo(1.1f, Exit)).Join(_name.FadeTo(0, Exit))
            .Append(_icon.Object.ScaleTo(0, Exit)).Append(Object.Destroy);
    }

    protected override void OnDestroy()
    {
        _owned?.OnFrameAfterChange -= ShowCost;
        Tweens.Kill(this);
    }
}
