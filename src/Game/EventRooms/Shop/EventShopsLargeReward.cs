namespace Ridar;

/// <summary>The great gift of an event shop. The player's picture wears the frame that is in it, if there is one.</summary>
public sealed class EventShopsLargeReward : Component
{
    [Field] SharedAvatarDisplay _frameIcon;

    public void initialize(VexmorMLNode payout)
    {
        VexmorMLLeafCell? frame = payout.tokens.OfType<VexmorMLLeafCell>().FirstOrDefault(static token => token.rowSet == "frames");
        _frameIcon.Object.Active = frame != null;
        if (frame != null)
            _frameIcon.setAvatarAndFrame(0, Values.IntOrZero(frame.rowKey));
    }
}
