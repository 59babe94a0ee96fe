/*
 * Fills one of three lists when its tab is tapped: avatars and frames share one tray, name signs
 * have their own. Open shows the right list and scrolls it back, then the tray is refilled with
 * items that handle their own taps. Items report when a request starts and ends, and the page
 * blocks input in between.
 */
namespace Ridar;

/// <summary>The page of the own profile where players change their picture and its frame, and see what their name can stand on.</summary>
public sealed class ProfileLooks : Component
{
    [Field] MonoTray2 _tray;
    [Field] Group _list;

    /// <summary>Only where players look through all that they have.</summary>
    [Field] MonoTray2? _signs;
    [Field] Group? _signList;
    [Field] Template _avatar, _ownPicture, _frame;

    /// <summary>
    /// Ends the pause taken last; does nothing until there has been one.
    /// </summary>
    Action _release = static () => { };

    public void tapAvatarTab()
    {
        Open(_list);
        bool mayUpload = Game.Me!.personal.getInt("upload_banned") <= 0;
        // False sorts before true, so descending order puts the player's own picture first, and
        // the stable sort leaves the rest in order. A positive upload_banned drops that entry.
        IEnumerable<TypeRow> ownFirst = Customizations.Of(Constants.Avatars.AvatarCustomizationSlotId).Where(look => mayUpload || !IsOwn(look)).OrderByDescending(IsOwn);
        _tray.refillWith<VuzavoviCustomizationDisplay, TypeRow>(ownFirst, (item, look) =>
        {
            item.initialize(look);
            item.requestPause += Pause;
            item.releasePause += Release;
        }, look => (IsOwn(look) ? _ownPicture : _avatar).Create(_tray.Object).Get<VuzavoviCustomizationDisplay>());
    }

    public void tapFrameTab()
    {
        Open(_list);
        // The leading null is the default frame, which has no row.
        _tray.refillWith<VuzavoviProfileAvatarFrame, TypeRow?>([null, .. TypeSelect.Select("frames")!], (item, frame) =>
        {
            item.setFrame(frame);
            item.onSelectingFrame += isSelecting => _list.TakesTaps = !isSelecting;
        }, _ => _frame.Create(_tray.Object).Get<VuzavoviProfileAvatarFrame>());
    }

    public void tapSignTab()
    {
        // The sign fields may be empty, so this tab needs a page that has both.
        Open(_signList!);
        _signs!.refillWith<VuzavoviProfileNameTag, TypeRow>(TypeSelect.Select("name_tags")!.OrderByDescending(static sign => sign.getInt("priority")),
            static (item, sign) => item.initialize(sign));
    }

    void Open(Group list)
    {
        _list.Object.Active = list == _list;
        _signList?.Object.Active = list == _signList;
        list.Object.GetBelow<ScrollView>()!.Progress = default;
    }

    static bool IsOwn(TypeRow look) => look.id == Constants.Avatars.CustomAvatarCustomizationId;

    void Pause()
    {
        // Ends an earlier pause before its release function is overwritten and lost.
        _release();
        _release = Object.GetAbove<MonoModal>()!.interactabilityPause(0);
    }

    void Release() => _release();
}
