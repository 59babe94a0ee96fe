/*
 * Makes an icon for each feature that counts something in this round and passes on to them what
 * happens. Begin fills the list that the other methods go through, so it must run before them.
 */
namespace Ridar;

/// <summary>What other features count in the room.</summary>
public sealed class RoomProgress : RoomPart
{
    /// <summary>Their icons hang among what the player can use.</summary>
    [Field] SceneObject _progressIconsParent;
    [Field] Color _progressTrailColour;

    readonly List<RoomProgressIcon> _progressIcons = [];

    public override void Begin()
    {
        foreach (RoomProgressIcon kind in Features.Of<RoomProgressIcon>())
        {
            if (!kind.IsDue(bingoGameInfo))
                continue;
            string name = kind.GetType().Name;
            // The slash keeps a longer name with the same ending from matching. Without a matching
            // template First throws, so each class that is due needs one.
            var icon = Template.Create(Assets.Names<Template>().First(template => template.EndsWith($"/{name}")), _progressIconsParent).Get<RoomProgressIcon>()!;
            icon.initialize(Room, bingoGameInfo);
            _progressIcons.Add(icon);
        }
    }

    internal Sequence animateIntro()
    {
        Sequence sequence = new Sequence().Owner(this);
        // Appended, so the icons come one after another.
        foreach (RoomProgressIcon icon in _progressIcons)
            sequence.Append(icon.animateIntro());
        return sequence;
    }

    /// <summary>A found item flies from its cell to whoever counts it.</summary>
    internal Sequence animateToProgress(BingoCardItems.CardItem item)
    {
        // Trails to several icons fly together, and each icon counts the item only on arrival. If
        // none takes it, the sequence stays empty.
        Sequence sequence = new Sequence().Owner(this);
        foreach (RoomProgressIcon icon in _progressIcons)
            if (icon.Takes(item))
                sequence.Join(Trails.animateTrail(Cards.View(item.cell).Object, icon.Object, _progressTrailColour).Append(() => icon.itemCollected(item)));
        return sequence;
    }

    internal void UpdateProgress()
    {
        foreach (RoomProgressIcon icon in _progressIcons)
            icon.updateValues();
    }
}
