namespace GameServer;

/// <summary>The player's picture gets a frame, or with 0 the one that everybody has.</summary>
sealed class AvatarFrameSet : Command
{
    protected override void Run()
    {
        int frame = Int("frameType");
        if (frame != 0 && (Design["frames"][frame] == null || Me["frames"][frame].Int("amount") < 1))
            Refuse("the player doesn't have it");
        Me.Main["avatar_frame"] = frame;
    }
}
