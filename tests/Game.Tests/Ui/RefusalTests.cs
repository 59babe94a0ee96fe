/*
 * Plays through things a player may want while the server refuses one command at a time, then asks
 * for the same thing again once that is over. The table pairs each wish with the command to
 * refuse, and Want opens the windows and does the taps that lead to it. Both meet in the local
 * variable refused, which the server's options read through a lambda, so it has to be set before
 * Want is called. Windows are closed after each attempt, because the checks look at the last open
 * one.
 */
namespace GameTests;

public class RefusalTests
{
    /// <summary>What a player wants, and the command for it that the server refuses at first.</summary>
    static readonly (string Wanted, string Command)[] _refusals =
    [
        ("best teams", "TournamentsSync"), ("team", "AlliancesSync"), ("crest", "AlliancesAvatarSet"), ("rank", "AlliancesSetRank"),
        ("best teams", "TournamentsInfo"), ("best players", "TournamentsInfo"),
        ("wild card", "ExpirablesWildCard"), ("season", "MessagesOpenAttachment"),
    ];

    [Fact]
    public void A_refusal_is_told_and_the_player_can_go_on()
    {
        // The lambda below captures this variable and not its value, so a later assignment changes
        // what is refused without a new Play.
        string refused = "";
        using var play = new Play(Give.Allow(options => options with { Refuses = command => command == refused }));
        play.MakeLayers();
        Scene.Add("context").Add<AllianceSync>();
        TeamStops.Unlock(play);
        Give.Cell(play, "currencies", 1, "amount", 5000);
        Give.Cell(play, "tutorials", "ftue_teams", "seen", 1);
        play.Ask(static done => _ = new ServerBase.AlliancesCreate("Night Shift", 0, "", "", 3, 1, _ => done(), false));
        play.Time.Advance(TimeSpan.FromDays(3));
        play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done())); // others have come meanwhile

        foreach ((string wanted, string command) in _refusals)
        {
            refused = command;
            Want(play, wanted);
            // The pattern looks at the last open window, so a message that lies under another one
            // doesn't count.
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalMessage], what: $"a word about the {wanted}");
            refused = "";
            MonoModal.OpenModals[^1].close();
            play.Host.Run(1);
            // The window beneath the message must take taps again. Assert.All also passes on an
            // empty list, so a wish that leaves no window open is fine.
            Assert.All(MonoModal.OpenModals, static window => Assert.True(window.isInteractable, window.GetType().Name));
            MonoModal.CloseAll();
            if (wanted is "wild card" or "season")
                continue; // the player has neither
            Want(play, wanted);
            play.Host.Run(3);
            Assert.True(MonoModal.OpenModals is not [.., ModalMessage], wanted);
            MonoModal.CloseAll();
        }
    }

    static void Want(Play play, string wanted)
    {
        switch (wanted)
        {
            case "team": ModalTeams.Make(); break;
            case "best teams": ModalTeamsLeaderboards.Make(); break;
            case "best players": Template.Create("passes/SharedEventSeasonsLeaderboards").SetParent(CanvasManager.GetLayer(CanvasManager.Layer.UI)); break;
            case "crest":
                ModalAllianceLogoSelect.Make();
                play.Host.Run(1);
                // A logo other than the present one is picked, so that confirming is a real
                // change.
                play.Host.Tap(Window<ModalAllianceLogoSelect>().Object.GetAllBelow<VuzavoviAllianceLogoSelect>()
                    .First(logo => logo.type!.id != Values.IntOrZero(Game.Me!.alliance!.val("image"))).Object);
                Window<ModalAllianceLogoSelect>().tapConfirm();
                break;
            case "rank":
                ModalAllianceInfo.Make();
                // One of the rows may be the player's own. Waiting for a second one gives Find
                // below somebody else to promote; otherwise it would return null.
                play.Host.Until(static () => Window<ModalAllianceInfo>().Object.GetAllBelow<VuzavoviAllianceInfo>().Count > 1);
                Window<ModalAllianceInfo>().Object.GetAllBelow<VuzavoviAllianceInfo>().Find(static member => member.state is not VuzavoviAllianceInfo.StateMe)!.tapPromote();
                Window<ModalConfirm>().tapYes();
                break;
            case "wild card":
                ModalConvertWildCard.Make(TypeSelect.Select("seasons_collectables", 706)!, Scene.Root);
                Window<ModalConvertWildCard>().tapYes();
                break;
            case "season":
                ModalSeasonEnd.Make(Game.Me!.getRowSet("messages").create(new()
                {
                    ["id"] = 1, ["folder"] = Constants.Messages.Folders.SeasonsTournamentResults, ["metadata"] = "{}", ["attachment"] = "[]",
                }, 1));
                play.Host.Run(1);
                Window<ModalSeasonEnd>().tapClaim();
                break;
        }
    }

    /// <summary>
    /// Takes the latest window of the type. Last throws if none is open, so a step whose window
    /// failed to appear ends the test here.
    /// </summary>
    static T Window<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().Last();
}
