/*
 * Holds the slots of one step and tells avatars where they belong on it. initialize runs when the
 * road is set out and again on arrival at a step, and keeps whether this is the current node and
 * the number of others for the tooltip. The animations return sequences that ModalMirrendo inserts
 * into its own, and subclasses override them for their prizes.
 */
using System.Numerics;

namespace Ridar;

/// <summary>One step of the road, with room for the player and some others.</summary>
public class VuzavoviMirrendoNode : MonoVuzavovi
{
    /// <summary>
    /// A dip goes down 8 and up 8 in relative moves, so the cloud ends where it began. It takes
    /// 0.25 seconds, and five loops take 1.25.
    /// </summary>
    const float Dip = 8, DipTime = 0.125f, OutTime = 0.5f, FadeTime = 0.4f;

    [Field] SceneObject _playerAvatarSlot;
    [Field] List<SceneObject> _avatarSlots;
    [Field] Group _nodeGroup;
    [Field] SceneObject? _cloud;

    /// <summary>How far to the sides who falls from here may drift.</summary>
    [Field] Vector2 _avatarOffsetRangeLeft = new(-100, -200), _avatarOffsetRangeRight = new(100, 200);
    [Field] protected StringLocalized _tooltipText = new("One more step: win a round that counts!"), _tooltipTextCurrent = new("You're here, along with {0} others."),
        _tooltipTextAlone = new("You're the only one still on the road!");
    [Field] protected SceneObject _tooltipAnchor;
    [Field] protected TooltipBase.Orientation _tooltipOrientation = TooltipBase.Orientation.NorthEast;

    int _userCount;

    public Group nodeGroup => _nodeGroup;
    protected bool _isCurrentNode { get; private set; }

    /// <summary>
    /// Avatars and slots are paired by position, as far as the shorter of the two lists goes.
    /// </summary>
    public void initialize(IReadOnlyList<VuzavoviMirrendoAvatar> avatars, VuzavoviMirrendoAvatar player, bool placeAvatars, bool isCurrent, int userCount)
    {
        (_isCurrentNode, _userCount) = (isCurrent, userCount);
        Take(player, _playerAvatarSlot);
        for (int i = 0; i < Math.Min(avatars.Count, _avatarSlots.Count); i++)
            Take(avatars[i], _avatarSlots[i]);

        void Take(VuzavoviMirrendoAvatar avatar, SceneObject slot)
        {
            // The slot is passed on even when nobody is placed, because the jump that follows
            // takes it as its target.
            avatar.setInfoFromNode(slot, _avatarOffsetRangeLeft, _avatarOffsetRangeRight);
            if (placeAvatars)
                avatar.Place();
        }
    }

    /// <summary>Nobody comes back here.</summary>
    public virtual Sequence animateOut() => new Sequence().Owner(this)
        .Append(Object.ScaleTo(0, OutTime).Ease(Ease.InCubic)).Join(_nodeGroup.FadeTo(0, FadeTime).Ease(Ease.Linear)).Append(() => _isCurrentNode = false);

    /// <summary>It gives way a little under those who land on it.</summary>
    public virtual Sequence avatarHopReaction(int loops) => _cloud == null ? new() :
        new Sequence().Owner(this).Append(_cloud.OffsetYTo(-Dip, DipTime).Relative().Ease(Ease.OutElastic))
            .Append(_cloud.OffsetYTo(Dip, DipTime).Relative().Ease(Ease.OutElastic)).Loops(loops);

    /// <summary>
    /// A node that isn't current shows the general hint. On the current one, a count of 4 names 4
    /// others, and 0 says that the player is alone.
    /// </summary>
    public virtual void openToolTip() => TooltipFactory.CreateTooltipText(
        (!_isCurrentNode ? _tooltipText : _userCount > 0 ? new(_tooltipTextCurrent.key, _userCount) : _tooltipTextAlone).value, _tooltipAnchor, _tooltipOrientation);

    /// <summary>The player takes what is here.</summary>
    public virtual Sequence animateCollection() => new();

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
