using static Ridar.Duvessa;

namespace Ridar;

/// <summary>
/// The rally: five dice, and up to three throws. Cars stay, and four or five of them win the great prizes; every other die brings its
/// own. After each throw the player takes what the dice show, or throws again.
/// </summary>
public sealed class ModalEventMinigameDuvessa : ModalEventMinigameBase
{
    public const string PrefabKey = "modal_event_minigame_duvessa";

    const float ShakeTime = 0.5f, EnterTime = 0.8f, LeaveTime = 0.25f, Way = 1200, TipTime = 0.25f, DieInterval = 0.08f, CountTime = 0.25f, LightTime = 0.4f, LightInterval = 0.3f;

    /// <summary>The rows of prizes, called like their "payout_type".</summary>
    [Field] List<MLDisplay> _prizes;
    [Field] MLDisplay _walkAwayMLDisplay;
    [Field] Button _walkAwayButton;
    [Field] AnimButton _duvessaButton;
    [Field] SceneObject _walkAwayTab, _rightPanel, _bucket, _diceSpawnPosition, _confetti;

    /// <summary>What comes and goes at the upper and at the lower edge, while it gets dark.</summary>
    [Field] List<SceneObject> _fromAbove, _fromBelow;
    [Field] Group _dim;
    [Field] Text _duvessaText, _costOfRollsText, _bingosText;
    [Field] List<DuvessaDie> _dice;
    [Field] List<VuzavoviEventMinigameRollDisplay> _diceResults;

    /// <summary>One goes on for each bingo.</summary>
    [Field] List<Image> _lightBulbs;
    [Field] Picture _bulb, _bingoLight;
    [Field] SceneObject _lightSource;
    [Field] Sound _openModalSFX, _lightBulbSFX, _lightBulbHitSFX, _rollingDiceSFX, _resultsScreenSFX, _jackpotSFX;

    /// <summary>Before a round, prizes are shown for the room that is chosen, and a bingo on each card.</summary>
    int _boostLevel, _pregameBingos = 4;
    bool _isLeaving;

    VexmorRow Mine => _bingoRoomExchangeNode!.vexmorRow;

    int Attempts => Mine.getInt("throws");

    int AttemptsLeft => Helpers.settingInt("duvessa_max_attempts", 3) - Attempts;

    /// <summary>The last one has a price.</summary>
    int FreeAttemptsLeft => AttemptsLeft - (BonusRollCost.tokens.Count > 0 ? 1 : 0);

    /// <summary>The bingos that the game is about: those of its first throw.</summary>
    int Bingos => _userCanClose ? _pregameBingos : Attempts > 0 ? Mine.getInt("bingos") : Mine.getInt("plays");

    static VexmorMLNode BonusRollCost => Helpers.settingVXM("duvessa_bonus_roll_cost") ?? VexmorML.Make("[]");

    static int Showing(string column) => Game.Me!.personal.getInt(column);

    static string PrizeOf(DiceType type) => type.ToString();

    VexmorMLNode Prize(string type, int bingos) => Duvessa.Prize(type, (_boostLevel > 0 ? Duvessa.Worth(_boostLevel) : RewardMultiplier) * bingos);

    /// <summary>What the dice on the table are worth.</summary>
    VexmorMLNode Worth
    {
        get
        {
            VexmorMLNode worth = VexmorML.Make("[]");
            foreach (MLDisplay prize in _prizes)
                for (int i = RallyDice.Times(prize.Object.Name, Showing); i > 0; i--)
                    worth.merge(Prize(prize.Object.Name, Bingos));
            return worth;
        }
    }

    public override void setUpPregameVariables(int boostLevel, int cardCount) => (_boostLevel, _pregameBingos) = (boostLevel, cardCount);

    public override async void initialize(bool canUserClose)
    {
        base.initialize(canUserClose);
        using Held taps = Hold();
        Begin();
        _duvessaButton.invite(false); // until the prizes are there
        await CountBingos();
        if (!IsClosed)
            await Settle();
    }

    Sequence Slide(bool isIn)
    {
        Sequence sliding = new Sequence().Owner(this);
        foreach ((List<SceneObject> panels, float way) in new[] { (_fromAbove, Way), (_fromBelow, -Way) })
            foreach (SceneObject panel in panels)
                _ = sliding.Insert(0, isIn ? panel.OffsetYTo(way, EnterTime).Relative().From().Ease(Ease.OutCubic) : panel.OffsetYTo(way, LeaveTime).Relative().Ease(Ease.InCubic));
        return sliding;
    }

    public override void close()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        interactabilityPause(0);
        _ = Slide(isIn: false).Insert(0, _dim.FadeTo(1, LeaveTime)).Append(base.close);
    }

    /// <summary>Puts the dice where the player left them, or into the cup.</summary>
    void Begin()
    {
        _confetti.Active = false;
        DiceType[] lying = Attempts > 0 && !_userCanClose ? [.. Thrown(static type => Showing(Column(type)))] : [];
        for (int i = 0; i < _dice.Count; i++)
            _dice[i].Show(i < lying.Length ? lying[i] : DiceType.None);
        ShowPrizes(Bingos);
        ShowLights(Bingos);
        ShowDice();
    }

    void ShowLights(int bingos)
    {
        for (int i = 0; i < _lightBulbs.Count; i++)
            _lightBulbs[i].Picture = i < bingos ? _bingoLight : _bulb;
    }

    static IEnumerable<DiceType> Thrown(Func<DiceType, int> amount) =>
        Enum.GetValues<DiceType>().Where(static type => type != DiceType.None).SelectMany(type => Enumerable.Repeat(type, amount(type)));

    void ShowPrizes(int bingos)
    {
        _bingosText.Value = new StringLocalized("Prizes for your bingos: {0}", bingos).value;
        foreach (MLDisplay prize in _prizes)
            prize.fillDisplay(Prize(prize.Object.Name, bingos));
    }

    /// <summary>Every bingo is a light that flies to the prizes and makes them larger.</summary>
    async Task CountBingos()
    {
        int bingos = _userCanClose || Attempts > 0 ? 0 : Bingos;
        if (bingos > 0)
        {
            ShowPrizes(1);
            ShowLights(0);
        }
        await Slide(isIn: true).InsertSound(0, _openModalSFX);
        if (IsClosed || bingos == 0)
            return;
        Sequence lights = new Sequence().Owner(this).AppendSound(_lightBulbSFX);
        for (int i = 0; i < bingos; i++)
        {
            int landed = i + 1;
            Image bulb = _lightBulbs[Math.Min(i, _lightBulbs.Count - 1)];
            _ = lights.Insert(i * LightInterval, ABAnimation.BurstArc(new(), _bingoLight, _lightSource, bulb, amount: 1, duration: LightTime,
                radius: 120, offset: 40, onFirst: () => Land(bulb, landed)));
        }
        await lights.AppendInterval(CountTime);
    }

    void Land(Image bulb, int bingos)
    {
        ShowPrizes(bingos);
        ShowLights(bingos);
        SoundPlayer.PlaySoundClip(_lightBulbHitSFX);
        Tweens.Complete(_rightPanel);
        _ = new Sequence().Owner(this).Append(bulb.Object.PunchScale(new(0.5f), CountTime, 1)).Join(_rightPanel.PunchScale(new(0.05f), CountTime, 2));
    }

    /// <summary>Shows what each die brings, and what the player can do now.</summary>
    void ShowDice()
    {
        for (int i = 0; i < _dice.Count; i++)
            _diceResults[i].initalize(_dice[i].DiceType, _dice[i].DiceType is DiceType.None or DiceType.Car ? null : Prize(PrizeOf(_dice[i].DiceType), Bingos));
        bool isThrown = Attempts > 0 && !_userCanClose;
        _walkAwayTab.Active = isThrown;
        _walkAwayButton.Interactable = isThrown;
        if (isThrown)
            _walkAwayMLDisplay.fillDisplay(Worth);
        _duvessaButton.invite(!_userCanClose && AttemptsLeft > 0);
        _duvessaText.Value = AttemptsLeft == 1 && BonusRollCost.tokens is [VexmorMLLeaf cost, ..]
            ? $"{new StringLocalized("Roll!").value} <sprite=kit/gem> {Helpers.Number(cost.target())}" : new StringLocalized("Roll!").value;
        _costOfRollsText.Object.Active = FreeAttemptsLeft > 0;
        _costOfRollsText.Value = new StringLocalized("Rolls left: {0}", FreeAttemptsLeft).value;
    }

    public async void tapDuvessa()
    {
        if (!isInteractable || AttemptsLeft < 1)
            return;
        using Held taps = Hold();
        if (AttemptsLeft == 1 && !await IHelpsToPay.CanPay(BonusRollCost) || await Ask(static () => new Server.EventRoomsDuvessaThrowDice()) == null)
            return;
        _duvessaButton.invite(false);
        _walkAwayButton.Interactable = false;
        await PlayThrow();
        if (!IsClosed)
            await Settle();
    }

    /// <summary>All dice without a car fly out of the cup anew.</summary>
    Sequence PlayThrow()
    {
        DuvessaDie[] thrown = [.. _dice.Where(static die => die.DiceType != DiceType.Car)];
        int staying = _dice.Count - thrown.Length;
        DiceType[] results = [.. Thrown(type => Showing(Column(type)) - (type == DiceType.Car ? staying : 0))];
        Rng.Shuffle(results);
        foreach (DuvessaDie die in thrown)
            die.Show(DiceType.None);
        for (int i = 0; i < _dice.Count; i++)
            _diceResults[i].initalize(_dice[i].DiceType, null);
        Sequence play = new Sequence().Owner(this)
            .Append(_bucket.ShakePosition(new(14, 20, 0), ShakeTime))
            .AppendSound(_rollingDiceSFX)
            .Append(_bucket.TurnTo(-75, TipTime).Ease(Ease.InOutSine));
        for (int i = 0; i < thrown.Length; i++)
        {
            (DuvessaDie die, DiceType result) = (thrown[i], results[i]);
            _ = play.Insert(ShakeTime + TipTime + i * DieInterval, () => die.playRollAnimation(result, _diceSpawnPosition));
        }
        return play.AppendInterval(1.4f).Append(_bucket.TurnTo(0, TipTime));
    }

    /// <summary>Five cars, and the last throw, are paid at once. False when the window is closed.</summary>
    async Task<bool> Settle()
    {
        ShowDice();
        if (_userCanClose || Attempts == 0)
            return true;
        await new Sequence().Owner(this).AppendSound(_resultsScreenSFX).Append(_walkAwayTab.PunchScale(new(0.1f), CountTime, 2));
        if (Showing(RallyDice.Cars) == RallyDice.Dice)
        {
            _confetti.Active = true;
            Sequence feast = new Sequence().Owner(this).AppendSound(_jackpotSFX).AppendInterval(0.8f);
            for (int i = 0; i < _dice.Count; i++)
                _ = feast.Insert(i * DieInterval, _dice[i].Object.PunchScale(new(0.4f), 0.8f, 4));
            await feast;
        }
        else if (AttemptsLeft > 0)
            return true;
        return await TakePrize();
    }

    public async void tapWalkAway()
    {
        if (!isInteractable)
            return;
        using Held taps = Hold();
        await TakePrize();
    }

    /// <summary>False when the window is closed.</summary>
    async Task<bool> TakePrize()
    {
        if (await Ask(() => new Server.EventRoomsDuvessaPayout(Bingos, HoldNumbers)) is not { } reply)
            return false;
        await Present(Helpers.ServerRequestPayout(reply));
        if (IsClosed)
            return false;
        if (Mine.getInt("plays") < 1)
        {
            close();
            return false;
        }
        Begin(); // bingos that came while the dice lay there
        return true;
    }
}
