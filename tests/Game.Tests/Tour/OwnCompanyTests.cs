/*
 * Walks one player through the profile, a new name, achievements and looks, the steps towards
 * deleting the account, a note, news by email and the rating. The parts run in a fixed order on
 * the same player, so the name saved in Rename is the one that later readings show. Each part
 * opens its window, acts on it and reads it after each step.
 */
namespace GameTests;

/// <summary>Reads what players do with their own name, looks, honours and account.</summary>
public sealed class OwnCompanyTests : CompanyReader
{
    static readonly string[] _stats = ["games_completed", "bingos", "daubs", "cards", "power_ups", "pieces"];

    [Fact]
    public void What_players_say_of_themselves_says_what_is_written_down() => Tell("company-me", days: 1, () =>
    {
        Give.Cell(play, "payouts_milestones", 1, "claims", 14);
        Give.Cell(play, "personal", "", "economy_level", 3);
        // The stats get 1200, 1201 and so on up to 1205, so that two of them shown in each other's
        // place would change what is read.
        foreach ((int place, string stat) in _stats.Index())
            Give.Cell(play, "stats", stat, "c", 1200 + place);
        ModalProfile.Make(ModalProfile.ProfileTabs.Profile);
        Read("profile");
        Rename();
        ReadOn("profile, with another name");
        Honours();
        Close();
        Account();
        Rate();
    });

    void Rename()
    {
        ModalSetName.Make();
        Read("name");
        // Each name replaces the one before and is read without being saved. Only the last is
        // still in the field when save is tapped.
        foreach (string name in (string[])["J", "sh1t", "Joanna of the Seventh Sea", "Joanna"])
        {
            Window.GetBelow<TextField>()!.Value = name;
            ReadOn($"name: {name}");
        }
        Tap("panel/paper/save");
        play.Host.Run(1);
    }

    void Honours()
    {
        foreach (string tab in (string[])["achievements", "looks"])
        {
            Tap($"panel/paper/StateLoaded/tabs/{tab}");
            ReadOn(tab);
            if (tab != "achievements")
                continue;
            foreach (string claim in (string[])["first", "second"])
            {
                // Looked up anew for each claim, since an achievement that has been claimed should
                // no longer be in this state. First fails when none is left to claim.
                VuzavoviAchievements due = Window.GetAllBelow<VuzavoviAchievements>().First(static one => one.state?.GetType().Name == "StateClaimable");
                ScrollTo(due.Object);
                Count($"{claim} achievement", () =>
                {
                    due.tapClaim();
                    play.Host.Run(2);
                });
                ReadOn($"{claim} achievement");
            }
        }
    }

    void Account()
    {
        ModalDeleteAccount.Make();
        Read("delete");
        // Each state has its own delete button, and tapping it leads to the next state. After
        // both, StateLastChance is open.
        foreach (string step in (string[])["Default", "AreYouSure"])
        {
            Tap($"panel/paper/State{step}/delete");
            ReadOn($"delete, after {step}");
        }
        // Answers with keep, so the player goes on to the windows below.
        Tap("panel/paper/StateLastChance/keep");
        ModalHelp.Make(ModalHelp.Note);
        Read("note");
        Window.GetBelow<TextField>()!.Value = "More foxes!";
        Tap("panel/paper/StateNote/send");
        ReadOn("note, sent");
        Close();
        ModalEmailOptIn.Make();
        Read("news by email");
        Window.GetBelow<TextField>()!.Value = "ann@example.org";
        Tap("panel/paper/StateDefault/send");
        ReadOn("news by email, wanted");
        Close();
    }

    /// <summary>Somebody who likes the game, and somebody who doesn't, before and after they have seen it.</summary>
    void Rate()
    {
        foreach (int stars in (int[])[5, 3])
        {
            // Set back for each pass, so that the second rating begins from the same state as the
            // first.
            Give.Cell(play, "personal", "", "rating_state", 0);
            ModalRating.Make();
            Read($"rating, {stars} stars");
            // The window is held on to, because the same one is asked, given its stars and closed.
            ModalRating window = (ModalRating)MonoModal.OpenModals[^1];
            window.tapEnjoying();
            ReadOn($"rating, {stars} stars: asked");
            window.tapRating(stars);
            ReadOn($"rating, {stars} stars: given");
            window.close();
            play.Host.Run(1);
        }
    }
}
