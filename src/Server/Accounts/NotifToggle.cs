namespace GameServer;

/// <summary>The field is named the wrong way round: 1 allows notifications.</summary>
sealed class NotifToggle : Command
{
    protected override void Run() => Me.Personal["notifs_disabled"] = Flag("disable") ? 0 : 1;
}
