namespace Ridar;

/// <summary>The next of three passes in a row begins when its player comes to the lobby.</summary>
sealed class CheckGoldenPassRollover : LobbyStep
{
    public override string Name => "checkGoldenPassRollover";

    /// <summary>Also ends the player's first pass. Nothing of it is seen but what is left to take.</summary>
    public override async Task Run()
    {
        await BingoPass.TryRolloverGoldenPass();
        await BingoPass.CheckFTUEGoldenPassEnd();
    }
}
