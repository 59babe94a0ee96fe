/*
 * Brings the frame unlock window and the profile window into the states that are to be looked at,
 * each given a name.
 */
namespace GameTests;

static class ProfileStops
{
    [Stop("modal_frame_unlock")]
    static void Frame() => ModalFrameUnlock.Make(15);

    [Stop("modal_profile")]
    static IEnumerable<string> Tabs(Play play)
    {
        Give.Cell(play, "customizations", 9, "sent", 1); // waits among the gifts
        foreach (ModalProfile.ProfileTabs tab in Enum.GetValues<ModalProfile.ProfileTabs>())
        {
            ModalProfile.Make(tab);
            play.Host.Run(2);
            yield return tab.ToString();
            // This tab has further kinds that only a tap leads to. The lookup takes the topmost
            // window, so nothing may lie over the profile.
            if (tab == ModalProfile.ProfileTabs.Frames)
            {
                play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/StateLoaded/pages/StateAvatarFrames/kinds/frames")!);
                play.Host.Run(1);
                yield return "worn";
                play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/StateLoaded/pages/StateAvatarFrames/kinds/signs")!);
                play.Host.Run(1);
                yield return "signs";
            }
            // An iterator gets here only when the next state is asked for, so the window stands as
            // long as its state is in use.
            MonoModal.OpenModals[^1].Object.Destroy();
        }
        ModalProfile.Make(ModalProfile.ProfileTabs.Profile, VexmorAuthorityServer.Singleton.get<User>("1000005"));
        play.Host.Run(2);
        yield return "other";
    }
}
