namespace GameServer;

/// <summary>By which name the service that knows where players came from knows the player's install.</summary>
sealed class InstallAttributionMap : MeasuringCommand
{
    const int Longest = 64;

    protected override void Measure()
    {
        string install = Text("attributionId");
        if (install.Length is 0 or > Longest)
            Refuse("no install has such a name");
        Me["attribution"][""]["install"] = install;
    }
}
