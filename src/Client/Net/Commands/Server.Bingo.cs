/*
 * Declares the bingo round commands as nested classes of Server, each of which only passes its
 * command name, the optional before and after replies and its key and value pairs to the
 * ServerCommand constructor. The name and the keys are string literals, so renaming a class or a
 * parameter leaves them as they are, and several keys differ from the parameter they carry.
 * BingoGameBegin and BingoGameEnd also add the four card layout setting, which they take from
 * FourCardLayout and not from the caller.
 */
namespace Ridar;

public partial class Server
{
    /// <summary>
    /// The room id goes under bingoRoomType here and in BingoGameEnd, but under bingoRoomsType in
    /// BingoGameBegin, so the keys cannot be swapped between them.
    /// </summary>
    public sealed class BingoGameQuit(int bingoRoomsId, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoGameQuit", before, after, ("bingoRoomType", bingoRoomsId));

    /// <summary>
    /// The powerup id is passed as powerUpsType and the exchange id as bingoRoomsExchange. Both are
    /// plain ints, so the compiler does not notice if a caller swaps them.
    /// </summary>
    public sealed class BingoPowerupUse(int powerupId, int exchangeId, bool useInGameCost, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoPowerupUse", before, after, ("powerUpsType", powerupId), ("bingoRoomsExchange", exchangeId), ("useInGameCost", useInGameCost));

    /// <summary>A shot after the last ball.</summary>
    /// <param name="inReach">The cards that it can bring a bingo, the nearest first, each as often as it can have one.</param>
    /// <param name="mustWin">Each square that it can hit wins one.</param>
    public sealed class BingoGameAdditionalDaubs(int bingoRoomTypeId, int costFuncValue, float cardNumberCostMultiplier, List<int> inReach, bool mustWin = false,
        Reply? before = null, Reply? after = null)
        : ServerCommand("BingoGameAdditionalDaubs", before, after, ("bingoRoomTypeId", bingoRoomTypeId), ("costFuncValue", costFuncValue),
            ("cardNumberCostMultiplier", cardNumberCostMultiplier), ("inReach", inReach), ("mustWin", mustWin));

    /// <summary>
    /// The key is written fast_forward, unlike the camel case keys around it.
    /// </summary>
    public sealed class BingoSetFastForwardSetting(bool fastForward, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoSetFastForwardSetting", before, after, ("fast_forward", fastForward));

    /// <summary>
    /// Carries the wanted state rather than a flip, so the caller works out the new value first.
    /// </summary>
    public sealed class ToggleFourCardLayout(bool enabled, Reply? before = null, Reply? after = null)
        : ServerCommand("ToggleFourCardLayout", before, after, ("enabled", enabled));

    public sealed class ToggleAutoPowerUps(bool enabled, Reply? before = null, Reply? after = null)
        : ServerCommand("ToggleAutoPowerUps", before, after, ("enabled", enabled));

    public sealed class BingoGameReimbursement(Reply? before = null, Reply? after = null) : ServerCommand("BingoGameReimbursement", before, after);

    public sealed class BingoDoubleEarnedTags(Reply? before = null, Reply? after = null) : ServerCommand("BingoDoubleEarnedTags", before, after);

    /// <summary>
    /// The id is passed under bingoEpisodeItemType, not under the parameter's own name.
    /// </summary>
    public sealed class BingoDevEpisodePiece(int bingoEpisodeItemId, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoDevEpisodePiece", before, after, ("bingoEpisodeItemType", bingoEpisodeItemId));

    /// <summary>
    /// Uses the same inReach and mustWin pair as BingoGameAdditionalDaubs, but names an expirable
    /// in place of the cost values.
    /// </summary>
    public sealed class ExpirablesGolfBallExchange(int expirableId, List<int> inReach, bool mustWin = false, Reply? before = null, Reply? after = null)
        : ServerCommand("ExpirablesGolfBallExchange", before, after, ("expirableId", expirableId), ("inReach", inReach), ("mustWin", mustWin));

    public sealed class SetLuckyShotIntroFlag(Reply? before = null, Reply? after = null) : ServerCommand("SetLuckyShotIntroFlag", before, after);

    /// <summary>
    /// Carries the same inReach and mustWin pair as the other shots, with no cost and no expirable
    /// id.
    /// </summary>
    public sealed class LogFreeLuckyShotUsed(List<int> inReach, bool mustWin = false, Reply? before = null, Reply? after = null)
        : ServerCommand("LogFreeLuckyShotUsed", before, after, ("inReach", inReach), ("mustWin", mustWin));

    public sealed class LogLuckyShotOffersSeen(Reply? before = null, Reply? after = null) : ServerCommand("LogLuckyShotOffersSeen", before, after);

    /// <summary>
    /// The layout is read while the command is being constructed, so a change of the setting
    /// between construction and sending is not picked up.
    /// </summary>
    public sealed class BingoGameBegin(int exchangeId, int roomId, int cardCount, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoGameBegin", before, after, ("bingoRoomsExchange", exchangeId), ("bingoRoomsType", roomId),
            ("cardCount", cardCount), ("fourCardLayoutEnabled", FourCardLayout));

    /// <summary>The results of a round. The server pays by what it has decided itself; these numbers are checked against that.</summary>
    public sealed class BingoGameEnd(int exchangeId, int bingoRoomsId, List<Map> bingoCardResults, int daubs, int missedDaubs,
        bool doubleXP, bool doubleCoin, bool doubleCardItem, bool usedCosmicGB, int luckyShotBingos, int luckyShotsUsed,
        int closeToBingoPreLuckyShot, int closeToBingoFirstLuckyShot, int closeToBingoSecondLuckyShot, int closeToBingoThirdLuckyShot,
        int grade, int FTUEVantorelId, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoGameEnd", before, after, ("bingoRoomsExchange", exchangeId), ("bingoRoomType", bingoRoomsId),
            ("card_results", bingoCardResults), ("daubs", daubs), ("missedDaubs", missedDaubs), ("doubleXP", doubleXP),
            ("doubleCoin", doubleCoin), ("doubleCardItem", doubleCardItem), ("usedCosmicGB", usedCosmicGB),
            ("luckyShotBingos", luckyShotBingos), ("luckyShotsUsed", luckyShotsUsed), ("closeToBingoPreLuckyShot", closeToBingoPreLuckyShot),
            ("closeToBingoFirstLuckyShot", closeToBingoFirstLuckyShot), ("closeToBingoSecondLuckyShot", closeToBingoSecondLuckyShot),
            ("closeToBingoThirdLuckyShot", closeToBingoThirdLuckyShot), ("grade", grade), ("fourCardLayoutEnabled", FourCardLayout),
            ("FTUEVantorel", FTUEVantorelId));

    /// <summary>
    /// Gives 0 when there is no Game.Me. It is read afresh on each use, so the begin and the end of
    /// one round can carry different values if the setting changes in between.
    /// </summary>
    static int FourCardLayout => Game.Me?.personal.getInt("four_card_layout") ?? 0;
}
