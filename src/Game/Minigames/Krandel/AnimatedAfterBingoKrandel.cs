namespace Ridar;

/// <summary>The round has led to the money tiles: their name comes up, and then the game.</summary>
public sealed class AnimatedAfterBingoKrandel : AnimatedAfterBingo
{
    [Field] Particles _daisyBurst;
    [Field] SceneObject _logoTransform;
    [Field] Group _godrays;
    [Field] Sound _krandelIntroSfx;

    public override string After => "AnimatedAfterBingoPlacement";

    public override bool IsLine => false;

    /// <summary>It is a game, and no result that could be passed over.</summary>
    public override bool CanSkip => false;

    public override bool IsDue(BingoGameInfo round) => krandelActive(round);

    public static bool krandelActive(BingoGameInfo round) =>
        MoneyTiles.RewardOf(RuleWorld.Instance, round.bingoRoomExchange.typeRow, round.bingosClaimed.Count) > 0 && ModalKrandel.isWaiting;

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _logoTransform.Scale = default;
        _godrays.Alpha = 0;
    }

    protected override async Task Show()
    {
        await Seen(new Sequence().Owner(this).AppendSound(_krandelIntroSfx).Append(_daisyBurst.Restart).Append(_logoTransform.ScaleTo(1, 0.7f).Ease(Ease.OutBack))
            .Append(_godrays.FadeTo(1, 0.5f)).Append(_logoTransform.PunchScale(new(0.1f), 1, 4)).Join(_godrays.FadeTo(0, 1))
            .Append(_logoTransform.ScaleTo(0, 0.1f).Ease(Ease.InBack)));
        await Interlude.Run<FinishTiles>();
    }
}
