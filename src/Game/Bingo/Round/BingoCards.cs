namespace Ridar;

/// <summary>The cards of the round, with the events of all of them as one.</summary>
public sealed class BingoCards : Component
{
    /// <summary>The kind of a shot as the room's rules and the server number it. The magnet is 1 in the player's choice of ball.</summary>
    public const int BasicShot = 0, MagnetShot = 2;

    readonly List<BingoCard> _bingoCards = [];

    public event Action<Daub>? onDaub;

    /// <summary>Once everybody who collects something has heard of the daub.</summary>
    public event Action<Daub>? onAfterDaub;
    public event Action<BingoCardCell>? onBadDaub;
    public event Action<IReadOnlyList<Bingo>>? onBingosClaimed;
    public event Action<IReadOnlyList<Bingo>>? onAfterBingosClaimed;

    public IReadOnlyList<BingoCard> bingoCards => _bingoCards;
    public bool allBingoed => _bingoCards.TrueForAll(static card => card.bingosClaimed > 0);
    public bool allBingoedOrPending => _bingoCards.TrueForAll(static card => card.totalBingoCount > 0);

    protected override void OnCreate() => Get<BingoGameGenerator>()!.onGameGenerated += Build;

    void Build()
    {
        foreach (BingoGameGenerator.BingoCardData data in Get<BingoGameGenerator>()!.bingoCardData)
        {
            var card = new BingoCard(_bingoCards.Count, data, Get<BingoState>()!);
            _bingoCards.Add(card);
            card.onDaub += daub =>
            {
                onDaub?.Invoke(daub);
                onAfterDaub?.Invoke(daub);
            };
            card.onBadDaub += cell => onBadDaub?.Invoke(cell);
            card.onBingosClaimed += bingos =>
            {
                onBingosClaimed?.Invoke(bingos);
                onAfterBingosClaimed?.Invoke(bingos);
            };
        }
    }

    /// <summary>
    /// The cards that such a shot can bring a bingo, the nearest first, each as often as it can have one. A shot that must win hits an instant bingo
    /// where there is nothing else.
    /// </summary>
    public List<int> InReach(int golfBallType)
    {
        int daubs = ShotRange(Get<BingoGameInfo>()!.bingoRoomRules, golfBallType).LastOrDefault();
        bool mustWin = shotMustWin;
        return [.. _bingoCards.Where(static card => card.takesShots).OrderBy(static card => card.MissingForBingo([]).Count)
            .SelectMany(card => Enumerable.Repeat(card.cardNum, Math.Max(card.InReach(daubs), mustWin && card.shotTargets.Any() ? 1 : 0)))];
    }

    /// <summary>Whether a basic or magnet shot can hit nothing but squares that win a bingo.</summary>
    public bool shotMustWin => _bingoCards.TrueForAll(static card => card.shotTargets.All(static cell => cell.Wins));

    /// <summary>Takes over what the server lets each card have after a shot.</summary>
    public void grantShotBingos(IReadOnlyList<object?> bingos)
    {
        foreach ((BingoCard card, object? most) in _bingoCards.Zip(bingos))
            card.bingosMax = card.takesShots ? Values.Int(most) : Math.Max(card.bingosMax, Values.Int(most));
    }

    /// <summary>The basic and the magnet shot: some daubs on every card that has no bingo yet.</summary>
    public void applyAdditionalDaubs(int golfBallType)
    {
        List<int> range = ShotRange(Get<BingoGameInfo>()!.bingoRoomRules, golfBallType);
        foreach (BingoCard card in _bingoCards)
            if (card.takesShots && range is [var least, var most])
                for (int left = card.canEarnBingos ? most : Rng.Int(least, Math.Max(least, most) + 1); left > 0; left--)
                    card.requestFreeDaub(BingoCardCell.DaubReason.AdditionalDaubs, true, false);
    }

    /// <summary>How many daubs a card gets, at least and at most.</summary>
    public static List<int> ShotRange(TypeRow rules, int golfBallType) =>
        (rules.getJsonList(golfBallType == MagnetShot ? "magnet_daub_range" : "additional_daub_range") ?? []).ConvertAll(Values.Int);

    public void applyMagnetGolfCallCollectAllItems()
    {
        foreach (BingoCard card in _bingoCards)
            card.forceCollectAllCardItems();
    }

    /// <summary>The cosmic shot: everything on every card.</summary>
    public void applyCosmicGolfBallDaubs()
    {
        foreach (BingoCard card in _bingoCards)
            foreach (BingoCardCell cell in card.freeCellsCopy)
                cell.forceDaub(BingoCardCell.DaubReason.AdditionalDaubs);
    }
}
