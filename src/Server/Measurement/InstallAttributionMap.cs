namespace GameServer;

/// <summary>By which install the service that knows where players came from knows this one.</summary>
sealed class InstallAttributionMap : Command
{
    const int Longest = 64;

    protected override void Run()
    {
        if (!ClientReports.Wants(Me))
            Refuse("the player does not want to be measured");
        if (Text("attributionId") is { Length: <= Longest } install)
            Me["attribution"][""]["install"] = install;
        else
            Refuse("no install has such a name");
    }
}
