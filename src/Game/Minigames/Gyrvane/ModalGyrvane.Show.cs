/*
 * Stages a visit to the wheel: Enter brings it in and lets Ridar explain, Face sets it in front
 * before a spin, Spin turns it and shows the result, and Leave takes it away. Run and Play call
 * them in that order, and Spin hands over to Think when there is a prize to take or to risk.
 * ShowWheel decides which of the two wheels is active, and Wheel reads that back for the other
 * methods. The window can close during an await, so many steps look at IsClosed after one.
 */
using System.Numerics;

namespace Ridar;

// What players see: the wheel in front while it spins, and behind while they think; and Ridar, who has something to say.
public sealed partial class ModalGyrvane
{
    /// <summary>
    /// BustWord is in seconds from the start of the three blinks, which take 0.52 s each, so the
    /// word comes before they end.
    /// </summary>
    const float MoveTime = 0.5f, HintAfter = 3, FrontZoom = 1.5f, BustWord = 1;

    /// <summary>Who it was explained to on this device, and how often.</summary>
    const string Explained = "gyrvane_explained";

    [Field] GyrvaneWheel _wheel, _bonusWheel;

    /// <summary>Holds both wheels, and is where one of the anchors is.</summary>
    [Field] SceneObject _wheelAnchor, _wheelAnchorFront, _wheelAnchorBack, _wheelAnchorOffscreen;
    [Field] SceneObject _background, _premiumBackground;
    [Field] SceneObject _bonusTitle, _spinOptions, _spinOptionOnScreenAnchor, _spinOptionOffScreenAnchor, _tapigatorStart, _tapigatorEnd, _mascotAnchor;
    [Field] SharedGyrvanePayoutTable _gyrvanePayoutTable, _premiumPayoutTable;
    [Field] PolishingTextTween _stopButtonTextWinAmount;
    [Field] Text _wheelSpinsRemainingText, _bonusTitleText;
    [Field] Image _whiteWheelFade;

    /// <summary>There while the wheel is in front.</summary>
    [Field] SceneObject _particleEffectsWheelFront;
    [Field] StringLocalized _stringBust = new("Whoops!");
    [Field] Color _jackpotTextColor = Color.White, _bustTextColor = Color.White, _bonusTextColor = Color.White;
    [Field] Sound _bustSfx, _bonusWheelIntroSfx;

    bool _isFirstVisit;

    static SharedMascot Ridar => SharedMascot.GetInstance();

    /// <summary>
    /// Follows whichever wheel is active, so it can mean another one after ShowWheel; code that
    /// runs later has to keep the wheel it means.
    /// </summary>
    GyrvaneWheel Wheel => _bonusWheel.Object.Active ? _bonusWheel : _wheel;

    SharedGyrvanePayoutTable Table => _gyrvaneId == PremiumWheelId ? _premiumPayoutTable : _gyrvanePayoutTable;

    /// <summary>How often Ridar explains everything is up to the design; -1 is always. He counts the games, and the visits of who never spins.</summary>
    static bool Explains()
    {
        // The device keeps one entry, such as "7:2" for player 7 after two visits; another
        // player's entry counts as 0 and is overwritten. With a setting of 2, counts 0, 1 and 2
        // are explained and 3 is not. The lifetime claims on wheel 1 stop it in the same way.
        int most = Helpers.settingInt("gyrvane_max_instructions");
        string mine = $"{Game.Me!.id}:", known = Preferences.Get(Explained, "");
        int visits = known.StartsWith(mine, StringComparison.Ordinal) ? Values.Int(known[mine.Length..]) : 0;
        if (most != -1 && Math.Max(visits, Game.Me.getRowSet("gyrvanes").getOrCreate(1).getInt("claims_lifetime")) > most)
            return false;
        Preferences.Set(Explained, mine + Values.Text(visits + 1));
        return true;
    }

    void SetUp()
    {
        foreach (GyrvaneWheel wheel in new[] { _wheel, _bonusWheel })
        {
            // Both arms lead to Pulled, which takes a pull only while one is awaited; they stay
            // hidden until Listen shows the one in use.
            wheel.arm.onSpinRequested += Pulled;
            wheel.arm.Object.Active = false;
        }
        _isFirstVisit = Game.Me!.getRowSet("gyrvanes").getOrCreate(1).getInt("claims_lifetime") == 0;
        (_premiumBackground.Active, _bonusTitle.Active) = (_gyrvaneId == PremiumWheelId, false);
        _whiteWheelFade.Color = Color.White.WithAlpha(0);
        // Only the height changes, since Think flies the buttons in and out along Y.
        _spinOptions.WorldPosition = _spinOptions.WorldPosition with { Y = _spinOptionOffScreenAnchor.WorldPosition.Y };
        _spinOptions.Active = false;
        _wheelAnchor.Offset = _wheelAnchorOffscreen.Offset;
        SetUpOffers();
        ShowGames();
        ShowWheel(isBonus: false);
        Look(SharedMascot.Facing.Left);
        Ridar.animateOut(immediate: true);
    }

    /// <summary>His words stand on the side that he looks to.</summary>
    void Look(SharedMascot.Facing side) => Ridar.setData(new(_mascotAnchor, CanvasManager.Layer.Modal, facing: side));

    /// <summary>How many the player has, with today's and the one that is on.</summary>
    void ShowGames() =>
        _wheelSpinsRemainingText.Value = Helpers.Number(Math.Max(1,
            _gyrvaneTypeRow.getVXM("cost_ml").progress() + (IsDaily(_gyrvaneTypeRow) ? 1 : 0) + (Results(_gyrvaneRow).Count > 0 ? 1 : 0)));

    /// <summary>
    /// The switch comes first, because Wheel below is then the one just shown. Its value starts at
    /// zero, so whoever wants a sum there calls ShowValue afterwards.
    /// </summary>
    void ShowWheel(bool isBonus)
    {
        (_wheel.Object.Active, _bonusWheel.Object.Active) = (!isBonus, isBonus);
        Wheel.value.Value = Cents(0);
        Wheel.Fill(isBonus ? GyrvaneResult.Group(RuleWorld.Instance, _gyrvaneTypeRow.getInt("bonus_group")) : GyrvaneResult.Places(RuleWorld.Instance, _gyrvaneTypeRow));
    }

    async Task Enter()
    {
        toState<StateIntro>();
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.DailyReward.Key);
        await Move(_wheelAnchorBack);
        // Explains also counts the visit, so it is asked last and a closed window is not counted.
        if (IsClosed || !Explains())
            return;
        // A pull during the talk is kept in _pull, and Pull in the first round of Play gets it at
        // once.
        Listen();
        await Say(_isFirstVisit ? "mascot_dialogs_intro_first" : "mascot_dialogs_intro", laughs: true);
        if (!IsClosed && !isPulled && !Ridar.wasHurried)
            await Say("mascot_dialogs_instructions");
    }

    async Task Leave()
    {
        // Ridar and the tables go while the wheel moves; only the wheel's way out is waited for
        // before the window closes.
        _ = Ridar.animateOut();
        _ = _gyrvanePayoutTable.hideTable();
        _ = _premiumPayoutTable.hideTable();
        await Move(_wheelAnchorOffscreen);
        close();
    }

    /// <summary>What stands behind the wheel comes along with it to the front.</summary>
    Sequence Move(SceneObject anchor)
    {
        bool isFront = _particleEffectsWheelFront.Active = anchor == _wheelAnchorFront;
        float zoom = isFront ? FrontZoom : 1;
        // The four tweens run side by side, so the whole move takes 0.5 s.
        return new Sequence().Owner(this)
            .Append(_wheelAnchor.OffsetTo(anchor.Offset, MoveTime).Ease(Ease.OutBack)).Join(_wheelAnchor.ScaleTo(anchor.Scale, MoveTime))
            .Join(_background.ScaleTo(zoom, MoveTime)).Join(_premiumBackground.ScaleTo(zoom, MoveTime));
    }

    /// <summary>What the design has for that moment; he leaves when it is said.</summary>
    Task Say(string moment, bool laughs = false)
    {
        Look(SharedMascot.Facing.Left);
        return Await.Callback(done => Ridar.animateIn(() =>
        {
            if (IsClosed)
                return;
            if (laughs)
                Laugh();
            // The player may have pulled while he was coming in; then he goes again without a
            // word.
            if (isPulled)
                Ridar.animateOut(done);
            else
                Ridar.PlayLocalizationAbove(Line(moment), () => Ridar.animateOut(done), disableSkip: false);
        }));
    }

    static void Laugh() => _ = Ridar.playAnimation(Constants.MascotAnimationKeys.Laugh);

    string Line(string moment) => Values.Text(data![moment]);

    /// <summary>The wheel makes room for him.</summary>
    Task Comment(string moment)
    {
        // Not awaited, so the wheel moves back while he comes in.
        _ = Move(_wheelAnchorBack);
        return Say(moment, laughs: true);
    }

    /// <summary>The wheel comes to the front, and waits for a pull.</summary>
    async Task Face(GyrvaneResult before)
    {
        ShowGames();
        // The player has seen a jackpot, so the next spin is on the bonus wheel. It is swapped in
        // under the white of Unveil.
        if (before.isJackpot)
        {
            await Unveil("Bonus wheel!", () => ShowWheel(isBonus: true));
            if (!IsClosed)
                await Say("mascot_dialogs_instructions_bonus");
            if (IsClosed)
                return;
        }
        else if (Wheel != _wheel)
            ShowWheel(isBonus: false);
        // Has to follow ShowWheel, which sets the value to zero.
        ShowValue(before);
        await Wheel.Reset().Insert(0, Move(_wheelAnchorFront));
        // Already pulled during the introduction: Listen would only show the arm again.
        if (IsClosed || isPulled)
            return;
        Listen();
        // Kept for the callback, which runs 3 s later and hints only if this wheel's arm still
        // waits.
        GyrvaneWheel shown = Wheel;
        Helpers.DelayedCallback(this, () =>
        {
            if (state is StateReady && shown.arm.Object.Active)
                SharedTapigator.GetInstance().dragToTarget(_tapigatorStart, _tapigatorEnd, 1, Ease.OutQuad);
        }, HintAfter);
    }

    void ShowValue(GyrvaneResult result)
    {
        // A bonus stop shows its own value. A jackpot shows the total on the first wheel, but zero
        // once the bonus wheel is there to be spun.
        Wheel.value.Value = result.bonus is { } bonus ? Cents(bonus.Int("value")) : result.isJackpot && Wheel == _bonusWheel ? Cents(0) : Cents(result.total);
        // The first match wins: a lost game, then a bonus prize, then a jackpot without a bonus
        // stop yet; the rest is white.
        Wheel.value.Color = result.isOver ? _bustTextColor : result.isBonusPrize ? _bonusTextColor
            : result.isJackpot && result.bonus == null ? _jackpotTextColor : Color.White;
    }

    /// <summary>
    /// 5 becomes "0.05" and 100 becomes "1.00"; the padding keeps 5 from reading as "0.5".
    /// </summary>
    static string Cents(int cents) => PublishingIAP.Dollars($"{cents / 100}.{cents % 100:00}");

    /// <summary>All is white for a moment, and then there is something better.</summary>
    async Task Unveil(string title, Action change)
    {
        SoundPlayer.PlaySoundClip(_bonusWheelIntroSfx);
        // White covers the window before the change, so the swap itself is not seen. With the fade
        // and the pause this takes about 1.5 s.
        _whiteWheelFade.Color = Color.White;
        change();
        _bonusTitleText.Value = new StringLocalized(title).value;
        _bonusTitle.Active = true;
        await new Sequence().Owner(this).Append(_whiteWheelFade.FadeTo(0, MoveTime)).Insert(0, _bonusTitle.ScaleTo(0, MoveTime).From().Ease(Ease.OutBack))
            .AppendInterval(1).Append(() => _bonusTitle.Active = false);
    }

    /// <summary>The wheel turns and stops. True when the player goes on, false when the game is over, null when they have closed the window.</summary>
    async Task<bool?> Spin(TypeRow stop, float strength, GyrvaneResult result)
    {
        // The hold spans the turn and the blinking, and ends before Ridar comments or the player
        // chooses.
        using (Hold())
        {
            SharedTapigator.ClearInstance();
            Wheel.arm.Object.Active = false;
            // The stop is decided by now; the strength changes only the number of turns, the time
            // and the sound.
            await Wheel.Spin(stop.getInt("sequence"), strength);
            if (IsClosed)
                return null;
            // Only now, or the sum would give the stop away while the wheel turns.
            ShowValue(result);
            Wheel.lamps.Cheer();
            if (result.isOver)
            {
                toState<StateBust>();
                SoundPlayer.PlaySoundClip(_bustSfx);
                await Wheel.Blink(3).Insert(BustWord, () => Wheel.value.Value = _stringBust.value);
            }
            else
            {
                SoundPlayer.PlaySound(result.isJackpot ? "kit/jackpot" : "minigames/wheel-stop");
                await Wheel.Blink(result.isJackpot ? 4 : 2);
            }
        }
        if (IsClosed)
            return null;
        // Only Think below replaces this with the player's own choice; the comments leave it as it
        // is.
        bool goesOn = result.isJackpot && result.canGoOn; // to the bonus wheel
        if (result.isOver)
            await Comment("mascot_dialogs_bust");
        else if (result.bonus != null)
            await Comment(result.isBonusPrize ? "mascot_dialogs_bonus_jackpot" : "mascot_dialogs_after_bonus");
        else if (result.isJackpot)
            await Comment("mascot_dialogs_jackpot");
        else
            goesOn = await Think(result);
        return IsClosed ? null : goesOn;
    }

    /// <summary>The player has a prize, and may want more.</summary>
    async Task<bool> Think(GyrvaneResult result)
    {
        // Kept so that the table hidden at the end is the one that was shown.
        SharedGyrvanePayoutTable table = Table;
        table.setUpPayouts(Stops, _gyrvaneTypeRow);
        _spinOptions.Active = true;
        // Made before the buttons slide in, since Choose drops a tap without a pending choice.
        _choice = new();
        _ = _stopButtonTextWinAmount.setValue(result.worth, 0.25f);
        _ = new Sequence().Owner(this).Append(Move(_wheelAnchorBack))
            .Insert(0, _spinOptions.FlyYTo(_spinOptionOnScreenAnchor.WorldPosition.Y, MoveTime).Ease(AnimationEase.EaseIn1)).Insert(0, table.showTable());
        Look(SharedMascot.Facing.Right);
        // The shorter-lived line is for the first stop on the daily wheel; later stops and the
        // other wheels get the second one.
        string line = Line(Stops.Count > 1 || _gyrvaneId != Constants.ExchangeNodeIds.Gyrvanes.DailyWheel ? "mascot_dialogs_after_spin2" : "mascot_dialogs_after_spin");
        // Not awaited, so the player can choose while he talks. His line is given what the total
        // still lacks to GyrvaneResult.Most.
        _ = Ridar.animateIn(() =>
        {
            Laugh();
            Ridar.PlayLocalizationAbove(line, parameters: [GyrvaneResult.Most - result.total], stayOnScreen: true);
        });
        // Completed by either button, or by the back input, which takes the prize.
        bool goesOn = await _choice.Task;
        _ = Ridar.animateOut();
        await new Sequence().Owner(this).Append(_spinOptions.FlyYTo(_spinOptionOffScreenAnchor.WorldPosition.Y, MoveTime))
            .Insert(0, table.hideTable()).Append(() => _spinOptions.Active = false);
        return goesOn;
    }
}
