/*
 * Shows a racer's picture and name, unselected at first, and keeps its row in typeRow for reading
 * the choice.
 */
namespace Ridar;

public sealed class VuzavoviSkelpinRat : VuzavoviSkelpinChoice
{
    [Field] Image _sprite;
    [Field] Text _name;

    public TypeRow typeRow { get; private set; } = null!;

    public void initialize(TypeRow racer)
    {
        typeRow = racer;
        Helpers.SetContent(_sprite, racer.getRaw("sprite"));
        _name.Value = racer.getString("name");
        setSelected(false);
    }
}
