/*
 * Animates the piggy bank after a round that brought it to another quarter. IsDue decides from the
 * balance before the round and the round's deposit; init turns both into worth, next to the bank's
 * capacity, and dresses the pig; Show then plays the intro, the filling and, if it is full, the
 * banner. The flags for full and bonus are computed from fields that init sets, so init has to
 * come before Show.
 */
namespace Ridar;

/// <summary>What the round has put into the piggy bank.</summary>
public sealed class AnimatedAfterBingoPiggyBank : AnimatedAfterBingo
{
    const string Stuck = "_stuck";
    const float PopTime = 0.25f;

    [Field] AnimationSequenceSkeleton _pig;
    [Field] SceneObject _amountParent, _fullBanner;
    [Field] Image _icon;
    [Field] PolishingTextTween _amountTextTween;
    [Field] Sound _piggyBankSfx, _piggyBankFastSfx, _piggyBankFullSfx, _piggyBankFullFastSfx;

    VexmorRow? _piggyBankRow;
    int _amountBefore, _amountTotal, _maxAmount, _startingAmount;

    public override string After => "AnimatedAfterBingoChests";

    bool IsFullBefore => _amountBefore >= _maxAmount;
    bool IsFullAfter => _amountTotal >= _maxAmount;
    bool HasBonus => Phase == PiggyBankPhase.Bonus;
    PiggyBankPhase Phase => PiggyBank.Phase(_piggyBankRow!);

    /// <summary>Not after each round: when another quarter of it is full.</summary>
    public override bool IsDue(BingoGameInfo round)
    {
        if (ModalPiggyBank.GetLastActiveRow() is not { } bank || PiggyBank.Phase(bank) == PiggyBankPhase.Broken || bank.getInt("end_time") < ServerTime.Now)
            return false;
        int before = BingoGameInfo.playerBalancesBeforeGameEnd!.Of<PiggyBankBalances>().piggyBankBalence;
        // With a capacity of 1000, a worth going from 240 to 260 moves from quarter 0 to 1 and is
        // due; 260 to 480 stays in 1 and is not.
        return Quarters(before + Deposit(round)) > Quarters(before);

        // Because of the cap, a bank that was already full stays at 4 and is not due again. Max
        // keeps a capacity of 0 from being the divisor.
        int Quarters(int amount) => 4 * Math.Min(PiggyBank.Worth(bank, amount), PiggyBank.Capacity(bank)) / Math.Max(1, PiggyBank.Capacity(bank));
    }

    /// <summary>
    /// A round without a deposit counts as 0, which leaves the quarter as it was.
    /// </summary>
    static int Deposit(BingoGameInfo round) => Values.IntOrZero(round.bingoGameEndResult?.parsed?.GetValueOrDefault("piggy_bank_deposit"));

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        if ((_piggyBankRow = ModalPiggyBank.GetLastActiveRow()) is not { } bank)
            return;
        ModalPiggyBank.Dress(_pig.skeleton, _icon, bank);
        int before = modalPostGame.playerBalance.Of<PiggyBankBalances>().piggyBankBalence;
        (_amountBefore, _amountTotal) = (PiggyBank.Worth(bank, before), PiggyBank.Worth(bank, before + Deposit(bingoGameInfo)));
        _maxAmount = PiggyBank.Capacity(bank);
        // What the bank is worth at its starting amount; above it the pig moves as partly filled,
        // otherwise as empty.
        _startingAmount = PiggyBank.Worth(bank, Helpers.GetEconomyMultiplier("piggy_bank_multiplier") * bank.getInt("amount_starting"));
        _fullBanner.Scale = new(IsFullBefore ? 1 : 0);
    }

    protected override async Task Show()
    {
        _amountParent.Scale = default;
        // Both numbers stop at the capacity: with 1000, going from 900 to 1100 is shown as 900 to
        // 1000.
        _ = _amountTextTween.setValue(Math.Min(_amountBefore, _maxAmount), PolishingTextTween.AnimationMode.Never);
        bool fast = _modalPostGame.fastForwardEnabled, full = IsFullBefore || IsFullAfter;
        Sequence all = new Sequence().Owner(this).AppendSound(full ? fast ? _piggyBankFullFastSfx : _piggyBankFullSfx : fast ? _piggyBankFastSfx : _piggyBankSfx)
            .Append(_pig.play("intro" + Look(IsFullBefore, _amountBefore))).Join(_amountParent.ScaleTo(1, PopTime).Ease(Ease.OutBack))
            .Append(_pig.play(IsFullBefore ? HasBonus ? "add_full_bonus" : "add_full" : _startingAmount < _amountBefore ? "add_partial" : "add_empty"))
            .Join(new Sequence().Append(() => _amountTextTween.setValue(Math.Min(_amountTotal, _maxAmount), PolishingTextTween.AnimationMode.Always)));
        // Join runs the banner along with the filling; a bank that was full before has it at scale
        // 1 already.
        if (IsFullAfter)
            _ = all.Join(_fullBanner.ScaleTo(1, PopTime).Ease(Ease.OutBack));
        await Seen(all);
    }

    /// <summary>How the pig comes with so much in it.</summary>
    string Look(bool isFull, int amount) => isFull ? (HasBonus ? "_bonus" : "_full") + Stuck : HasBonus ? "_bonus" : _startingAmount < amount ? "_full" : "_empty";
}
