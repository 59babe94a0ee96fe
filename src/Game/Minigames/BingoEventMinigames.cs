using static Ridar.Constants;

namespace Ridar;

/// <summary>Opens the minigame of an event room when the round brought something to play with.</summary>
sealed class BingoEventMinigames : RoundPart
{
    protected override void Begins(BingoState.ParentState state)
    {
        if (state is BingoState.StateBeforePostGame && Info.bingoRoomExchange.parent is { typeRow: not null } group)
            Offer(state, group);
    }

    void Offer(BingoState.ParentState state, ExchangeNode group)
    {
        if (group.typeRow.hasColumn("minigame_prefab"))
        {
            PayoutsMilestones? track = group.typeRow.getInt("payouts_milestones_id") is > 0 and var id ? PayoutsMilestones.Get(id) : null;
            int amount = Amount(group, track);
            string key = Info.themeTRow is { } theme && theme.hasColumn("minigame_prefab") ? theme.getString("minigame_prefab") : "";
            if (amount > 0 && key != "")
                ModalEventMinigameBase.Make(key, track, group, amount, state.addThread());
        }
        else if (Info.isFTUEVantorelGame && Info.bingosClaimed.Count > 0)
            ModalEventMinigameBase.Make("modal_event_minigame_vantorels", null, group, 1, state.addThread());
    }

    int Amount(ExchangeNode group, PayoutsMilestones? track) => group.typeId is EventBingoRoomGroups.Vantorels or EventBingoRoomGroups.Corvadi or EventBingoRoomGroups.Duvessa
        ? Info.bingosClaimed.Count > 0 ? 1 : 0
        : Waiting(group, track);

    /// <summary>What the player has to play with in the game of an event.</summary>
    public static int Waiting(ExchangeNode group, PayoutsMilestones? track)
    {
        return group.typeId switch
        {
            EventBingoRoomGroups.Quaddle => Pull(ExchangeIds.EventQuaddlePulls),
            EventBingoRoomGroups.Oskerin => Pull(ExchangeIds.EventOskerinPulls),
            EventBingoRoomGroups.Brimlet => Pull(ExchangeIds.EventBrimletPulls),
            EventBingoRoomGroups.Lunnet => Pull(ExchangeIds.EventLunnetPulls),
            EventBingoRoomGroups.Fennowtap => Pull(ExchangeIds.EventFennowPulls),
            _ => track == null ? 0 : track.progress - group.vexmorRow.getInt("amount_confirmed"),
        };

        static int Pull(int exchange) => Exchanges.Get(exchange).getNode(1)?.isClaimable() == true ? 1 : 0;
    }
}
