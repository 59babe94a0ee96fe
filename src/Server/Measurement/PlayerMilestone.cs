namespace GameServer;

/// <summary>The player has climbed the next step of the ladder.</summary>
sealed class PlayerMilestone : MeasuringCommand
{
    protected override void Measure()
    {
        DesignRow next = Find("player_milestones", Me.Personal.Int("player_milestone") + 1);
        Check(next["ml"]);
        Me.Personal["player_milestone"] = next.Id;
    }
}
