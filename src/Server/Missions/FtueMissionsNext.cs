namespace GameServer;

/// <summary>The game has seen that the player's last first mission is finished.</summary>
sealed class FtueMissionsNext : Command
{
    protected override void Run()
    {
        if (Me[FirstMissions.Table].Find(Int("missionType"))?.Int("active") != 1 || !Rules.Row(FirstMissions.Table, Int("missionType")).Rule("req_ml", Rules).canAfford())
            Refuse("the mission is not finished");
        new FirstMissions(Call).Advance();
    }
}
