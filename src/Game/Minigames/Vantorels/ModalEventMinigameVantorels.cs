using System.Numerics;

namespace Ridar;

/// <summary>
/// The long way up. Each bingo is a throw of the die; the player stays where it leads to, from round to round and from event to event.
/// Who reaches the summit often enough wins the round, and the next one is longer. Who is thrown past it falls back to the checkpoint.
/// </summary>
public sealed partial class ModalEventMinigameVantorels : ModalClimb
{
    const int Event = Constants.EventBingoRoomGroups.Vantorels;

    /// <summary>When the word that it comes with has been seen.</summary>
    const float ConsolationLeaves = 0.5f;

    [Field] SceneObject _track;
    [Field] Template _position;
    [Field] Text _tokensText, _roundText, _summitText;
    [Field] SharedProgressBar _progressBar;
    [Field] MLDisplay _roundReward, _finalReward;

    /// <summary>What players get for a fall.</summary>
    [Field] MLDisplay _consolation;

    readonly List<VuzavoviVantorelPosition> _positions = [];
    SummitRound _round = null!;
    int _lastPosition, _cachedRoll, _roundsPlayed;

    static VexmorRow Mine => Game.Me!.getRowSet("event_bingo_groups").getOrCreate(Event);

    /// <summary>What makes throws of the bingos.</summary>
    static ExchangeNode Pulls => Exchanges.Get(Constants.ExchangeIds.EventVantorelsPulls).getNode(1)!;

    static bool CanPay => TypeSelect.Select("event_bingo_groups", Event)!.getVXM("cost_ml").canAfford();

    /// <summary>Asks for all that the game needs, and shows the round that the player is in.</summary>
    protected override async void Load()
    {
        using Held taps = Hold();
        ReadData();
        SetUpIntro();
        if (Pulls.isClaimable() && await Ask(static () => Pulls.claim(true, null, null)) == null || await Ask(static () => new Server.EventRoomsVantorelStart(Event)) == null)
            return;
        ReadData(); // a player's first round begins now
        toState<StateIntro>();
    }

    void ReadData()
    {
        _lastPosition = Mine.getInt("last_position");
        _cachedRoll = Mine.getInt("last_rolled");
        ShowTokens(0);
        if (_round is { } known && known.sequence == Mine.getInt("current_round"))
            return;
        _round = SummitRound.Of(RuleWorld.Instance, Mine.getInt("current_round"));
        BuildTrack();
    }

    void BuildTrack()
    {
        foreach (VuzavoviVantorelPosition old in _positions)
            old.Object.Destroy();
        _positions.Clear();
        foreach (IDesignRow row in _round.positions)
        {
            VuzavoviVantorelPosition made = _position.Create(_track).Get<VuzavoviVantorelPosition>()!;
            made.initialize((TypeRow)row, _positions.Count, _positions.Count == 0 ? default : _positions[^1].Object.Offset,
                isFinal: _positions.Count == _round.positions.Count - 1, prizeMultiplier);
            _positions.Add(made);
        }
        PlaceMountain();
        ShowRound();
    }

    void ShowTokens(int taken) => _tokensText.Value = Helpers.Number(Mine.getInt("tokens") - taken);

    void ShowRound()
    {
        IReadOnlyList<IDesignRow> all = SummitRound.All(RuleWorld.Instance);
        _roundText.Value = new StringLocalized("Round {0} of {1}", _round.sequence, all.Count).value;
        _roundReward.fillDisplay(_round.row.Rule("round_complete_ml", RuleWorld.Instance, prizeMultiplier));
        bool isLast = _round.sequence == all[^1].Int("sequence");
        SceneObject final = _finalReward.Object.Parent!;
        if (final.Active == isLast)
            _infoArea.Size += new Vector2(0, isLast ? -final.Size.Y : final.Size.Y);
        final.Active = !isLast;
        if (!isLast)
            _finalReward.fillDisplay(all[^1].Rule("round_complete_ml", RuleWorld.Instance, prizeMultiplier));
        ShowSummits(Mine.getInt("current_round_summit"), 0);
    }

    Tween ShowSummits(int reached, float seconds)
    {
        _summitText.Value = new StringLocalized("Summits: {0} of {1}", reached, _round.summits).value;
        return _progressBar.DOFillAmount((float)reached / _round.summits, seconds);
    }

    public override void tryPlay()
    {
        if (state is StateReady && CanPay)
            toState<StatePlaying>();
    }

    /// <summary>As long as there are throws.</summary>
    protected override void BeginTurn()
    {
        if (!CanPay && (_roundsPlayed > 0 || !_userCanClose))
            close(); // nothing to play with, and nobody could leave
        else if (CanPay)
            base.BeginTurn();
    }

    /// <summary>One throw. The server has it already; the player sees it while the server counts it.</summary>
    protected override async void Play()
    {
        _roundsPlayed++;
        using Held taps = Hold();
        ShowTokens(taken: 1);
        Task<ServerRequest?> asked = Ask(() => new Server.EventRoomsVantorelEnd(Event, HoldNumbers));
        int roll = _cachedRoll, target = Math.Min(_lastPosition + roll, _positions.Count);
        bool isBust = _round.isBust(_lastPosition, roll);
        // What the die says is known when the server has said yes: a throw that it refuses is none.
        if (await asked is not { parsed: { } reply })
            return;
        await Climb(roll, target, isBust);
        VexmorMLNode paid = reply.GetVXM("paid") ?? VexmorML.Make("[]");
        if (!IsClosed && isBust)
        {
            await _climber.Teeter();
            await _climber.Fall();
            if (!IsClosed)
            {
                _consolation.fillDisplay(paid);
                if (!payoutHasPack(paid)) // which come in a window of their own
                {
                    updateInventoriesMinusPostGame(paid);
                    Helpers.DelayedCallback(this, () => Helpers.AnimatePayout(_consolation), ConsolationLeaves);
                }
                await Bust();
            }
        }
        if (!IsClosed && reply.ContainsKey("got_jackpot"))
            await CelebrateSummit(reply.ContainsKey("round_updated"));
        else if (!IsClosed && !isBust && !payoutHasPack(paid))
            await _positions[target - 1].rewardDisplay.oneUp(yOffset: 100, duration: 0.5f);
        if (!IsClosed && (reply.ContainsKey("round_updated") || payoutHasPack(paid)))
            await Present(paid, reply.ContainsKey("round_updated") ? "modal_super_items_received" : ModalItemsReceived.DefaultPrefab);
        else
            _numbers!.Dispose();
        if (IsClosed)
            return;
        await GoOn(reply.ContainsKey("round_updated"), isBust);
        if (!IsClosed)
            toState<StateReady>();
    }
}
