/*
 * Runs a piñata from hanging to payout. A subclass calls Hang, which sets the piñata and clears
 * all counters; tapThatPinata then counts the taps, while a timer calls resetTaps to drop the
 * count when they cease. Enough taps lead to Break, which plays the burst, claims the exchange
 * node, shows the payout and hands over to the subclass through Opened. Names of animations come
 * from Move and depend on the piñata's node_sequence.
 */
namespace Ridar;

/// <summary>
/// A piñata that players break open by tapping it. The first taps only swing it, the next ones count as long as they keep coming;
/// what falls out is up to the server.
/// </summary>
public abstract class ModalPinata : MonoModal
{
    const string Sway = "Sway", Cracks = "crack";
    const int CrackLayer = 1, MostCracks = 3;

    /// <summary>Players go on tapping for so long, and mean the piñata.</summary>
    const float LastTaps = 0.6f;

    [Field] protected Text _bottomText;

    /// <summary>The best that may fall out.</summary>
    [Field] MLDisplay _coinDisplay, _otherPrizesDisplay;
    [Field] protected AnimationSequenceSkeleton _rewardPile;
    [Field] List<Sound> _hitSounds;
    [Field] Sound _openSound, _burstSound;

    /// <summary>
    /// Set by Hang; tapping, cracks, prizes and Node all read it, so Hang has to come first.
    /// </summary>
    protected TypeRow _pinata = null!;
    TickingTimer? _tapTimer;
    Tween _pulse;
    bool _opened, _isRightSwing;
    int _preTapCount, _tapCount, _lastRecordedTapCount;

    protected abstract AnimationSequenceSkeleton Figure { get; }

    /// <summary>How what falls out lies there.</summary>
    protected virtual string Pile => Move("Out");

    protected virtual bool CanBreak => true;

    protected ExchangeNode Node => Exchanges.Get(Constants.ExchangeIds.Pinatas).getNode(_pinata.id)!;

    public void tapThatPinata()
    {
        if (_opened || !isInteractable)
            return;
        SoundPlayer.PlaySoundClip(_hitSounds[Rng.Int(0, _hitSounds.Count)]);
        // With pretaps of 2, the first two taps only swing it. This count stands still while
        // CanBreak is false, so that such taps go on swinging it.
        if (_preTapCount < _pinata.getInt("pretaps"))
            _preTapCount += CanBreak ? 1 : 0;
        else
        {
            // Starts with the first counted tap, so the swinging before it costs no time.
            _tapTimer ??= new(_pinata.getFloat("tap_interval"), resetTaps);
            _tapCount++;
            ShowCracks();
            if (_tapCount >= _pinata.getInt("taps"))
            {
                Break();
                return;
            }
        }
        Figure.skeleton.PlayAndReturn(Move(_isRightSwing ? "Right" : "Left"));
        _isRightSwing = !_isRightSwing;
    }

    /// <summary>Who stops tapping begins anew.</summary>
    public void resetTaps()
    {
        // Compares with the count at the previous tick. Two taps before a tick are recorded as 2;
        // if no tap comes before the next tick, 2 equals 2 and the count and cracks go back to 0.
        if (_tapCount == _lastRecordedTapCount)
        {
            _tapCount = 0;
            ShowCracks();
        }
        _lastRecordedTapCount = _tapCount;
    }

    /// <summary>Its coins, or everything else.</summary>
    public static VexmorMLNode stripCoinsFromPayout(VexmorML payout, bool onlyCoins)
    {
        VexmorMLNode stripped = VexmorML.Make("[]");
        // Both sides are booleans, so a call with true and one with false split the top-level
        // tokens between them without overlap.
        foreach (VexmorML token in payout.tokens)
            if (token is VexmorMLLeafCell { rowSet: "currencies", rowKey: "1" } == onlyCoins)
                stripped.merge(token);
        return stripped;
    }

    /// <summary>Lets it come down on its rope, whole.</summary>
    protected void Hang(TypeRow pinata)
    {
        _pinata = pinata;
        _tapTimer?.dispose();
        // Cleared so that the next counted tap makes a timer with the new piñata's tap_interval.
        _tapTimer = null;
        (_opened, _isRightSwing) = (false, false);
        _preTapCount = _tapCount = _lastRecordedTapCount = 0;
        ShowCracks();
        // The same window may hang several piñatas, and the pile of the last one would still lie
        // there.
        _rewardPile.skeleton.Play("empty");
        Figure.skeleton.Play(Move("In"));
        Figure.skeleton.Queue(Move(Sway), loop: true);
        SoundPlayer.PlaySoundClip(_openSound);
        ShowPrizes();
    }

    /// <summary>Asks for taps.</summary>
    protected void Invite()
    {
        _bottomText.Value = new StringLocalized("pinata_tap_open").value;
        // Ends the earlier pulse, which loops without end and would otherwise run beside the new
        // one.
        _pulse.Kill();
        _pulse = _bottomText.Object.PunchScale(new(0.1f, 0.1f, 0), 2, vibrations: 0).Ease(Ease.InOutSine).Loops(-1);
    }

    protected void StopInviting()
    {
        _pulse.Kill();
        // The pulse may be cut off halfway, so the scale is put back by hand.
        _bottomText.Object.Scale = new(1);
    }

    /// <summary>It was opened, and the player has seen what fell out.</summary>
    protected abstract void Opened();

    /// <summary>What else happens while the player looks at it.</summary>
    protected virtual Task Meanwhile() => Task.CompletedTask;

    protected override void OnDestroy()
    {
        _tapTimer?.dispose();
        _pulse.Kill();
        base.OnDestroy();
    }

    async void Break()
    {
        // Set before the first await, so that further taps can't start a second claim.
        _opened = true;
        _tapTimer?.dispose();
        using Held taps = Hold();
        StopInviting();
        _bottomText.Value = "";
        SoundPlayer.PlaySoundClip(_burstSound);
        _rewardPile.skeleton.Play(Pile);
        await Figure.play(Move("Out"));
        using Held numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        ServerRequest reply = await Node.claim();
        // The window may have closed during the wait, and nothing may be shown on it then.
        if (IsClosed)
            return;
        if (!reply.wasSuccessful)
        {
            // Lets the paused updates go on before the message, as no rewards window will take
            // over the hold.
            numbers.Dispose();
            await ModalMessage.Make(new("The piñata was empty. How odd! Please try the next one."));
            close();
            return;
        }
        // Started before the rewards are shown and awaited after them, so its work runs while the
        // player looks and its result is there for Opened.
        Task meanwhile = Meanwhile();
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), numbers.HandOver(), static prizes => prizes.interactabilityPause(LastTaps));
        await meanwhile;
        if (!IsClosed)
            Opened();
    }

    void ShowCracks()
    {
        // Multiplies before it divides, as these are integers: with 10 taps needed, 3 taps show
        // crack0, 4 show crack1, 7 show crack2 and 10 show crack3. Fewer than 1 needed gives 0 and
        // avoids dividing by zero.
        int taps = _pinata.getInt("taps"), cracks = taps < 1 ? 0 : MostCracks * _tapCount / taps;
        Figure.skeleton.Play($"{Cracks}{cracks}", layer: CrackLayer);
    }

    void ShowPrizes()
    {
        VexmorMLNode prize = BestPrize();
        _coinDisplay.fillDisplay(stripCoinsFromPayout(prize, onlyCoins: true));
        _otherPrizesDisplay.fillDisplay(stripCoinsFromPayout(prize, onlyCoins: false));
        // Hides the whole parent of a display that got nothing, such as the coins of a prize
        // without coins.
        foreach (MLDisplay display in (ReadOnlySpan<MLDisplay>)[_coinDisplay, _otherPrizesDisplay])
            display.Object.Parent!.Active = display.chicklets.Count > 0;
    }

    VexmorMLNode BestPrize() => Rarest(_pinata)?.getVXM("payout_ml", Helpers.GetEconomyMultiplier("pinata_multiplier")) ?? VexmorML.Make("[]");

    /// <summary>The rarest thing that may fall out of one, in the table "pinata_rewards".</summary>
    public static TypeRow? Rarest(TypeRow pinata)
    {
        // The weight column is taken from the payout's first token if that is a random one, and is
        // otherwise built from the node_sequence, such as weight_2.
        string weight = pinata.getVXM("payout_ml").tokens is [VexmorMLLeafPayoutsRandom random, ..] ? Helpers.GetPayoutsRandomWeightColumn(random) ?? "" : "";
        if (weight.Length == 0)
            weight = $"weight_{pinata.getInt("node_sequence")}";
        // Rows without a positive weight are left out; if no row remains the result is null, which
        // BestPrize turns into an empty payout.
        return TypeSelect.Select("pinata_rewards")!.where(weight, ">", 0).sort(weight, false) is [var rarest, ..] ? rarest : null;
    }

    /// <summary>
    /// For "Out", a node_sequence of 2 gives P2_Out and 4 gives S1_Out; others give the animation
    /// "empty".
    /// </summary>
    string Move(string name) => _pinata.getInt("node_sequence") switch
    {
        >= 1 and <= 3 and var tier => $"P{tier}_{name}",
        4 => $"S1_{name}",
        _ => "empty",
    };
}
