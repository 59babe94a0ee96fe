using static Common.Constants;

namespace Ridar;

/// <summary>What the round has brought so far, as the steps show it, and what the player has with it.</summary>
public sealed partial class ModalPostGame
{
    const float CountTime = 0.25f;

    [Field] PolishingTextTween _bingoTokenInventoryItem, _powerupsInventoryItem, _skelpinInventoryItem;
    [Field] Image _skelpinActiveCurrency;

    /// <summary>The player's coins, where those of the round go in the end.</summary>
    [Field] SharedInventoryVexmorRow _purse;

    /// <summary>Where steps let things fly to.</summary>
    [Field] public SceneObject tokenTweenTarget { get; private set; }
    [Field] public SceneObject powerupTweenTarget { get; private set; }
    [Field] public SceneObject skelpinTweenTarget { get; private set; }

    int _tokensBefore;
    float _totalTokensEarned, _totalPowerupsEarned, _totalSkelpinCurrencyEarned;

    public float totalTokensEarned => _totalTokensEarned;
    public float totalPowerupsEarned => _totalPowerupsEarned;
    public SharedInventoryVexmorRow purse => _purse;

    public void addTokensEarned(int amount, Action? callback = null, PolishingTextTween.AnimationMode animationMode = PolishingTextTween.AnimationMode.Default) =>
        Count(_bingoTokenInventoryItem, _totalTokensEarned += amount, callback, animationMode);

    public void addPowerupsEarned(int amount, Action? callback = null, PolishingTextTween.AnimationMode animationMode = PolishingTextTween.AnimationMode.Default) =>
        Count(_powerupsInventoryItem, _totalPowerupsEarned += amount, callback, animationMode);

    public void addSkelpinCurrencyEarned(int amount, Action? callback = null, PolishingTextTween.AnimationMode animationMode = PolishingTextTween.AnimationMode.Default) =>
        Count(_skelpinInventoryItem, _totalSkelpinCurrencyEarned += Math.Min(amount, raceLeft), callback, animationMode);

    /// <summary>What the round has brought in the race, and nothing has shown. Who comes to the finish by some bingos gets no further by the others.</summary>
    public int raceLeft => _playerBalance.Of<SkelpinBalances>().won - (int)_totalSkelpinCurrencyEarned;

    static void Count(PolishingTextTween counter, float total, Action? callback, PolishingTextTween.AnimationMode mode) => counter.setValue(total, mode, callback, CountTime);

    /// <summary>Counts in what no step has shown. What else a round may bring has a window of its own.</summary>
    public void Settle()
    {
        addTokensEarned(Won(static cell => cell is { rowSet: "currencies", rowKey: "1" }) - (int)_totalTokensEarned);
        addPowerupsEarned(Won(static cell => cell.rowSet == "power_ups") - (int)_totalPowerupsEarned);
        addSkelpinCurrencyEarned(raceLeft);
    }

    int Won(Func<VexmorMLLeafCell, bool> counts) =>
        (int)Math.Round(_bingoGameInfo.totalPostGamePayout.Where(counts).Sum(static cell => cell.target()));

    /// <summary>The purse counts to what the player had and won.</summary>
    public void FillPurse(float seconds) => _purse.hardSetValue(_tokensBefore + (int)_totalTokensEarned, PolishingTextTween.AnimationMode.Always, duration: seconds);

    /// <summary>The round's coins come in here; what its event's game has paid before is there already.</summary>
    void InitializePurse()
    {
        _tokensBefore = Game.Me!.getRowSet("currencies").getOrCreate(Currencies.BingoToken).getInt("amount") - _playerBalance.tokensWon;
        _purse.hardSetValue(_tokensBefore);
    }

    void InitializeCounters()
    {
        foreach (PolishingTextTween counter in (ReadOnlySpan<PolishingTextTween>)[_bingoTokenInventoryItem, _powerupsInventoryItem, _skelpinInventoryItem])
            counter.setValue(0);
        bool races = Skelpin.countsRound;
        skelpinTweenTarget.Parent!.Active = races;
        if (races)
            Helpers.SetContent(_skelpinActiveCurrency, Skelpin.CurrenctActiveCurreny);
    }

    /// <summary>Lucky balls have counted while the round was played.</summary>
    void setBonusCheeseAmount()
    {
        if (Skelpin.Cup is not { } cup || Context.Get<BingoCards>() is not { } cards)
            return;
        VexmorMLNode bonus = cup.getVXM("payout_bonus_cheese");
        bonus.multiplyBy(cards.bingoCards.Sum(static card => card.skelpinBonusAmount) * _bingoGameInfo.raceMultiplier());
        addSkelpinCurrencyEarned((int)bonus.target(), animationMode: PolishingTextTween.AnimationMode.Never);
    }
}
