namespace Ridar;

/// <summary>The rally pays most for five cars, and as many times as there are bingos.</summary>
sealed class DuvessaJackpot : EventJackpot
{
    public override int Group => Constants.EventBingoRoomGroups.Duvessa;

    public override VexmorML Of(ExchangeNode room, int cardCount, double cost) =>
        Coins(TypeSelect.Select("event_duvessa_prizes")!.where("payout_type", "=", "5Car").rows.First().getVXM("payout", ModalEventMinigameBase.RewardMultiplier * cardCount));
}
