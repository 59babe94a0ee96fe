using static Ridar.BingoAdditionalDaubs;

namespace Ridar;

/// <summary>One kind of ball: what it does and costs, the button that shoots it, and how it lies on the tee.</summary>
public sealed class LuckyShotPanel : Component
{
    const float HopHeight = 40, HopTime = 0.1f, FlashOn = 0.3f, FlashOff = 0.5f;

    [Field] GolfBalls _ball;

    /// <summary>What it does, as a key of "localizations_2".</summary>
    [Field] string _body;
    [Field] Text _maxDaubsText;
    [Field] MLDisplay _costDisplay;
    [Field] SceneObject _freeTextDisplay, _useText, _golfBallDisabledLock;
    [Field] public Button fireButton { get; set; }

    /// <summary>Empties with the time, and flashes when little is left.</summary>
    [Field] Image _buttonFill, _buttonTimeDownImage;
    [Field] Group _buttonTimeDownCanvasGroup;

    /// <summary>How many the player has of it.</summary>
    [Field] Group? _golfBallInventory;

    /// <summary>The ball as it lies on the grass: a picture, or a figure whose animations begin with its name.</summary>
    [Field] SceneObject _golfBall;
    [Field] string _animation = "";
    [Field] public Sound? switchSfx { get; set; }
    [Field] public Sound shotSfx { get; set; }

    Sequence _flashing;

    /// <summary>The player has one; there is always a plain one to buy.</summary>
    public bool isUsable => _ball == GolfBalls.Basic || Balance(_ball) > 0;

    public void initialize(TypeRow rules)
    {
        List<int> range = BingoCards.ShotRange(rules, _ball == GolfBalls.Magnet ? BingoCards.MagnetShot : BingoCards.BasicShot);
        _maxDaubsText.Value = new StringLocalized(_body, range is [_, var most] ? most : 0).value;
        _golfBall.Active = false;
        if (_ball != GolfBalls.Basic)
            _costDisplay.show(Helpers.CreatePayoutVXM("expirables", Expirable(_ball), "+=", 1), clearChildren: true);
    }

    public void ShowCost(VexmorMLNode? cost)
    {
        (_freeTextDisplay.Active, _useText.Active) = (cost == null, cost != null);
        _costDisplay.clear();
        if (cost != null)
            _costDisplay.show(cost, clearChildren: true);
        StopBeating();
    }

    void StopBeating()
    {
        Tweens.Kill(fireButton);
        fireButton.Object.Scale = new(1);
    }

    /// <summary>Without a ball there is nothing to shoot.</summary>
    public void Refresh(bool takesTaps)
    {
        _golfBallDisabledLock.Active = !isUsable;
        fireButton.Interactable = isUsable && takesTaps;
        fireButton.Object.GetOrAdd<Group>().Grey = fireButton.Interactable ? 0 : 1;
        if (takesTaps && _freeTextDisplay.Active)
            fireButton.Object.DOGrowAndShrink(1.1f).Id(fireButton);
        _buttonFill.Filled = 1;
        StopFlashing();
    }

    public void Disable()
    {
        fireButton.Interactable = false;
        _buttonFill.Filled = 0;
        StopFlashing();
        StopBeating();
        _golfBallInventory?.FadeTo(0, 0.5f);
    }

    /// <summary>Another shot is offered.</summary>
    public void Pop(float size, float seconds)
    {
        SceneObject button = fireButton.Object;
        new Sequence().Owner(this).Append(button.ScaleTo(size, seconds)).Append(button.ScaleTo(1, seconds));
    }

    public void ShowTime(float left) => _buttonFill.Filled = _buttonTimeDownImage.Filled = left;

    public void Flash() => _flashing = new Sequence().Owner(this)
        .Append(() => _buttonTimeDownCanvasGroup.Alpha = 1).AppendInterval(FlashOn)
        .Append(() => _buttonTimeDownCanvasGroup.Alpha = 0).AppendInterval(FlashOff).Loops(-1);

    public void StopFlashing()
    {
        _flashing.Kill();
        _buttonTimeDownCanvasGroup.Alpha = 0;
    }

    public void PutOnTee(bool silently)
    {
        _golfBall.Active = true;
        if (_golfBall.Get<RigPlayer>() is not { } figure)
        {
            if (!silently)
                new Sequence().Owner(this).Append(_golfBall.OffsetYTo(HopHeight, HopTime).Ease(Ease.OutQuad)).Append(_golfBall.OffsetYTo(0, HopTime).Ease(Ease.InQuad));
            return;
        }
        figure.Grey = isUsable ? 0 : 1;
        if (!isUsable)
        {
            figure.Play($"{_animation}_static");
            return;
        }
        if (!silently)
            figure.Play($"{_animation}_intro");
        figure.Queue($"{_animation}_idle", loop: true);
    }

    public void TakeFromTee() => _golfBall.Active = false;

    /// <summary>The club meets it.</summary>
    public void Hit()
    {
        if (_ball == GolfBalls.Magnet)
            _golfBall.Get<RigPlayer>()!.Play($"{_animation}_hit");
        else
            TakeFromTee();
    }
}
