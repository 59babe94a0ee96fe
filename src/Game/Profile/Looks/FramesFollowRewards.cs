/*
 * Works on the table "frames", where a frame's number alone is enough to equip it.
 */
namespace Ridar;

sealed class FramesFollowRewards() : LooksFollowRewards("frames")
{
    public override int order => 15;

    protected override ServerBase.ServerCommand Equip(int id) => new Server.AvatarFrameSet(id);
}
