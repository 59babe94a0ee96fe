namespace Ridar;

/// <summary>The player's own link: whoever comes to the game by it brings them prizes.</summary>
public sealed class ReferralLink : Component
{
    [Field] Text _link;
    [Field] SceneObject _copied;

    protected override void Start()
    {
        _link.Value = $"zemb-ridar://ref/{Game.Me!.id}";
        _copied.Active = false;
    }

    public void tapCopy()
    {
        Input.Host?.Clipboard = _link.Value;
        _copied.Active = true;
    }
}
