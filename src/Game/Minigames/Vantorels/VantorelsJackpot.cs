namespace Ridar;

/// <summary>The mountain pays most on its summit, to those who have brought all bingos.</summary>
sealed class VantorelsJackpot : EventJackpot
{
    public override string PrefabKey => ModalEventMinigameVantorels1.PrefabKey;

    public override VexmorML Of(ExchangeNode room, int cardCount, double cost) =>
        ModalEventMinigameVantorels1.MountainOf(room.sequenceNumber) is { } mountain &&
        Vantorels.getJackpotPayouts(mountain.id, Mountain.MostBingos, (float)cost) is [.., var summit] ? Coins(summit) : VexmorML.Make("[]");
}
