namespace Ridar;

/// <summary>There are enough bucks for a prize.</summary>
sealed class KeshBucksConversion : LobbyStep
{
    public override string Name => "keshBucksConversion";
    public override bool IsDue => ModalKeshBucksConversion.ConversionAvailable();

    public override Task Run() => ModalKeshBucksConversion.Make();
}
