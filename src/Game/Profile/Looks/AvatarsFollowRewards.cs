/*
 * Narrows the rows of "customizations" to the avatars' group, and equips one by sending its number
 * together with that group.
 */
namespace Ridar;

sealed class AvatarsFollowRewards() : LooksFollowRewards("customizations")
{
    internal const int Avatars = 2;

    public override int order => 16;

    protected override bool IsOne(TypeRow look) => look.getInt("group") == Avatars;

    protected override ServerBase.ServerCommand Equip(int id) => new Server.CustomizationEquip(id, Avatars);
}
