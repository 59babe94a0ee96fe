/*
 * Works the settings, help, deletion, privacy and email windows by taps on their buttons, and
 * checks the outcome in the player's data, the sound players or the commands posted. Each test
 * gets a new Play with its layers made by the constructor. Tap waits until a window of the given
 * type takes input and the button is live, taps it and lets the game run on, so that checks can
 * follow directly. Open finds the window of a type, and IsOn reads a switch from the settings
 * window.
 */
namespace GameTests;

/// <summary>The settings and the windows that they lead to, by their buttons.</summary>
public sealed class SettingsTests : IDisposable
{
    readonly Play play = new();

    public SettingsTests() => play.MakeLayers();

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Takes the last in the list of that type, whatever windows of other types are open, and null
    /// if there is none.
    /// </summary>
    static T? Open<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().LastOrDefault();

    void Tap<T>(string path) where T : MonoModal
    {
        // A part can be found before it is live, like the states of a window that come one after
        // another, so both are awaited.
        play.Host.Until(() => Open<T>() is { isInteractable: true } window && window.Object.Find(path) is { IsLive: true });
        play.Host.Run(1);
        // Looked up anew, so that the tap goes to the window that is open after the wait.
        play.Host.Tap(Open<T>()!.Object.Find(path)!);
        play.Host.Run(0.5f);
    }

    /// <summary>
    /// Needs an open settings window that has this switch, and throws otherwise.
    /// </summary>
    static bool IsOn(string toggle) => Open<ModalSettings>()!.Object.Find($"panel/paper/switches/{toggle}/toggle")!.Get<ToggleStateButton>()!.toggleState;

    /// <summary>Each changes what its label says and nothing else, and stands as it was left when the window opens anew.</summary>
    [Fact]
    public void Switches_change_what_their_owners_keep()
    {
        string[] switches = ["sfx", "music", "voices", "cards"];
        bool[] expected = [true, true, true, true];
        ModalSettings.Make();
        // Taps 0 to 3 turn the switches off one by one, 4 to 7 turn them on again. After tap 5,
        // for example, sfx and music are on, voices and cards still off.
        for (int tap = 0; tap < 2 * switches.Length; tap++)
        {
            int one = tap % switches.Length;
            expected[one] = !expected[one];
            Tap<ModalSettings>($"panel/paper/switches/{switches[one]}/toggle");
            // Only the cards are kept in the player's data, so their value is awaited; for the
            // other switches it already matches and the wait ends at once.
            play.Host.Until(() => Game.Me!.personal.getBool("four_card_layout") == expected[^1]);
            Assert.Equal((expected[0], expected[1], expected[2]), (!SoundPlayer.Mute, !MusicPlayer.Mute, !VoicePlayer.Mute));
            // A new window has to read its switches from what was kept, not from what was tapped.
            Open<ModalSettings>()!.closeNoAnimation();
            ModalSettings.Make();
            Assert.Equal(expected, switches.Select(IsOn));
        }
    }

    /// <summary>The system has a question of its own, which comes once.</summary>
    [Fact]
    public void The_switch_for_messages_ends_where_the_server_has_it()
    {
        play.Ask(NotificationWrapper.Initialize);
        ModalSettings.Make();
        // The first tap brings the system's question, and the answer "last" leaves the switch off.
        // The stored value is the reverse of the switch: "1" while it is off.
        Turn("panel/paper/more/last", on: false);
        Assert.Equal("1", Game.Me!.personal.getString("notifs_disabled"));
        // Turned on without a question this time. Turning it off then asks for a confirmation:
        // "no" leaves it on, "yes" turns it off.
        Tap<ModalSettings>("panel/paper/switches/notifs/toggle");
        Assert.True(IsOn("notifs"));
        Assert.Equal("0", Game.Me!.personal.getString("notifs_disabled"));
        Tap<ModalSettings>("panel/paper/switches/notifs/toggle");
        Tap<ModalConfirm>("panel/buttons/no");
        Assert.True(IsOn("notifs"));
        Tap<ModalSettings>("panel/paper/switches/notifs/toggle");
        Tap<ModalConfirm>("panel/buttons/yes");
        Assert.False(IsOn("notifs"));
        Open<ModalSettings>()!.closeNoAnimation();
        ModalSettings.Make();
        Assert.False(IsOn("notifs"));

        // Only for a tap that brings up the system's question, since Tap would wait in vain for
        // that window later.
        void Turn(string answer, bool on)
        {
            Tap<ModalSettings>("panel/paper/switches/notifs/toggle");
            Tap<ModalInPlaceOf>(answer);
            play.Host.Run(1);
            Assert.Equal(on, IsOn("notifs"));
        }
    }

    [Fact]
    public void A_note_to_the_support_desk_is_kept_and_names_only_who_has_accepted_the_terms()
    {
        foreach (int accepted in (int[])[0, 1])
        {
            Game.Me!.personal["tos_accepted"] = accepted;
            string said = "";
            play.Ask(done => _ = new ServerBase.SupportSendEmail("", "note", "Hello!", "", reply =>
            {
                // All values are joined into one text, so the check doesn't depend on which of
                // them holds the name.
                said = string.Concat(reply.data.Values);
                done();
            }));
            // With 0 neither the name nor player_ltv may appear, with 1 both must.
            Assert.Equal((accepted == 1, accepted == 1), (said.Contains(Game.Me.name), said.Contains("player_ltv")));
        }
        SupportManager.showHelp();
        TextField field = Open<ModalHelp>()!.Object.Find("panel/paper/StateNote/field")!.Get<TextField>()!;
        // With nothing written, the button only puts the cursor into the field; the note goes out
        // at the second tap.
        Tap<ModalHelp>("panel/paper/StateNote/send");
        Assert.True(field.IsFocused);
        field.Value = "More foxes!";
        Tap<ModalHelp>("panel/paper/StateNote/send");
        play.Host.Until(static () => Open<ModalHelp>()!.Object.Find("panel/paper/StateThanks")!.IsLive);
        Assert.Contains(play.Lines, static line => line.Contains("has written a note"));
    }

    [Fact]
    public void Three_times_asked_a_player_is_deleted_and_can_only_leave()
    {
        ModalDeleteAccount.Make();
        Tap<ModalDeleteAccount>("panel/paper/StateDefault/delete");
        Tap<ModalDeleteAccount>("panel/paper/StateAreYouSure/delete");
        // The first two questions post nothing; only the third tap deletes.
        Assert.DoesNotContain("DeleteAccount", play.Posts);
        Tap<ModalDeleteAccount>("panel/paper/StateLastChance/delete");
        play.Host.Until(static () => Open<ModalDeleteAccount>()!.Object.Find("panel/paper/StateFinal")!.IsLive);
        // Escape must not close the final window, as the tap on its quit button still needs it.
        play.Host.Press(Key.Escape);
        play.Ask(static done => _ = new ServerBase.Null(_ => done())); // what the game still asks for has no answer, and nobody hears of it
        Tap<ModalDeleteAccount>("panel/paper/StateFinal/quit");
        Assert.True(Device.IsQuitting);
    }

    [Fact]
    public void What_players_allow_is_what_the_server_keeps()
    {
        ModalPrivacySettings.Make();
        Tap<ModalPrivacySettings>("panel/paper/rows/analytics/toggle");
        Tap<ModalPrivacySettings>("panel/paper/rows/ads/toggle");
        Assert.Equal((1, 1), (Game.Me!.personal.getInt("analytics_opted_out"), Game.Me.personal.getInt("targeted_ads_opted_out")));
        // Back to 0 for the ads while analytics stays at 1: each switch writes its own column,
        // where 1 means opted out.
        Tap<ModalPrivacySettings>("panel/paper/rows/ads/toggle");
        Assert.Equal((1, 0), (Game.Me.personal.getInt("analytics_opted_out"), Game.Me.personal.getInt("targeted_ads_opted_out")));
    }

    [Fact]
    public void Who_wants_news_by_email_has_to_write_an_address()
    {
        ModalPrivacySettings.Make();
        Tap<ModalPrivacySettings>("panel/paper/rows/email");
        TextField field = Open<ModalEmailOptIn>()!.Object.Find("panel/paper/StateDefault/field")!.Get<TextField>()!;
        field.Value = "ann@home";
        Tap<ModalEmailOptIn>("panel/paper/StateDefault/send");
        // Throws if no message is open, so it also checks that the address was refused with one.
        Open<ModalMessage>()!.closeNoAnimation();
        Assert.DoesNotContain("OptInEmail", play.Posts);
        // Spaces around an address do no harm.
        field.Value = " ann@example.org ";
        Tap<ModalEmailOptIn>("panel/paper/StateDefault/send");
        play.Host.Until(static () => Open<ModalEmailOptIn>()!.Object.Find("panel/paper/StateThanks")!.IsLive);
        Assert.Equal(1, Game.Me!.personal.getInt("email_opted_in"));
    }
}
