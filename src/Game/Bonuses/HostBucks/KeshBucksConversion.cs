namespace Ridar;

/// <summary>There are enough bucks for a prize.</summary>
sealed class KeshBucksConversion : LobbyStep
{
    public override string Name => "keshBucksConversion";
    public override string After => "checkExtraPinatas";
    public override bool IsDue => ModalKeshBucksConversion.ConversionAvailable();
    public override string News => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.KeshBucks).getString("amount");

    public override Task Run() => ModalKeshBucksConversion.Make();
}
