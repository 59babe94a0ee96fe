using static Common.Constants;

namespace Ridar;

/// <summary>What players have to play with in the small games of events.</summary>
public static class EventPlays
{
    public static PayoutsMilestones? TrackOf(ExchangeNode group) =>
        group.typeRow.hasColumn("payouts_milestones_id") && group.typeRow.getInt("payouts_milestones_id") is > 0 and var id ? PayoutsMilestones.Get(id) : null;

    /// <summary>The key of the window in which the event's game is played this time; null when it has none.</summary>
    public static string? GameOf(ExchangeNode group) => group.typeRow.hasColumn("minigame_prefab") &&
        Helpers.EventTheme(group.typeRow) is { } theme && theme.hasColumn("minigame_prefab") &&
        theme.getString("minigame_prefab") is { Length: > 0 } key && Helpers.GetPrefabRow(key) != null ? key : null;

    /// <summary>Each bingo of the last rounds is one; all others are bought with what the rounds bring.</summary>
    public static bool ArePaidByRounds(ExchangeNode group) => group.typeId is EventBingoRoomGroups.Vantorels or EventBingoRoomGroups.Corvadi or EventBingoRoomGroups.Duvessa;

    /// <summary>What players pay for each play with things that they found on their cards; null where they play with bingos.</summary>
    public static ExchangeNode? PullOf(ExchangeNode group) => group.typeId switch
    {
        EventBingoRoomGroups.Quaddle => Pull(ExchangeIds.EventQuaddlePulls),
        EventBingoRoomGroups.Oskerin => Pull(ExchangeIds.EventOskerinPulls),
        EventBingoRoomGroups.Brimlet => Pull(ExchangeIds.EventBrimletPulls),
        EventBingoRoomGroups.Lunnet => Pull(ExchangeIds.EventLunnetPulls),
        EventBingoRoomGroups.Fennowtap => Pull(ExchangeIds.EventFennowPulls),
        _ => null,
    };

    static ExchangeNode? Pull(int exchange) => Exchanges.Get(exchange).getNode(1);

    /// <summary>How often the player can pay for that.</summary>
    public static int Pulls(ExchangeNode pull) => pull.getCost() is { tokens: [VexmorMLLeaf price, ..] } && price.target() is > 0 and var each
        ? (int)Math.Floor(price.progress() / each) : 0;

    /// <summary>What the player has to play with.</summary>
    public static int Waiting(ExchangeNode group, PayoutsMilestones? track) =>
        PullOf(group) is { } pull ? pull.isClaimable() ? 1 : 0 :
        ArePaidByRounds(group) ? Math.Min(1, group.vexmorRow.getInt("plays")) :
        track == null ? 0 : track.progress - group.vexmorRow.getInt("amount_confirmed");
}
