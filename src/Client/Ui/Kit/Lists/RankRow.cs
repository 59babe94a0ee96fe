namespace Ridar;

/// <summary>Somebody's place in a ranking: who it is, with how many points, and what that wins. The player's own row, or that of their team, stands out.</summary>
public class RankRow : MonoVuzavovi
{
    static readonly string[] Medals = ["kit/medal-gold", "kit/medal-silver", "kit/medal-bronze"];

    [Field] Text _place, _name, _points;
    [Field] Image _medal, _picture;
    [Field] MLDisplay _prizes;

    Action? _onTap;

    /// <param name="place">From 1; 0 for who has none yet.</param>
    /// <param name="onTap">What a tap on the row does, such as opening a profile.</param>
    public void initialize(int place, User who, double points, VexmorML? prize = null, Action? onTap = null) =>
        initialize(place, who.name, Helpers.imageURL(who), points, prize, who == Game.Me, onTap);

    /// <param name="picture">Whatever <see cref="Helpers.SetContent"/> takes.</param>
    public void initialize(int place, string name, object? picture, double points, VexmorML? prize = null, bool isMine = false, Action? onTap = null)
    {
        setPlace(place);
        (_name.Value, _points.Value, _onTap) = (name, Helpers.Number(points), onTap);
        Helpers.SetContent(_picture, picture);
        if (prize == null)
            _prizes.clear();
        else
            _prizes.fillDisplay(prize);
        showWhose(isMine);
    }

    public void setPlace(int place)
    {
        _place.Value = place > 0 ? Helpers.Number(place) : "–";
        _medal.Object.Active = place > 0 && place <= Medals.Length;
        if (_medal.Object.Active)
            Helpers.SetContent(_medal, Medals[place - 1]);
    }

    protected virtual void showWhose(bool isMine)
    {
        if (isMine)
            toState<StateMine>();
        else
            toState<StateOther>();
    }

    public void tapMe() => _onTap?.Invoke();

    public sealed class StateMine : MonoState<RankRow>;

    public sealed class StateOther : MonoState<RankRow>;
}
