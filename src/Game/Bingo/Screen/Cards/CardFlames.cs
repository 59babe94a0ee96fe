using System.Numerics;

namespace Ridar;

/// <summary>The flames of a burning card. They lie behind all cards, whose numbers they would hide, and go where theirs goes.</summary>
public sealed class CardFlames : Component
{
    SceneObject _card = null!;
    Group _row = null!;

    public void Follow(SceneObject card)
    {
        (_card, _row) = (card, card.Parent!.GetAbove<Group>()!);
        Update();
    }

    protected override void Update()
    {
        if (!Exists(_card))
        {
            Object.Destroy();
            return;
        }
        Object.WorldPosition = _card.WorldPosition;
        Vector2 size = _card.WorldScale / Object.Parent!.WorldScale;
        Object.Scale = new(size.X, size.Y, 1);
        Get<Group>()!.Alpha = _row.Alpha; // the card may be on the other page
    }
}
