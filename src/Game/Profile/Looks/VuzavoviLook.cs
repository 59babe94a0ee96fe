namespace Ridar;

/// <summary>Something to wear, among what else is to be won. A tap says what it is.</summary>
public sealed class VuzavoviLook : MonoVuzavovi
{
    [Field] Image _picture;

    TypeRow _look = null!;

    public void initialize(TypeRow look)
    {
        _look = look;
        Helpers.SetContent(_picture, look.getString("sprite"));
    }

    public void tapMe() => LookHints.Show(_look, Object);
}
