namespace Ridar;

/// <summary>The tags that a round has brought fly to the player's place in the league, and that climbs past others. Before, an advertisement can double them.</summary>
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

    public override string After => "AnimatedAfterBingoChests";

    static TournamentBalances? Balances => BingoGameInfo.playerBalancesBeforeGameEnd?.Of<TournamentBalances>();

    int _tournamentScoreChange => _tournamentInfo.me!.score - _tournamentScoreBeforeChange;

    public override bool IsDue(BingoGameInfo round) => Balances is { tournamentInfo: not null } balances && balances.tournamentScoreAfterChange > balances.tournamentScoreBeforeChange &&
        TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType) != null;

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
    public int calculateRankForScore(int score) => 1 + _tournamentInfo.leaders.Count(entry => !entry.isMe && entry.score > score);

    /// <summary>Who wants to go on doesn't want to watch.</summary>
    public override bool TakeHurry() => _adController.Refuse();

    protected override async Task Show()
    {
        _leaderboard.scrollToMe();
        AdPlacement? placement = AdPlayer.GetPlacement(Constants.AdPlacements.DoubleTagPostGame);
        bool watches = placement?.isAvailable() == true && await _adController.Ask(Helpers.settingFloat(OfferTime)); // shorter for who runs everything faster
        if (!Exists(this))
            return;
        Action unhurried = TweenSpeed.Set(1);
        try
        {
            if (watches)
                await Double(placement!);
            if (Exists(this))
                await Climb();
        }
        finally
        {
            unhurried();
        }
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
        await Seen(new Sequence().Owner(this).AppendSound(_rewardedAfterAdSfx).Append(_rewardTextTween.setValue(_tournamentScoreChange, ReadTime)).Join(_earnedItemsIcon.Object.PunchScale(new(0.3f), ReadTime)).AppendInterval(ReadTime));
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
        bool rises = calculateRankForScore(_tournamentInfo.me!.score) < calculateRankForScore(_tournamentScoreBeforeChange);
        _leaderboard.follow(_tournamentInfo);
        if (!rises)
        {
            await Seen(new Sequence().Owner(this).AppendInterval(ReadTime));
            return;
        }
        _leaderboard.scrollToMe(VuzavoviVellicorn.MoveTime);
        await Seen(new Sequence().Owner(this).AppendSound(_tallyUpSfx).AppendInterval(VuzavoviVellicorn.MoveTime).Append(mine.rankUpTextAnimation()));
    }
}
