namespace Ridar;

/// <summary>
/// The daubs of the round are counted and become experience, which doublers double. Then it flies to the player's level and fills its
/// bar. The levels themselves are paid in the lobby.
/// </summary>
public sealed partial class AnimatedAfterBingoGameStats : AnimatedAfterBingo
{
    const float CountTime = 0.6f, PopTime = 0.25f, DoublerRest = 0.35f;

    [Field] PolishingTextTween _totalDaubs, _totalXp;
    [Field] Group _totalXpCanvas;

    /// <summary>For the player's bonus in the round, and for one that lasts for a while.</summary>
    [Field] Image _doublerXpIcon, _doublerBoostIcon;
    [Field] Sound? _countSfx, _daubToXPSfx, _doublerHitSfx;

    /// <summary>The experience without doublers, with the first and with both.</summary>
    int _xpWithRoomBoost, _xpWithDoubleXP, _xpWithBooster;

    public override bool IsDue(BingoGameInfo round) => round.daubsEarned > 0;

    protected override void OnCreate()
    {
        _doublerXpIcon.Object.Scale = _doublerBoostIcon.Object.Scale = default;
        _totalXpCanvas.Alpha = 0;
    }

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        InitializeLevels();
        _xpWithRoomBoost = (int)Math.Round(bingoGameInfo.getPayoutXpPerDaub().targetHuman());
        _xpWithDoubleXP = _xpWithRoomBoost * (bingoGameInfo.doubleXPClaimed ? 2 : 1);
        _xpWithBooster = _xpWithDoubleXP * (Values.IntOrZero(bingoGameInfo.bingoGameEndResult?.parsed?.GetValueOrDefault("xp_doubler")) == 1 ? 2 : 1);
        _totalXp.setValue(_xpWithRoomBoost, PolishingTextTween.AnimationMode.Never);
    }

    protected override async Task Show()
    {
        await Seen(new Sequence().Owner(this).AppendSound(_countSfx).Append(_totalDaubs.setValue(_bingoGameInfo.daubsEarned, CountTime))
            .AppendSound(_daubToXPSfx).Append(_totalXpCanvas.FadeTo(1, PopTime)).Join(_totalXpCanvas.Object.ScaleTo(0.5f, PopTime).From().Ease(Ease.OutBack)));
        if (_xpWithDoubleXP != _xpWithRoomBoost)
            await Double(_doublerXpIcon.Object, _xpWithDoubleXP);
        if (_xpWithBooster != _xpWithDoubleXP)
            await Double(_doublerBoostIcon.Object, _xpWithBooster);
        FillLevels();
    }

    Task Double(SceneObject doubler, int xp) => Seen(new Sequence().Owner(this).AppendSound(_doublerHitSfx).Append(doubler.ScaleTo(1, PopTime).Ease(Ease.OutBack))
        .Append(() => _totalXp.setValue(xp)).Append(_totalXpCanvas.Object.PunchScale(new(0.2f), PopTime)).AppendInterval(DoublerRest));
}
