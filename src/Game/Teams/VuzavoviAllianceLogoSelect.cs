/*
 * Shows one crest and reports a tap on it. The tap only plays a sound and raises onLogoSelected;
 * the look changes when setSelected is called, so whoever listens must mark the new crest and
 * unmark the one before.
 */
namespace Ridar;

/// <summary>One of the crests to choose from.</summary>
public sealed class VuzavoviAllianceLogoSelect : MonoVuzavovi
{
    [Field] Image _logoImage;
    [Field] Sound _onSelectedSfx;

    public event Action<VuzavoviAllianceLogoSelect>? onLogoSelected;

    public override void initData(TypeRow row)
    {
        base.initData(row);
        Helpers.SetContent(_logoImage, row.getString("sprite"));
        toState<StateIdle>();
    }

    public void tapSelectLogo()
    {
        SoundPlayer.PlaySoundClip(_onSelectedSfx);
        onLogoSelected?.Invoke(this);
    }

    public void setSelected(bool selected) => toState(selected ? typeof(StateSelected) : typeof(StateIdle));

    sealed class StateSelected : MonoState<VuzavoviAllianceLogoSelect>;

    sealed class StateIdle : MonoState<VuzavoviAllianceLogoSelect>;
}
