namespace Ridar;

/// <summary>The streak has doubled the round's coins: they are counted once more.</summary>
public sealed class AnimatedAfterBingoStreaks : AnimatedAfterBingo
{
    const float Scale = 0.8f, Squash = 0.2f, Height = 0.5f, Pop = 0.4f;

    /// <summary>Where it hops to; the counter of coins where nothing is said.</summary>
    [Field] SceneObject? _confirmerTarget, _confirmerParent;
    [Field] float _confirmAnimationTime = 0.8f, _confirmerXOffset = -80, _confirmerYOffset = 5, _delay = 0.5f;
    [Field] Sound _doubleCoinSFX;

    public override bool IsLine => false;

    public override bool IsDue(BingoGameInfo round) => round.doubleCoinPayoutClaimed && round.bingoPayouts.Count > 0;

    protected override async Task Show()
    {
        await Seen(ABAnimationZEMB.currencyHop(BingoStreaks.DoubleCoinTRow?.getRaw("sprite"), null, _confirmerTarget ?? _modalPostGame.tokenTweenTarget,
            _confirmerXOffset, _confirmerYOffset, _confirmerParent,
            _confirmAnimationTime, Scale, Squash, Squash, Height, popDuration: Pop).Owner(this).InsertSound(0, _doubleCoinSFX));
        int more = _bingoGameInfo.bingoPayouts.Sum(static card => (int)Math.Round(card.payout.target() - card.preDoublePayout.target()));
        await Await.Callback(done => _modalPostGame.addTokensEarned(more, done));
        await Seen(new Sequence().Owner(this).AppendInterval(_delay));
    }
}
