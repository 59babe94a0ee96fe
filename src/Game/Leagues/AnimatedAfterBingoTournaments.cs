/*
 * Plays the league's part after a bingo round, from the balances that the round left behind. IsDue
 * tells whether the score has grown, init draws the board with the old score, and Show offers the
 * doubling and then lets Climb move the board to the new standings. _tournamentInfo holds the new
 * standings and _tournamentScoreBeforeChange the old score, so Double only has to raise the score
 * in the first. init relies on what IsDue has checked and must run before Show.
 */
namespace Ridar;

/// <summary>
/// The tags of a round fly to the player's place in the league, and that climbs past whom they have overtaken. Before that an advertisement
/// can double them.
/// </summary>
public sealed class AnimatedAfterBingoTournaments : AnimatedAfterBingo
{
    const int OfferTime = 301;
    const float ReadTime = 0.5f;

    [Field] TournamentLeaderboardDisplay _leaderboard;
    [Field] Countdown _timeLeft;
    [Field] Image _earnedItemsIcon;
    [Field] PolishingTextTween _rewardTextTween;
    [Field] AnimatedAfterBingoTournamentsAdController _adController;
    [Field] Particles? _tagBurstPfx;
    [Field] Sound? _tallyUpSfx, _rewardedAfterAdSfx;

    TournamentInfoData _tournamentInfo = null!;
    int _tournamentScoreBeforeChange;

    static TournamentBalances? Balances => BingoGameInfo.playerBalancesBeforeGameEnd?.Of<TournamentBalances>();

    /// <summary>
    /// Worked out anew at each use, so it follows a doubling: from 120 to 150 it is 30, and once
    /// Double has set the score to 180 it is 60.
    /// </summary>
    int _tournamentScoreChange => _tournamentInfo.me!.score - _tournamentScoreBeforeChange;

    public override bool Asks => true;

    /// <summary>
    /// init uses the balances, the running tournament and the player's entry without checking them
    /// again, so a condition dropped here would make it fail on null.
    /// </summary>
    public override bool IsDue(BingoGameInfo round) => Balances is { tournamentInfo: { } info } balances &&
        balances.tournamentScoreAfterChange > balances.tournamentScoreBeforeChange &&
        TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType) != null && TournamentInfoData.Make(info).me != null;

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _tournamentInfo = TournamentInfoData.Make(Balances!.tournamentInfo!);
        _tournamentScoreBeforeChange = Balances.tournamentScoreBeforeChange;
        // A second record from the same data gets the old score, for the board to start from;
        // _tournamentInfo keeps the new one.
        var before = TournamentInfoData.Make(Balances.tournamentInfo!);
        before.updateLeaderScore(before.me!.objectId, _tournamentScoreBeforeChange);
        _leaderboard.initialize(before);
        _leaderboard.mine!.setScore(_tournamentScoreBeforeChange);
        _rewardTextTween.setValue(_tournamentScoreChange, PolishingTextTween.AnimationMode.Never);
        _timeLeft.countTo(TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType)!.endTime);
        _adController.Object.Active = false;
    }

    /// <summary>One more than others who have more.</summary>
    public int calculateRankForScore(int score) => 1 + _tournamentInfo.leaders.Count(entry => !entry.isMe && entry.score > score);

    /// <summary>Nobody is hurried through the offer, also not who likes results fast.</summary>
    protected override async Task Show()
    {
        _leaderboard.scrollToMe();
        using Held pace = Held.By(this, TweenSpeed.Set(1));
        _modalPostGame.setFastForwardButtonVisibile(false);
        // Read from left to right: the offer appears only when an advertisement can be played, and
        // Double runs only when the player accepts. In all other cases the climb follows at once.
        if (AdPlayer.GetPlacement(Constants.AdPlacements.DoubleTagPostGame) is { } placement && placement.isAvailable() && await _adController.Ask(Helpers.settingFloat(OfferTime)))
            await Double(placement);
        if (!Exists(this))
            return;
        await Climb();
        _modalPostGame.setFastForwardButtonVisibile(true);
    }

    public override bool IsAsking => _adController.Object.Active;

    async Task Double(AdPlacement placement)
    {
        // Two callbacks can end this wait. Any result but Watched ends it with false, while a
        // watched advertisement still waits for the server's reply. TrySetResult lets a later call
        // pass without an exception.
        var watched = new TaskCompletionSource<bool>();
        placement.play(result =>
        {
            if (result != AdPlayer.ViewResult.Watched)
                watched.TrySetResult(false);
        }, reply => watched.TrySetResult(reply.wasSuccessful));
        if (!await watched.Task)
            return;
        ServerRequest reply = await new Server.BingoDoubleEarnedTags();
        if (!reply.wasSuccessful || !Exists(this))
            return;
        // The server tells the total for the round, so it is added to the score before the round
        // and not to the present one: 120 and a total of 60 make 180.
        _tournamentInfo.updateLeaderScore(_tournamentInfo.me!.objectId, _tournamentScoreBeforeChange + reply.parsed!.GetValueForKey("totalEarnedTags", 0));
        // The stored balances are brought up to date too, for whoever reads them after this.
        Balances!.tournamentScoreAfterChange = _tournamentInfo.me.score;
        _tagBurstPfx?.Restart();
        await Seen(new Sequence().Owner(this).AppendSound(_rewardedAfterAdSfx)
            .Append(_rewardTextTween.setValue(_tournamentScoreChange, ReadTime)).Join(_earnedItemsIcon.Object.PunchScale(new(0.3f), ReadTime))
            .AppendInterval(ReadTime));
    }

    async Task Climb()
    {
        VuzavoviVellicorn mine = _leaderboard.mine!;
        // The same action is given for the first arrival and for the end of the flight; whichever
        // comes first ends the wait, so the board starts moving while tags may still be flying.
        await Await.Callback(done =>
        {
            Action landed = Release.Once(done);
            animateCurrencies(_earnedItemsIcon, _earnedItemsIcon.Object, mine.body, _tournamentScoreChange, OnFirstAction: landed).Append(landed);
        });
        if (!Exists(this))
            return;
        _leaderboard.follow(_tournamentInfo);
        Sequence counting = new Sequence().Owner(this).AppendSound(_tallyUpSfx).AppendInterval(VuzavoviVellicorn.MoveTime);
        // A smaller number is a better rank. Both scores are held against the same opponents, so
        // the text plays only when somebody was overtaken, not for every gain.
        if (calculateRankForScore(_tournamentInfo.me!.score) < calculateRankForScore(_tournamentScoreBeforeChange))
        {
            _leaderboard.scrollToMe(VuzavoviVellicorn.MoveTime);
            _ = counting.Append(mine.rankUpTextAnimation());
        }
        await Seen(counting);
    }
}
