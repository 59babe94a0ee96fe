/*
 * Replaces the tap of a normal customization with a question: choose a picture, or wear the one
 * already sent. Choosing goes from Ask through the gallery to Chosen, which loads, uploads and
 * then equips it through the base class. The pause from the tap and the claim on advertisements
 * both last across these callbacks, so each ending has to give them back.
 */
namespace Ridar;

/// <summary>A picture of the player's own. A tap lets them choose one, which is made small and sent, or wear the one that they have sent.</summary>
public sealed class VuzavoviCustomizationDisplayCustomAvatar : VuzavoviCustomizationDisplay
{
    static string Own => Game.Me!.defaultRow.getString("own_image");

    /// <summary>
    /// An empty text and "0" both mean that no picture has been sent.
    /// </summary>
    static bool hasSetCustomIcon => Own is not ("" or "0");

    protected override void setIcon()
    {
        if (hasSetCustomIcon)
            _display.setPicture(Helpers.PictureAddress(Own));
        else
            base.setIcon();
    }

    protected override void handleEquipSelection()
    {
        // Wearing is offered only for a sent picture that isn't on; otherwise the second callback
        // just ends the pause.
        bool mayWear = hasSetCustomIcon && state is not StateEquipped;
        ModalConfirm.Make(new(mayWear ? "Wear your picture, or choose another one?" : hasSetCustomIcon ? "Choose another picture?" : "Use a picture of your own?"),
            Ask, mayWear ? Equip : Release, confirm => confirm.setButtonText(new("Choose"), mayWear ? new("Wear") : null).setLeaveCallback(Release));
    }

    /// <summary>No advertisement may greet who comes back from their pictures.</summary>
    void Ask()
    {
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        if (PhotoImporter.GetImageFromGallery(Chosen, new StringLocalized("Choose a picture").value) != PhotoImporter.Permission.Granted)
        {
            // Without access, Chosen is called with null to give back the advertisement claim and
            // the pause.
            Chosen(null);
            ModalMessage.Refuse(new("Pictures can't be opened here."));
        }
    }

    async void Chosen(string? path)
    {
        // First of all, so that a cancelled choice gives the claim back too.
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        if (path == null || !Exists(this))
        {
            Release();
            return;
        }
        toState<StateLoading>();
        // A picture that can't be loaded is null and stops the condition before anything is sent.
        bool isSent = await PhotoImporter.LoadImageAtPath(path, Constants.Avatars.AvatarSize) is { } picture && await OwnPicture.Send(picture);
        if (!isSent)
            await ModalMessage.Refuse(new("This picture can't be used. Try another one."));
        // Equip releases the pause itself after its own request; the other two endings do it here.
        if (!Exists(this))
            Release();
        else if (isSent)
            Equip();
        else
        {
            Release();
            slotUpdated();
        }
    }
}
