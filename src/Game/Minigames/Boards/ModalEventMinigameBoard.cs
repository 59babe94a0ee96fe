using System.Numerics;

namespace Ridar;

/// <summary>
/// The base of games in which picks open things on a board. A round is a prize of the event's track: one of the things brings it
/// closer, and with it comes the next board. After the last round the first one begins again.
/// </summary>
public abstract class ModalEventMinigameBoard : ModalEventMinigameBase
{
    [Field] Text _roundText, _picksText;
    [Field] MLDisplay _roundPrizeDisplay;
    [Field] protected MonoTray2 _tray;
    [Field] protected EventRounds _roundDisplays;

    /// <summary>How long players see the last thing that they opened, before the window closes by itself.</summary>
    [Field] float _closeDelay = 1.5f;

    protected readonly List<VuzavoviEventMinigameCell> _cells = [];

    bool _isReset;

    /// <summary>The set whose first node is the price of a pick.</summary>
    protected abstract int Pulls { get; }

    /// <summary>The table of what there is to open, and the player's rows for it.</summary>
    protected abstract string Cells { get; }

    ExchangeNode PullNode => Exchanges.Get(Pulls).getNode(1)!;

    /// <summary>From 0 on.</summary>
    protected int Round => _milestones!.vexmorRow.getInt("claims");

    protected int Picks => EventPlays.Pulls(PullNode);

    public override async void initialize(bool canUserClose)
    {
        base.initialize(canUserClose);
        using Held taps = Hold();
        if (!await Begin())
            return;
        while (_milestones!.claimable)
            if (!await WinRound())
                return;
        Pulse();
    }

    /// <summary>After the last prize the track begins again. False when the window is closed.</summary>
    async Task<bool> Restart()
    {
        _milestones!.updatePayoutMilestoneProgress();
        if (Round < _milestones.milestones.Count)
            return true;
        if (await Ask(Reset) == null)
            return false;
        _milestones.updatePayoutMilestoneProgress();
        return true;
    }

    /// <summary>Sets up the board of the player's round. False when the window is closed.</summary>
    async Task<bool> Begin()
    {
        if (!await Restart())
            return false;
        ShowRound();
        if (!await Prepare())
            return false;
        _tray.clear();
        _cells.Clear();
        Fill();
        Fit();
        foreach (VuzavoviEventMinigameCell cell in _cells)
            cell.onTap += Pick;
        await Enter(_isReset);
        _isReset = true;
        return !IsClosed;
    }

    /// <summary>Few things are larger.</summary>
    void Fit()
    {
        const float Largest = 1.5f;
        Layout.Now();
        SceneObject board = _tray.Object;
        Vector2 room = board.Parent!.Size / board.Size;
        board.Scale = new(Math.Min(Largest, Math.Min(room.X, room.Y)));
    }

    /// <summary>Whatever the board still needs from the server. False when the window is closed.</summary>
    protected virtual Task<bool> Prepare() => Task.FromResult(true);

    /// <summary>Adds the things of the round to the board.</summary>
    protected abstract void Fill();

    protected abstract ServerBase.ServerCommand Reset();

    protected abstract ServerBase.ServerCommand Open(int cell, ExchangeNode pull);

    /// <summary>Whether that is what the round is about.</summary>
    protected abstract bool IsStar(VexmorML paid);

    protected static bool Pays(VexmorML paid, int currency) =>
        paid.tokens.Any(token => token is VexmorMLLeafCell { rowSet: "currencies" } cell && Values.IntOrZero(cell.rowKey) == currency);

    /// <summary>The feast before the round's prize is shown.</summary>
    protected abstract Sequence PlayPrize();

    /// <summary>After something was opened, before anything else happens.</summary>
    protected virtual Sequence PlayPick(VuzavoviEventMinigameCell cell, VexmorML paid) => new();

    /// <param name="round">From 0 on.</param>
    protected VexmorMLNode PrizeOf(int round) => _milestones!.milestones[round].typeRow.getVXM("payout_ml", prizeMultiplier);

    protected virtual void ShowRound()
    {
        int round = Round;
        _roundPrizeDisplay.fillDisplay(PrizeOf(round));
        _roundDisplays.setRound(round, _isReset);
        _roundText.Value = new StringLocalized("Round {0} of {1}", round + 1, _milestones!.milestones.Count).value;
        ShowPicks();
    }

    protected virtual void ShowPicks() => _picksText.Value = Helpers.Number(Picks);

    /// <summary>The things come in.</summary>
    /// <param name="isNext">It is not the first board since the window was opened.</param>
    protected virtual Sequence Enter(bool isNext)
    {
        Sequence entry = new Sequence().Owner(this);
        foreach (VuzavoviEventMinigameCell cell in _cells)
            entry.Insert(0, cell.playEnter());
        return entry;
    }

    protected virtual Sequence Leave()
    {
        Sequence exit = new Sequence().Owner(this);
        foreach (VuzavoviEventMinigameCell cell in _cells)
            exit.Insert(0, cell.playExit());
        return exit;
    }

    void Pulse()
    {
        foreach (VuzavoviEventMinigameCell cell in _cells)
            if (!cell.isUnlocked && Picks > 0)
                cell.playPulseAnimation();
    }

    async void Pick(VuzavoviEventMinigameCell cell)
    {
        if (!isInteractable)
            return;
        if (!PullNode.isClaimable())
        {
            _ = _picksText.Object.Parent!.ShakePosition(new(15, 0, 0), 0.5f);
            return;
        }
        using Held taps = Hold();
        foreach (VuzavoviEventMinigameCell other in _cells)
            other.killPulseAnimation();
        if (await Ask(() => Open(cell.id, PullNode)) is not { } reply)
            return;
        VexmorMLNode paid = Helpers.ServerRequestPayout(reply);
        ShowPicks();
        await cell.playPayoutAnimation(paid, IsStar(paid));
        if (payoutHasPack(paid))
            await checkPackCollection(stripHyperBoxFromPayout(paid, onlyHyperBox: true));
        await PlayPick(cell, paid);
        if (IsClosed)
            return;
        bool wins = _milestones!.claimable;
        while (_milestones.claimable) // what was more than enough may be enough for the next round, too
            if (!await WinRound())
                return;
        Pulse();
        if (!wins && Picks < 1)
            CloseAfter(_closeDelay);
    }

    /// <summary>Gives the round's prize and goes on to the next board. False when the window is closed.</summary>
    async Task<bool> WinRound()
    {
        if (await ClaimPrize() is not { } paid)
            return false;
        await PlayPrize();
        Task<bool> goesOn = Restart(); // at once: who has no pick left finds the first prize again beside the choice of cards
        await Present(paid);
        if (!await goesOn || IsClosed)
            return false;
        await Leave();
        if (Picks > 0)
            return await Begin();
        close();
        return false;
    }
}
