namespace Ridar;

/// <summary>
/// The tags of a round have brought the player past others in the league: they fly to the player's place, and that climbs. Meanwhile an
/// advertisement can double them.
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

    int _tournamentScoreChange => _tournamentInfo.me!.score - _tournamentScoreBeforeChange;

    /// <summary>A place was won. Other tags are counted by the league's icon.</summary>
    public override bool IsDue(BingoGameInfo round) => Balances is { tournamentInfo: { } info } balances &&
        TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType) != null &&
        TournamentInfoData.Make(info) is { me: not null } now && Rank(now, balances.tournamentScoreAfterChange) < Rank(now, balances.tournamentScoreBeforeChange);

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _tournamentInfo = TournamentInfoData.Make(Balances!.tournamentInfo!);
        _tournamentScoreBeforeChange = Balances.tournamentScoreBeforeChange;
        var before = TournamentInfoData.Make(Balances.tournamentInfo!);
        before.updateLeaderScore(before.me!.objectId, _tournamentScoreBeforeChange);
        _leaderboard.initialize(before);
        _leaderboard.mine!.setScore(_tournamentScoreBeforeChange);
        _rewardTextTween.setValue(_tournamentScoreChange, PolishingTextTween.AnimationMode.Never);
        _timeLeft.countTo(TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType)!.endTime);
        _adController.Object.Active = false;
    }

    /// <summary>One more than others who have more.</summary>
    public int calculateRankForScore(int score) => Rank(_tournamentInfo, score);

    static int Rank(TournamentInfoData tournament, int score) => 1 + tournament.leaders.Count(entry => !entry.isMe && entry.score > score);

    protected override Task Show()
    {
        _leaderboard.scrollToMe();
        Offer();
        return Climb();
    }

    /// <summary>Nobody waits for the answer.</summary>
    async void Offer()
    {
        if (AdPlayer.GetPlacement(Constants.AdPlacements.DoubleTagPostGame) is { } placement && placement.isAvailable() &&
            await _adController.Ask(Helpers.settingFloat(OfferTime)) && Exists(this))
            _modalPostGame.GoOn(this, () => Double(placement));
    }

    async Task Double(AdPlacement placement)
    {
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
        _tournamentInfo.updateLeaderScore(_tournamentInfo.me!.objectId, _tournamentScoreBeforeChange + reply.parsed!.GetValueForKey("totalEarnedTags", 0));
        _tagBurstPfx?.Restart();
        await Seen(new Sequence().Owner(this).AppendSound(_rewardedAfterAdSfx)
            .Append(_rewardTextTween.setValue(_tournamentScoreChange, ReadTime)).Join(_earnedItemsIcon.Object.PunchScale(new(0.3f), ReadTime))
            .AppendInterval(ReadTime));
        await Climb();
    }

    async Task Climb()
    {
        VuzavoviVellicorn mine = _leaderboard.mine!;
        await Await.Callback(done =>
        {
            Action landed = Release.Once(done);
            animateCurrencies(_earnedItemsIcon, _earnedItemsIcon.Object, mine.body, _tournamentScoreChange, OnFirstAction: landed).Append(landed);
        });
        if (!Exists(this))
            return;
        _leaderboard.follow(_tournamentInfo);
        _leaderboard.scrollToMe(VuzavoviVellicorn.MoveTime);
        await Seen(new Sequence().Owner(this).AppendSound(_tallyUpSfx).AppendInterval(VuzavoviVellicorn.MoveTime).Append(mine.rankUpTextAnimation()));
    }
}
