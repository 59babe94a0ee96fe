/*
 * Plays through linking, signing in, signing out and returning, mostly by tapping the buttons of
 * the real windows. Each test has a Play over a temporary folder; Restart replaces the Play but
 * keeps the folder, so what was saved there outlives it. Start has to come before the windows are
 * used, GoToLobby before LinkFromLobby, and after linking the test waits for the screen that it
 * expects. Tap and Answer wait for their window first, since windows open and close over several
 * frames.
 */
using Platform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace GameTests;

/// <summary>Players who sign in with accounts of other platforms, by the buttons that they see.</summary>
public sealed class AccountTests : IDisposable
{
    /// <summary>
    /// Outlives each Play, as the storage of a device outlives one run of the game.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("accounts").FullName;
    /// <summary>
    /// Replaced by Restart, so nothing should hold on to an earlier Play or its host.
    /// </summary>
    Play play;

    public AccountTests() => play = new(folder: folder);

    public void Dispose()
    {
        // The game is ended before the folder it was given is deleted.
        play.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The window of this type that was opened last, or null if none is open.
    /// </summary>
    static T? Open<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().LastOrDefault();

    void Tap<T>(string path) where T : MonoModal
    {
        // Waits until the window takes input and the button is live, as a tap before that would be
        // lost on a window still opening.
        play.Host.Until(() => Open<T>() is { isInteractable: true } window && window.Object.Find(path) is { IsLive: true });
        play.Host.Run(1);
        // Looked up again after the wait, because the window may have been replaced by another of
        // its type.
        play.Host.Tap(Open<T>()!.Object.Find(path)!);
        play.Host.Run(0.2f);
    }

    void Answer(string answer)
    {
        play.Host.Until(static () => Open<ModalInPlaceOf>() != null);
        play.Host.Run(1);
        // The answer is compared in the player's language, so tests name it in English even while
        // the game is in German.
        string shown = new StringLocalized(answer).value;
        play.Host.Tap(Open<ModalInPlaceOf>()!.Object.GetAllBelow<Button>().Find(button => button.Object.IsLive && button.Object.GetBelow<Text>()?.Value == shown)!.Object);
    }

    void Start()
    {
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
    }

    void Restart(params string[] damaged)
    {
        // The old game is ended before files are damaged, so that it can't write over them; the
        // new one then meets them when it starts. A lone brace is JSON that can't be read.
        play.Dispose();
        foreach (string file in damaged)
            File.WriteAllText(Path.Combine(folder, "player", file), "{");
        play = new(folder: folder);
        Start();
    }

    /// <summary>Nobody here has to be led through a first round.</summary>
    void GoToLobby()
    {
        // The server is told, and has answered, before the lobby is loaded; otherwise the tutorial
        // could still be open there.
        play.Ask(static done => _ = new ServerBase.TutorialSeen2("", Constants.Tutorial.MainFtue.Key, _ => done()));
        Game.loadContext(Constants.Contexts.Lobby);
        WaitForLobby();
    }

    void WaitForLobby()
    {
        // The lobby's queue can be done while a loading screen still covers it, so both are waited
        // for.
        play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true } && !SharedLoadingScreenController.hasOpenScreen);
        play.Host.Run(0.5f);
    }

    /// <summary>As the lobby does with the back key, which phones of that shop don't have.</summary>
    void Leave()
    {
        Game.loadContext(Constants.Contexts.Welcome, onAfterLoad: static () => ModalWelcome.Make(static welcome => welcome.forceWelcome = true));
        play.Host.Until(static () => Open<ModalWelcome>()?.Object.Find("StatePlay") is { IsLive: true });
    }

    /// <summary>
    /// Goes through the settings to the window of accounts and taps a button there. The answer is
    /// null for signing out, which asks nothing. It returns when that window has closed; what
    /// follows, the lobby or the terms for a new player, is left to the caller.
    /// </summary>
    void LinkFromLobby(string button, string? answer = null)
    {
        Tap<ModalLobby>("content/settings");
        if (Open<ModalSettings>() == null)
            Tap<ModalLobby>("content/settings"); // Ridar was speaking
        Tap<ModalSettings>("panel/paper/links/accounts");
        Tap<ModalLinkAccounts>($"panel/paper/rows/{button}");
        if (answer != null)
            Answer(answer);
        play.Host.Until(static () => Open<ModalLinkAccounts>() == null);
    }

    /// <summary>
    /// Follows two players on one device. The first new account is joined to the player who is
    /// there, and signing out leaves that player in place. The second new account opens another
    /// player, who starts with the terms, the introduction and English. Signing out of that one
    /// brings back the first, together with their German.
    /// </summary>
    [Fact]
    public void Two_players_take_turns_on_one_machine()
    {
        Start();
        GoToLobby();
        string first = Game.Me!.id;
        play.Ask(static done => _ = new ServerBase.LangSet("de", _ => done()));

        LinkFromLobby("facebook/FBUnlinked/link", "New account");
        WaitForLobby();
        Assert.Equal(first, Game.Me.id);
        LinkFromLobby("facebook/FBLinked/out");
        WaitForLobby();
        Assert.Equal(first, Game.Me.id);

        LinkFromLobby("facebook/FBUnlinked/link", "New account");
        Tap<ModalTOS>("panel/buttons/accept");
        play.Host.Until(static () => Open<ModalMainFTUEIntro>() != null);
        string second = Game.Me.id;
        Assert.NotEqual(first, second);
        Assert.Equal("en", Values.Text(Game.Me.val("lang")));
        Assert.Equal("Accept", Localizations2.Get("Accept"));

        // Who is signed in has to survive a restart: the second player is still there, not the
        // first.
        Restart();
        Assert.Equal(second, Game.Me.id);
        GoToLobby();
        LinkFromLobby("facebook/FBLinked/out");
        WaitForLobby();
        Assert.Equal((first, "de"), (Game.Me.id, Values.Text(Game.Me.val("lang"))));
        Assert.Equal("Annehmen", Localizations2.Get("Accept"));
        Assert.Equal(Game.Me.name, Open<ModalLobby>()!.Object.Find("content/player/name")!.Get<Text>()!.Value);
        Assert.False(Game.sessionExpired);
    }

    /// <summary>The switches of both windows that are off, by their names.</summary>
    string Off()
    {
        ModalSettings.Make();
        ModalPrivacySettings.Make();
        play.Host.Run(1);
        // The two windows just made are the last ones open; a switch is known by the name of its
        // parent.
        string off = string.Join(' ', MonoModal.OpenModals.TakeLast(2).SelectMany(static window => window.Object.GetAllBelow<ToggleStateButton>())
            .Where(static toggle => toggle.Object.IsLive && !toggle.toggleState).Select(static toggle => toggle.Object.Parent!.Name));
        Open<ModalPrivacySettings>()!.close();
        Open<ModalSettings>()!.closeNoAnimation();
        return off;
    }

    /// <summary>Sounds belong to the machine, everything else to the player.</summary>
    [Fact]
    public void Settings_outlast_restarts_other_players_and_damaged_files()
    {
        // The first three stay as they are when the player changes; the others go with the player.
        const string Machines = "sfx music voices", All = $"{Machines} cards analytics ads";
        Start();
        GoToLobby();
        string first = Game.Me!.id;
        Assert.Equal("notifs", Off());
        // Notifications start switched off and are switched on by the permission, so they are
        // missing from the list of what is off from here on.
        play.Ask(static done => NotificationWrapper.SetUserPushNotificationState(NotificationProvider.NotificationPermission.Authorized, done));
        ModalSettings.Make();
        foreach (string name in (string[])["sfx", "music", "voices", "cards"])
            Tap<ModalSettings>($"panel/paper/switches/{name}/toggle");
        ModalPrivacySettings.Make();
        foreach (string name in (string[])["analytics", "ads"])
            Tap<ModalPrivacySettings>($"panel/paper/rows/{name}/toggle");
        play.Host.Run(1);
        Open<ModalPrivacySettings>()!.close();
        Open<ModalSettings>()!.closeNoAnimation();
        Assert.Equal(All, Off());
        LinkFromLobby("facebook/FBUnlinked/link", "New account");
        WaitForLobby();

        LinkFromLobby("facebook/FBLinked/out");
        WaitForLobby();
        LinkFromLobby("facebook/FBUnlinked/link", "New account");
        Tap<ModalTOS>("panel/buttons/accept");
        play.Host.Until(static () => Open<ModalMainFTUEIntro>() != null);
        Assert.NotEqual(first, Game.Me.id);
        // The new player finds the sounds off, as the device has them, but cards, analytics and
        // ads on and notifications off, as for anybody new.
        Assert.Equal($"{Machines} notifs", Off());
        PublishingEngine.Accounts.LogOut(Platform.Facebook);

        // One unreadable file at a time must cost nothing. The rounds share a folder, so a file
        // damaged in one round has to be whole again by the next, or both the preferences and
        // their copy would be lost in the third.
        foreach (string[] damaged in (string[][])[[], ["preferences.json"], ["preferences.json.copy"], ["secrets.json"]])
        {
            Restart(damaged);
            GoToLobby();
            Assert.Equal((first, All), (Game.Me.id, Off()));
        }
        // With the preferences and their copy both unreadable the sounds are back on, while the
        // player and the player's own switches are still found.
        Restart("preferences.json", "preferences.json.copy");
        GoToLobby();
        Assert.Equal((first, "cards analytics ads"), (Game.Me.id, Off()));
    }

    [Fact]
    public void Who_has_played_before_finds_their_player_from_the_first_screen()
    {
        Start();
        GoToLobby();
        string known = Game.Me!.id;
        LinkFromLobby("facebook/FBUnlinked/link", "New account");
        WaitForLobby();
        PublishingEngine.Accounts.LogOut(Platform.Facebook);
        // Without this key the next start can't find the guest's player and makes a new one, as
        // the check after the restart shows.
        Secrets.Remove("guestAuthKey"); // the device is new, but for the accounts

        Restart();
        Assert.NotEqual(known, Game.Me.id);
        Tap<ModalWelcome>("StatePlay/first/before");
        Tap<ModalSignInOptions>("panel/paper/buttons/facebook");
        // Cancelling has to leave the window of options open, so that the same button can be
        // tapped again.
        Answer("Cancel");
        Tap<ModalSignInOptions>("panel/paper/buttons/facebook");
        Answer("Ada");
        WaitForLobby();
        Assert.Equal(known, Game.Me.id);
        // The player who was found has been through the first round, so it must not begin again.
        Assert.False(ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key));
    }

    [Fact]
    public void The_first_screen_offers_what_is_not_connected_yet()
    {
        Start();
        GoToLobby();
        // Set before the first screen is made, which then offers this platform's button.
        Config.DistributionPlatform = PublishingEngine.DistributionPlatform.AppleAppStore;
        Leave();
        Tap<ModalWelcome>("StatePlay/existing/apple/button");
        // Taken while the question is open. It has to be the same after cancelling, though by then
        // the button has been tapped once more.
        string session = VexmorAuthorityServer.Singleton.auth;
        Answer("Cancel");
        Tap<ModalWelcome>("StatePlay/existing/apple/button");
        Assert.Equal(session, VexmorAuthorityServer.Singleton.auth); // or the chat would end for who changes their mind
        Answer("New account");
        WaitForLobby();
        Assert.Equal((true, false), (AuthenticationApple.Connected, AuthenticationFacebook.Connected));

        Leave();
        // The connected platform is no longer offered, the other one still is.
        Assert.False(Open<ModalWelcome>()!.Object.Find("StatePlay/existing/apple/button")!.IsLive);
        Assert.True(Open<ModalWelcome>()!.Object.Find("StatePlay/existing/facebook")!.IsLive);
    }

    /// <summary>
    /// Sends an account's id and key to the server directly, past the windows, so a test can offer
    /// pairs that the game itself wouldn't send. The payload is JSON in Base64.
    /// </summary>
    sealed class PESaveKeys(string uid, string token, Action<ServerRequest> answered)
        : ServerBase.ServerCommand("PESaveKeys", null, answered, ("payload", Helpers.Base64Encode(Json.Write(new Map { ["fb_uid"] = uid, ["fb_token"] = token }))));

    /// <summary>
    /// The server takes the right pair from the player it belongs to, refuses a wrong key, and
    /// refuses the right pair too once another player of a renewed device sends it.
    /// </summary>
    [Fact]
    public void Players_are_reached_by_no_accounts_but_their_own()
    {
        Start();
        GoToLobby();
        LinkFromLobby("facebook/FBUnlinked/link", "New account");
        WaitForLobby();
        IAccountService.Account mine = PublishingEngine.Accounts.LoggedIn(Platform.Facebook)!;
        Assert.True(Saves(mine.Id, mine.Key));
        Assert.False(Saves(mine.Id, "0"));
        PublishingEngine.Accounts.LogOut(Platform.Facebook);
        Secrets.Remove("guestAuthKey");
        Restart();
        Assert.False(Saves(mine.Id, mine.Key));

        bool Saves(string uid, string token)
        {
            bool saved = false;
            play.Ask(done => _ = new PESaveKeys(uid, token, reply =>
            {
                // Has to be set before done is called, which ends the waiting in Ask and lets the
                // method return the value.
                saved = reply.wasSuccessful;
                done();
            }));
            return saved;
        }
    }

    /// <summary>
    /// Has the server issue an account; the reply holds its id under "userId".
    /// </summary>
    sealed class TrialAccountMake(Action<ServerRequest> answered) : ServerBase.ServerCommand("TrialAccountMake", null, answered, ("platform", Platform.Facebook));

    /// <summary>An account with another key is left out, and the player of this device plays on.</summary>
    [Fact]
    public void Only_the_key_that_was_issued_opens_a_linked_account()
    {
        string account = "";
        play.Ask(done => _ = new TrialAccountMake(reply =>
        {
            account = Values.Text(reply.parsed!["userId"]);
            done();
        }));
        // The id is one that the server knows, but the key is not the one it issued.
        IAccountService.Account wrong = new(account, "0", "Ada");
        Secrets.Set("trialAccountFacebookAda", $"{wrong.Id} {wrong.Key}");
        // Signed in before Start, so the game comes upon the wrong key while it boots and has to
        // go on with the player it had.
        PublishingEngine.Accounts.LogIn(Platform.Facebook, wrong);
        string player = Game.Me!.id;
        Start();
        Assert.Equal(player, Game.Me.id);
        Assert.False(AuthenticationFacebook.Connected);
    }

    /// <summary>Somebody who comes back, on a telephone whose shop asks for accounts of its own, and in the end leaves for good.</summary>
    [Fact]
    public void Who_signs_in_and_out_reads_what_is_written_down() => Script.Says.AssertSame("accounts", () =>
    {
        // Maps the name of each screen to the lines read on it; the whole is compared with what is
        // written down as "accounts".
        Dictionary<string, List<string>> said = [];
        // Begins again with an empty folder, so the words don't depend on anything that the first
        // Play has left.
        play.Dispose();
        Directory.Delete(folder, recursive: true);
        play = new(folder: Directory.CreateDirectory(folder).FullName);
        Config.DistributionPlatform = PublishingEngine.DistributionPlatform.AppleAppStore;
        Start();
        Read<ModalWelcome>("first screen");
        Tap<ModalWelcome>("StatePlay/first/before");
        Read<ModalSignInOptions>("played before");
        Open<ModalSignInOptions>()!.close();
        ModalTOS.Make();
        foreach (string link in (string[])["tapTOS", "tapPP"])
        {
            play.Host.Run(1);
            if (link == "tapTOS")
                Open<ModalTOS>()!.tapTOS();
            else
                Open<ModalTOS>()!.tapPP();
            Read<ModalHelp>(link);
            Open<ModalHelp>()!.close();
        }
        Open<ModalTOS>()!.close();
        GoToLobby();
        LinkFromLobby("facebook/FBUnlinked/link", "New account");
        WaitForLobby();
        ModalLinkAccounts.Make();
        Read<ModalLinkAccounts>("one account");
        Open<ModalLinkAccounts>()!.close();
        LinkFromLobby("apple/AppleUnlinked/link", "New account");
        WaitForLobby();
        ModalLinkAccounts.Make();
        Read<ModalLinkAccounts>("two accounts");
        Open<ModalLinkAccounts>()!.close();
        Leave();
        Read<ModalWelcome>("first screen, again");
        // An end of -1 stands for a ban without end; the other lies one day, 86400 seconds, ahead,
        // so both wordings are read.
        foreach ((string time, int end) in ((string, int)[])[("for a day", ServerTime.Now + 86400), ("for good", -1)])
        {
            ModalUserBanned.Make("Insults", end);
            Read<ModalUserBanned>($"locked out {time}");
            Open<ModalUserBanned>()!.close();
            play.Host.Run(1);
        }
        ModalOldVersion old = ModalOldVersion.Make();
        play.Host.Run(1);
        // Read through the object that Make returned, with a fixed wait in place of waiting for
        // the window to take input.
        said["too old"] = Words.Of(old.Object);
        old.close();
        play.Host.Run(1);
        ModalDeleteAccount.Make();
        // Each question is read before the last button of the shown state is tapped, which leads
        // on to the next one; the third tap confirms for good.
        for (int asked = 1; asked <= 3; asked++)
        {
            Read<ModalDeleteAccount>($"leaving for good, asked {asked} times");
            play.Host.Tap(Open<ModalDeleteAccount>()!.stateGameObject!.GetAllBelow<Button>()[^1].Object);
        }
        return said;

        void Read<T>(string side) where T : MonoModal
        {
            play.Host.Until(static () => Open<T>() is { isInteractable: true });
            play.Host.Run(2);
            // Lines with the version are left out, or the written text would differ with each new
            // one.
            said[side] = [.. Words.Of(Open<T>()!.Object).Where(static line => !line.Contains(Helpers.FullVersion))];
        }
    });
}
