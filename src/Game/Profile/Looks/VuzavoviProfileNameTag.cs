namespace Ridar;

/// <summary>A sign for the player's name. The best one that they have is worn by itself.</summary>
public sealed class VuzavoviProfileNameTag : MonoVuzavovi
{
    [Field] SharedNameTag _tag;
    [Field] Text _name;

    TypeRow _sign = null!;

    public void initialize(TypeRow sign)
    {
        _sign = sign;
        _tag.initialize(Game.Me!);
        _tag.overrideNameTag(sign.id);
        bool isLocked = !SharedNameTag.Has(Game.Me!, sign);
        _tag.Object.GetOrAdd<Group>().Grey = isLocked ? SharedAvatarDisplay.Grey : 0;
        _name.Value = sign.getStringLocalized(isLocked ? "description" : "name");
        toState(isLocked ? typeof(StateLocked) : SharedNameTag.BestOf(Game.Me!) == sign ? typeof(StateWorn) : typeof(StateOwned));
    }

    public void tapMe()
    {
        if (state is StateLocked)
            LookHints.Show(_sign, Object);
        else
            TooltipFactory.CreateTooltipText(new StringLocalized("Your name always hangs on your best sign.").value, Object, TooltipBase.Orientation.North);
    }

    sealed class StateLocked : MonoState;

    sealed class StateOwned : MonoState;

    sealed class StateWorn : MonoState;
}
