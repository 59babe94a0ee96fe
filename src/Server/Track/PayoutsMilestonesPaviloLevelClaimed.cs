namespace GameServer;

/// <summary>Notes how far the player has walked on the level road: never back, and never beyond their own level.</summary>
sealed class PayoutsMilestonesPaviloLevelClaimed : Command
{
    const string Column = "last_pavilo_claimed";
    const int PlayerLevel = 1;

    protected override void Run()
    {
        int level = Int("levelClaimed");
        if (level > Me["payouts_milestones"][PlayerLevel].Int("claims"))
            Refuse("the player has not reached that level");
        Me.Personal[Column] = Math.Max(level, Me.Personal.Int(Column));
    }
}
