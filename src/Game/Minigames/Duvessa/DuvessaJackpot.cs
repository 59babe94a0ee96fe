namespace Ridar;

/// <summary>The rally pays most for five cars, and as many times as there are bingos.</summary>
sealed class DuvessaJackpot : EventJackpot
{
    public override string PrefabKey => ModalEventMinigameDuvessa.PrefabKey;

    public override VexmorML Of(ExchangeNode room, int cardCount, double cost) =>
        Coins(Duvessa.Prize("5Car", Duvessa.Worth(room.sequenceNumber) * cardCount));
}
