/*
 * Draws the piggy bank's icon: detectState turns the bank's phase into one of the nested states,
 * then dresses the pig and refreshes the countdown. A repeating timer moves the icon to StateOff
 * once the bank's time ends, and entering that state asks the server for the next bank. StateFull
 * has a timer of its own that asks for the bonus. Both requests go through Ask, whose static flag
 * is shared by all icons. setUpProgressCached prepares the bar to run from the values in
 * PiggyBankBalances to the present ones.
 */
namespace Ridar;

/// <summary>The way to the piggy bank, which shows after a round what that has put in. It also begins the next bank when it is time.</summary>
public sealed class SharedPiggyBankIcon : SharedFeatureIconProgress
{
    [Field] SceneObject _content, _timerArea;
    [Field] Text _timerText;
    [Field] AnimationSequenceSkeleton _pigAnimation;

    static bool _isAsking;

    TickingTimer _timer = null!;

    /// <summary>
    /// A flag still set after a reset would make Ask drop later requests.
    /// </summary>
    static SharedPiggyBankIcon() => Statics.OnReset(static () => _isAsking = false);

    /// <summary>Of the bank that runs; null when there is none.</summary>
    static VexmorRow? Running => ModalPiggyBank.GetLastActiveRow() is { } bank && !PiggyBank.IsOver(bank, ServerTime.Now) ? bank : null;

    public override void tapOpenModal() => ModalPiggyBank.Make();

    public override void detectState()
    {
        // Having no bank and having a broken one both end in StateOff, which hides the content.
        toState(Running is not { } bank ? typeof(StateOff) : PiggyBank.Phase(bank) switch
        {
            PiggyBankPhase.Paid => typeof(StatePaid),
            PiggyBankPhase.Filling => typeof(StateFilling),
            PiggyBankPhase.Full => typeof(StateFull),
            PiggyBankPhase.Bonus => typeof(StateBonus),
            _ => typeof(StateOff),
        });
        // The state has to be chosen before these two calls, as updateTimer reads it.
        setUpPig();
        updateTimer();
    }

    /// <summary>An icon that isn't there waits for nothing.</summary>
    public override bool isIconLocked() => Running == null;

    public override bool isIconTutorialAvailable() => Running != null && base.isIconTutorialAvailable();

    void setUpPig()
    {
        if (Running is not { } bank)
            return;
        ModalPiggyBank.Dress(_pigAnimation.skeleton, null, bank);
        // Paid and Full share the full pose; a broken bank gives null, so the pig keeps the pose
        // it had.
        string? look = PiggyBank.Phase(bank) switch
        {
            PiggyBankPhase.Filling => "idle_empty",
            PiggyBankPhase.Bonus => "idle_bonus",
            PiggyBankPhase.Broken => null,
            _ => "idle_full",
        };
        if (look is { } pose)
            _pigAnimation.skeleton.Play(pose, loop: true);
        _progressSprite = Helpers.Create<Picture>(bank.type?.getRaw("progress_sprite"));
    }

    void updateTimer()
    {
        // Without this return, each tick between two banks would enter StateOff anew and ask for
        // the next bank again.
        if (state is StateOff)
            return;
        if (Running is { } bank)
            _timerText.Value = Helpers.TimeLeft(bank.getInt("end_time") - ServerTime.Now);
        else
            toState<StateOff>();
    }

    static void tryActivateNextPiggyBank()
    {
        if (PiggyBank.Next(RuleWorld.Instance) is { } next)
            Ask(() => new Server.PiggyBankActivate(next.Id));
    }

    /// <summary>The lobby and the choice of cards in front of it both have the icon, and notice the time at once.</summary>
    static async void Ask(Func<ServerBase.ServerCommand> command)
    {
        // While one request awaits its reply, another is dropped and not queued.
        if (_isAsking)
            return;
        _isAsking = true;
        await command();
        _isAsking = false;
    }

    public override void setUpProgressCached()
    {
        cacheLoadData();
        if (_loadData?.playerBalance is not { } balances || Running is not { } bank)
            return;
        PiggyBankBalances before = balances.Of<PiggyBankBalances>();
        int most = PiggyBank.Capacity(bank), saved = PiggyBank.Saved(bank);
        _progressFill?.Filled = before.piggyBankProgressBefore;
        _progressTextTween?.setValue(before.piggyBankProgressBefore * 100, PolishingTextTween.AnimationMode.Never);
        // With a capacity of 200, 100 saved before and 150 now, the bar starts at 0.5 and ends at
        // 0.75, the text ends at 75 and 50 points are new. The text stops at 100 even if the share
        // goes beyond 1.
        _endPercent = most > 0 ? saved / (float)most : 0;
        _endProgressAmount = (int)MathF.Round(Math.Min(_endPercent * 100, 100));
        _unconfirmedPoints = saved - before.piggyBankCurrencyAmountBefore;
        // The level step belongs to the round that fills the bank; one that was just as full
        // before gets none.
        if (_endPercent >= 1 && _endPercent > before.piggyBankProgressBefore)
            (_startLevel, _endLevel) = (0, 1);
        openTrayIfAble();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet(PiggyBank.RowSet));
        detectState();
        _timer = new(1, updateTimer);
        setUpProgressCached();
    }

    protected override void OnDestroy()
    {
        _timer.dispose();
        base.OnDestroy();
    }

    abstract class ParentState : MonoState<SharedPiggyBankIcon>
    {
        public override void enter(Map? parameters = null)
        {
            _m.ShowIn(true, _m._content);
            _m._timerArea.Active = true;
        }
    }

    /// <summary>Between two banks.</summary>
    sealed class StateOff : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            // The base enter is not called here, since it would show the content again.
            _m.ShowIn(false, _m._content);
            tryActivateNextPiggyBank();
        }
    }

    sealed class StateFilling : ParentState;

    /// <summary>After a while there is more in it.</summary>
    sealed class StateFull : ParentState
    {
        TickingTimer _bonusTimer = null!;

        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            _bonusTimer = new(1, checkBonusTimer);
            // Checks at once and not only at the first tick. The timer has to exist by then,
            // because the check disposes it when the bonus is due.
            checkBonusTimer();
        }

        public override void exit()
        {
            base.exit();
            _bonusTimer.dispose();
        }

        void checkBonusTimer()
        {
            // With a phase_time of 1000 and a wait of 600, nothing is asked up to and including
            // 1600; the request goes out from 1601 on.
            if (Running is not { } bank || ServerTime.Now <= bank.getInt("phase_time") + bank.getInt("bonus_wait_time"))
                return;
            // Stopped before asking, so that the next ticks don't ask again.
            _bonusTimer.dispose();
            Ask(() => new Server.PiggyBankActivateBonus(bank.type!.id));
        }
    }

    sealed class StateBonus : ParentState;

    /// <summary>Paid for, and still to be broken.</summary>
    sealed class StatePaid : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            // Has to follow the base enter, which turns the timer area on.
            _m._timerArea.Active = false;
        }
    }
}
