namespace GameServer;

/// <summary>The player's first sign on a new day brings new missions.</summary>
sealed class MissionDay : NewDay
{
    public override void Begin(int day) => new MissionBook(Call).Turn();
}
