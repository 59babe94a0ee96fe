namespace Ridar;

/// <summary>The player's own link: whoever comes to the game by it brings them prizes.</summary>
public sealed class ReferralLink : Component
{
    [Field] Text _link, _note;
    [Field] SceneObject _copied;

    protected override void Start()
    {
        _link.Value = $"zemb-ridar://ref/{Game.Me!.id}";
        _note.Value = new StringLocalized("Bring a friend with your link: when they reach level {0}, you win prizes!",
            TypeSelect.Select("referral_rewards")!.Min(static reward => reward.getVXM("req").targetHuman())).value;
        _copied.Active = false;
    }

    public void tapCopy()
    {
        Input.Host?.Clipboard = _link.Value;
        _copied.Active = true;
    }
}
