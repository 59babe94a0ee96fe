/*
 * Checks that a visit through ModalFacebookLikeUs pays five gems the first time only, and that a
 * player marked as having tapped isn't asked again. The outside page is played by ModalInPlaceOf.
 */
namespace GameTests;

public sealed class LikeUsTests
{
    [Fact]
    public void A_visit_to_the_page_pays_once()
    {
        using Play play = Followers.Everything();
        VexmorRow gems = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.Gems);
        int before = gems.getInt("amount");
        // Both visits end at before + 5: the first adds the gems and leaves the lobby alone, the
        // second adds none and leaves one window over it.
        for (int visit = 1; visit <= 2; visit++)
        {
            ModalFacebookLikeUs.Make();
            play.Host.Run(2);
            play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/buttons/yes")!);
            play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalInPlaceOf);
            play.Host.Run(2);
            play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/first")!);
            if (visit == 1)
                Assert.Equal(before, play.TakeWatching(Constants.Currencies.Gems));
            play.Host.Run(2);
            Assert.Equal(before + 5, gems.getInt("amount"));
            Assert.Equal(visit, MonoModal.OpenModals.Count); // without a reward it stays for the player to close
        }
        Assert.False(ModalFacebookLikeUs.ShouldShowModal);
    }

    [Fact]
    public void Whoever_has_been_there_isnt_asked_again()
    {
        using Play play = Followers.Everything();
        Assert.True(ModalFacebookLikeUs.ShouldShowModal);
        Give.Cell(play, "personal", "", "facebook_like_us_tapped", 1);
        Assert.False(ModalFacebookLikeUs.ShouldShowModal);
    }
}
