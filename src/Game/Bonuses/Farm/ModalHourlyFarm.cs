/*
 * Builds the farm window and keeps it current while it is open. make fills in the amounts, hands
 * the claim area its payout, ad credits and placement, and then starts the intro. After that,
 * changes come from two sides: a change in the milestone rows refreshes the pass area, and the
 * claim area raises onAdWatchClaimed when the harvest is to be taken. The handler then opens the
 * claim window, waits for it and lets the claim area choose its state anew. OnDestroy undoes the
 * subscriptions to both and kills the intro.
 */
namespace Ridar;

/// <summary>
/// The hourly farm: what its next harvest is made of, and the purse that the harvest goes to when it is ripe. Taking it is up to
/// <see cref="ModalFarmClaim"/>.
/// </summary>
public sealed class ModalHourlyFarm : MonoModalAnimated
{
    const int AdPlacementId = 8;

    [Field] Text _baseAmount, _leagueBonus, _passBonus, _leagueName;
    [Field] Image _leagueIcon;

    /// <summary>The graph of the leagues, the lowest first.</summary>
    [Field] List<SharedLeagueInfoBar> _leagueBars;
    [Field] ModalHourlyFarmBingoPassStateMachine _passArea;
    [Field] ModalHourlyFarmClaimAreaBag _claimArea;
    [Field] StringLocalized _leagueLabel = new("{0} LEAGUE");
    [Field] Sound _baseSound, _leagueSound, _passSound, _passLockedSound;
    [Field] float _bonusValueScaleMagnitude = 0.75f, _bonusValueAnimationDuration = 0.5f, _bonusValueAnimationDelay = 0.5f;
    [Field] int _bonusValueShakeMagnitude = 25;
    [Field] Color _bingoPassLockedTextColor = new(1, 0, 0);

    VexmorRowSet _passes = null!;
    Sequence _introAnimation;

    public static Task Make(Action<ModalHourlyFarm>? initialization = null, string prefabKey = "modal_hourly_farm") => Make<ModalHourlyFarm>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // Closing early must end the tutorial too, since afterIntroAnimation may not have run by
        // then.
        onClose += EndLesson;
        RuleWorld world = RuleWorld.Instance;
        _baseAmount.Value = Helpers.Number(Harvest.BaseOf(world));
        ShowLeague(Harvest.LeagueOf(world) as TypeRow);
        setLeagueGraphDisplay();

        _claimArea.onAdWatchClaimed += handleAdCallback;
        // Must come before updateVisualState, whose choice of state reads the payout, the credits
        // and the placement set here.
        _claimArea.initialize(PayoutsTimed.Get(Constants.PayoutsTimed.HourlyFarms), Game.Me!.getRowSet("ad_placements").getOrCreate(AdPlacementId),
            AdPlayer.GetPlacement(AdPlacementId));
        updateVisualState();

        _passes = Game.Me.getRowSet("payouts_milestones"); // a pass may begin while the farm is open
        _passes.OnFrameAfterChange += updatePassArea;
        updatePassArea();
        _introAnimation = playIntroAnimation();
    }

    public void updatePassArea() => _passArea.updateState();

    public void updateVisualState()
    {
        // The window may have been closed while handleAdCallback waited for the claim window; the
        // state is left alone then.
        if (!IsClosed)
            _claimArea.detectState();
    }

    public void setLeagueGraphDisplay() => SharedLeagueInfoBar.Show(_leagueBars);

    public void tapOpenLeagueBonusInfo() => ModalLeagueBonusInfo.Make();

    /// <summary>The purse opens, then each part of the harvest shows itself.</summary>
    public Sequence playIntroAnimation()
    {
        bool hasPass = Game.Me!.hasPass;
        // Read before the flash starts, because the locked variant fades back to this colour.
        Color color = _passBonus.Color;
        // With the default half seconds the base amount comes at 0.5, the league at 1.0 and the
        // pass at 1.5. Without a pass its text shakes from 1.5 to 2.0, reaches the locked colour
        // at 1.75 and is back in its own at 2.0.
        float start = 0.5f, wait = _bonusValueAnimationDelay;
        Sequence intro = new Sequence().Owner(this).Insert(start, _claimArea.doIntroAnimation())
            .InsertSound(start, _baseSound).Insert(start, Kick(_baseAmount))
            .InsertSound(start + wait, _leagueSound).Insert(start + wait, Kick(_leagueBonus))
            .InsertSound(start + 2 * wait, hasPass ? _passSound : _passLockedSound);
        if (hasPass)
            return intro.Insert(start + 2 * wait, Kick(_passBonus));
        return intro
            .Insert(start + 2 * wait, _passBonus.Object.PunchPosition(new(_bonusValueShakeMagnitude, 0, 0), _bonusValueAnimationDuration))
            .Insert(start + 2 * wait, _passBonus.ColorTo(_bingoPassLockedTextColor, _bonusValueAnimationDuration / 2))
            .Insert(start + 2 * wait + _bonusValueAnimationDuration / 2, _passBonus.ColorTo(color, _bonusValueAnimationDuration / 2));
    }

    protected override void afterIntroAnimation()
    {
        base.afterIntroAnimation();
        EndLesson();
    }

    static void EndLesson() => ZEMBTutorials.TutorialEnd(Constants.Tutorial.Quessant.Key, TutorialEnding.Known);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _introAnimation.Kill();
        _claimArea.onAdWatchClaimed -= handleAdCallback;
        // Still null if the object goes before make has reached the subscription.
        if (_passes != null)
            _passes.OnFrameAfterChange -= updatePassArea;
    }

    async void handleAdCallback()
    {
        await ModalFarmClaim.Make(false);
        updateVisualState();
    }

    void ShowLeague(TypeRow? league)
    {
        // Runs for a missing league as well; only the icon and the name are then left as they
        // were.
        _leagueBonus.Value = Helpers.Percent(Harvest.Boost(league));
        if (league == null)
            return;
        Helpers.SetContent(_leagueIcon, league.getJsonDictionary("content")?.GetValueOrDefault("icon"));
        _leagueLabel.applyToTexts([_leagueName], league.getStringLocalized("name").ToUpper());
    }

    Tween Kick(Text value) => value.Object.PunchScale(new(_bonusValueScaleMagnitude, _bonusValueScaleMagnitude, 0), _bonusValueAnimationDuration, vibrations: 2);
}
