/*
 * Lists one sign with the player's name on it and says whether it is locked, waiting, owned or
 * worn. Nothing is equipped here: the worn sign is the one SharedNameTag.BestOf picks, so a tap
 * only opens the gifts or explains. Changes to the player's signs run Show again.
 */
namespace Ridar;

/// <summary>A sign for the player's name. The best one that they have is worn by itself.</summary>
public sealed class VuzavoviProfileNameTag : MonoVuzavovi
{
    [Field] SharedNameTag _tag;
    [Field] Text _name;

    TypeRow _sign = null!;

    static VexmorRowSet Signs => Game.Me!.getRowSet("name_tags");

    public void initialize(TypeRow sign)
    {
        _sign = sign;
        // The order matters: the first call writes the name and shows the best sign, the second
        // puts this sign in its place.
        _tag.initialize(Game.Me!);
        _tag.overrideNameTag(sign.id);
        // Removed before it is added, so that a repeated initialize leaves one handler.
        Signs.OnFrameAfterChange -= Show;
        Signs.OnFrameAfterChange += Show; // a better one may come among the gifts
        Show();
    }

    void Show()
    {
        bool isMissing = !SharedNameTag.Has(Game.Me!, _sign), isWaiting = isMissing && LookHints.IsWaiting(_sign), isLocked = isMissing && !isWaiting;
        _tag.Object.GetOrAdd<Group>().Grey = isLocked ? SharedAvatarDisplay.Grey : 0;
        _name.Value = _sign.getStringLocalized(isLocked ? "description" : "name");
        toState(isWaiting ? typeof(StateWaiting) : isLocked ? typeof(StateLocked) : SharedNameTag.BestOf(Game.Me!) == _sign ? typeof(StateWorn) : typeof(StateOwned));
    }

    public void tapMe()
    {
        if (state is StateWaiting)
            LookHints.OpenGifts();
        else if (state is StateLocked)
            LookHints.Show(_sign, Object);
        else
            TooltipFactory.CreateTooltipText(new StringLocalized("Your name always hangs on your best sign.").value, Object, TooltipBase.Orientation.North);
    }

    protected override void OnDestroy()
    {
        // Signs reads from Game.Me, which may already be gone when this is destroyed.
        if (Game.Me != null)
            Signs.OnFrameAfterChange -= Show;
        base.OnDestroy();
    }

    sealed class StateLocked : MonoState;

    sealed class StateWaiting : MonoState;

    sealed class StateOwned : MonoState;

    sealed class StateWorn : MonoState;
}
