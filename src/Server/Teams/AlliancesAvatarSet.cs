/*
 * Gives the player's team another logo, if the member has the right "edit_name" and the design has
 * the logo as active.
 */
namespace GameServer;

sealed class AlliancesAvatarSet : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        team.Need("edit_name");
        if (Design["alliance_avatars"][Int("allianceAvatarType")] is not { } logo || logo.Int("active") != 1)
            Refuse("there is no such logo");
        team.Data.Main["image"] = Int("allianceAvatarType");
        team.TellOthers();
    }
}
