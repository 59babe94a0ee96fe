namespace Ridar;

/// <summary>The dice game pays most for five cars of one kind.</summary>
sealed class DuvessaJackpot : EventJackpot
{
    public override int Group => Constants.EventBingoRoomGroups.Duvessa;

    public override VexmorML Of(ExchangeNode room, int cardCount, double cost) =>
        TypeSelect.Select("event_duvessa_prizes")?.where("boost_id", "=", room.sequenceNumber).where("bingos", "=", cardCount).where("payout_type", "=", "5Car").first is { } prize
            ? Coins(prize.getVXM("payout", (float)cost)) : VexmorML.Make("[]");
}
