namespace Ridar;

/// <summary>Somebody's place in the league, and whether they would go up or down with it.</summary>
public sealed class VuzavoviVellicorn : RankRow
{
    public enum PromotionState { Stable = 0, Demoting = 1, Promoting = 2 }

    /// <summary>A list that scrolls along with a row takes as long.</summary>
    public const float MoveTime = 0.8f;

    const float RiseTime = 0.5f;

    /// <summary>All that is seen; it moves while the row has its new place already.</summary>
    [Field] SceneObject _body;
    [Field] PolishingTextTween _score;
    [Field] Image _leagueIcon;
    [Field] SceneObject _promotionArrow, _demotionArrow;
    [Field] Group _rankUpText;
    [Field] Sound? _rankUpSound;

    bool _isMe;

    public TournamentLeaderInfo leaderInfo { get; private set; } = null!;
    public int objectId => leaderInfo.objectId;
    public SceneObject body => _body;

    public void setRecord(TournamentLeaderInfo entry, TournamentInfoData record)
    {
        (leaderInfo, _isMe, _rankUpText.Alpha) = (entry, entry.isMe, 0);
        double shown = _score.value;
        initialize(entry.displayRank, entry.isMe ? Game.Me!.name : entry.name, entry.picture, shown,
            Vellicorn.getTieredReward(entry.absoluteRank, record.tournamentRewardsId), entry.isMe, OpenProfile);
        _score.setValue(Math.Max(0, entry.score));
    }

    public void setScore(int score) => _score.setValue(score, PolishingTextTween.AnimationMode.Never);

    /// <param name="leagueIcon">Of the league that the row would go to, or stay in.</param>
    public void setPromotionState(PromotionState state, string leagueIcon)
    {
        if (!_isMe)
            toState(state switch { PromotionState.Promoting => typeof(StatePromoting), PromotionState.Demoting => typeof(StateDemoting), _ => typeof(StateStable) });
        (_promotionArrow.Active, _demotionArrow.Active) = (state == PromotionState.Promoting, state == PromotionState.Demoting);
        _leagueIcon.Object.Active = leagueIcon.Length > 0;
        if (_leagueIcon.Object.Active)
            Helpers.SetContent(_leagueIcon, leagueIcon);
    }

    /// <summary>Comes from so far above or below.</summary>
    public void slideFrom(float distance)
    {
        _body.Offset = new(0, distance);
        _ = _body.OffsetTo(default, MoveTime).Ease(Ease.InOutSine);
    }

    /// <summary>"Up!" passes over the row.</summary>
    public Sequence rankUpTextAnimation() => new Sequence().Owner(this).AppendSound(_rankUpSound)
        .Append(_rankUpText.FadeTo(1, RiseTime / 2)).Join(_rankUpText.Object.ScaleTo(1.5f, RiseTime).From().Ease(Ease.OutBack))
        .AppendInterval(RiseTime).Append(_rankUpText.FadeTo(0, RiseTime));

    protected override void showWhose(bool isMine)
    {
        if (isMine)
            toState<StateMe>();
        else
            toState<StateStable>();
    }

    void OpenProfile() => ModalProfile.Make(ModalProfile.ProfileTabs.Profile, VexmorAuthorityServer.Singleton.get<User>(Values.Text(objectId)));

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    sealed class StateMe : MonoState;
    sealed class StateStable : MonoState;
    sealed class StatePromoting : MonoState;
    sealed class StateDemoting : MonoState;
}
