namespace GameServer;

/// <summary>The game asks when the day's missions have run out. The new ones may be there already.</summary>
sealed class MissionsResetAll : Command
{
    protected override void Run() => new MissionBook(Call).Turn();
}
