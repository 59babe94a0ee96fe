namespace Ridar;

/// <summary>Offers four cards on one page, and then shows where that can be changed.</summary>
public sealed class Modal4CardLayoutEducation : MonoModal
{
    public static Task Make(Action<Modal4CardLayoutEducation>? initialization = null, string prefabkey = "modal_education_4_card_layout") =>
        Make<Modal4CardLayoutEducation>(initialization, prefabkey);

    public void tapTryOut()
    {
        _ = new Server.ToggleFourCardLayout(true);
        close();
    }

    public override void close()
    {
        OpenModals.OfType<IShowsCardSettings>().LastOrDefault()?.playFourCardSettingsToolTip();
        base.close();
    }
}
