namespace Ridar;

/// <summary>The streak has doubled the round's coins, and those of its chests where a setting says so: they are counted once more.</summary>
public sealed class AnimatedAfterBingoStreaks : AnimatedAfterBingo
{
    const float Scale = 0.8f, Squash = 0.2f, Height = 0.5f, Pop = 0.4f;

    /// <summary>Where it hops to; the counter of coins where nothing is said.</summary>
    [Field] SceneObject? _confirmerTarget, _confirmerParent;
    [Field] float _confirmAnimationTime = 0.8f, _confirmerXOffset = -80, _confirmerYOffset = 5, _delay = 0.5f;
    [Field] Sound _doubleCoinSFX;

    public override bool IsLine => false;

    public override bool IsDue(BingoGameInfo round) => round.doubleCoinPayoutClaimed && More(round) > 0;

    static int More(BingoGameInfo round) =>
        (int)Math.Round(round.bingoPayouts.Sum(static card => card.payout.target() - card.preDoublePayout.target()) + round.doubledItems.target());

    protected override async Task Show()
    {
        await Seen(ABAnimationZEMB.currencyHop(BingoStreaks.DoubleCoinTRow?.getRaw("sprite"), null, _confirmerTarget ?? _modalPostGame.tokenTweenTarget,
            _confirmerXOffset, _confirmerYOffset, _confirmerParent,
            _confirmAnimationTime, Scale, Squash, Squash, Height, popDuration: Pop).Owner(this).InsertSound(0, _doubleCoinSFX));
        await Await.Callback(done => _modalPostGame.addTokensEarned(More(_bingoGameInfo), done));
        await Seen(new Sequence().Owner(this).AppendInterval(_delay));
    }
}
