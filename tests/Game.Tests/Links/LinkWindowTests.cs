/*
 * Sends window names into the game by push message, by link and by a direct call, and checks what
 * then lies over the lobby. The lobby stays at the bottom of MonoModal.OpenModals, so index 1 is
 * the first window that a name has opened. Windows are closed after each name, so that the next
 * one starts from the bare lobby. Mismatches gather in a list that is asserted to be empty after
 * the loops, so one run reports every failing name and not just the first.
 */
namespace GameTests;

public sealed class LinkWindowTests
{
    /// <summary>
    /// Near misses of real keys (other case, a space behind, only the prefix), paths, format and
    /// markup characters, and a name of 100,000 characters. The first ones would open a window if
    /// the lookup trimmed names or ignored case. The long one is why the reports cut names at 60
    /// characters.
    /// </summary>
    static readonly string[] _nonsense =
    [
        "", " ", "modal_", "MODAL_SHOP", "modal_shop ", "modal_nothing", "../../shop/ModalShop", "shop/ModalShop", "/etc/passwd", "file:///",
        "{0}", "<b>", "%00", "-1", new('x', 100_000),
    ];

    /// <summary>Whatever a message names: a window of the list opens alone, and anything else opens nothing.</summary>
    [Fact]
    public void Every_name_leads_to_its_window_or_nowhere()
    {
        using Play play = Followers.Everything();
        string[] listed = [.. TypeSelect.Select("link_windows")!.rows.Select(static row => row.getString("key"))];
        // News may only call for windows of the list, or their button would lead nowhere. Rows
        // with an empty key are left out, as they name no window.
        Assert.Empty(TypeSelect.Select("news_call_to_action")!.rows.Select(static row => row.getString("prefab_key")).Where(static key => key.Length > 0).Except(listed));
        List<string> wrong = [];
        IEnumerable<string> keys = TypeSelect.Select("prefabs")!.rows.Select(static row => row.getString("key"));
        // Any JSON value can stand in a message, so null, a number, a flag, a list and a map go in
        // too. They are not strings, so isListed is false for them, even where "modal_shop" is
        // inside.
        foreach (object? name in (object?[])[.. keys, .. _nonsense, null, 12, true, new List<object?> { "modal_shop" }, new Map { ["key"] = "modal_shop" }])
        {
            BrazeNotificationReceiver.Instance!.pushNotificationOpenedCallback(Json.Write(new Map { ["extras"] = new Map { ["openModal"] = name } }));
            bool isListed = name is string key && listed.Contains(key);
            // A listed window gets longer to open. For the others a short look has to do, because
            // the loop goes through all prefabs.
            IReadOnlyList<string> errors = Followers.Look(play, isListed ? 2 : 0.1f);
            string open = MonoModal.OpenModals.ElementAtOrDefault(1)?.type?.getString("key") ?? ""; // it may explain itself in another one
            // "" stands both for "nothing expected" and for "nothing over the lobby", so the two
            // compare equal. An error counts as a failure even when the right window is open.
            if (open != (isListed ? (string)name! : "") || errors.Count != 0)
                wrong.Add($"{Values.Text(name)[..Math.Min(60, Values.Text(name).Length)]}: opens '{open}', {string.Join(" | ", errors.Take(3))}");
            Followers.CloseAll(play);
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        play.Time.Advance(TimeSpan.FromDays(8)); // the bank and the streaks are over
        foreach (string name in (string[])["modal_piggy_bank", "modal_bingo_streaks", "modal_diamond_daubs"])
        {
            BrazeNotificationReceiver.Instance!.pushNotificationOpenedCallback(Json.Write(new Map { ["extras"] = new Map { ["openModal"] = name } }));
            // If nothing had opened, the last window would be the lobby, and this would fail too:
            // the player has to be told.
            Assert.IsType<ModalMessage>(MonoModal.OpenModals[^1]);
            Followers.CloseAll(play);
        }
    }

    /// <summary>Other names stand for one window each, whatever else is written behind them.</summary>
    [Fact]
    public void Every_other_name_opens_its_own_window_or_nothing()
    {
        using Play play = Followers.Everything();
        List<string> wrong = [];
        // 0 to 29 are there to meet ids of mini games, and 99999999999 is too large for an int.
        // The last two are words that Expected knows.
        string[] names =
        [
            .. TypeSelect.Select("prefabs")!.rows.Select(static row => row.getString("key")), .. _nonsense,
            .. Enumerable.Range(0, 30).Select(static number => $"{number}"), "99999999999", "active", "pushPrompt",
        ];
        foreach (string key in (string[])["bingoPass", "miniGame", "skelpinModal", "brazePushPrompt", "hyperMetaModal", "modal", "prefab_key", ""])
            foreach (string name in names)
            {
                // "active" is the last name but one, so the names before it meet the race as the
                // data has it, and only "active" and "pushPrompt" come after the change. Expected
                // reads the times anew for each name and follows along.
                if ((key, name) == ("skelpinModal", "active"))
                    Give.Cell(play, "skelpin", 1, "end_time", ServerTime.Now + 3600); // from now on the race runs
                BrazeNotificationReceiver.Instance!.pushNotificationOpenedCallback(Json.Write(new Map { ["extras"] = new Map { [key] = name } }));
                Followers.Look(play, 0.1f);
                string open = MonoModal.OpenModals.ElementAtOrDefault(1)?.type?.getString("key") ?? "";
                if (open != Expected(key, name))
                    wrong.Add($"{key} {name[..Math.Min(60, name.Length)]}: opens '{open}'");
                Followers.CloseAll(play);
            }
        // The codes go into the address unescaped, just as they are. A message may answer them,
        // but no other window.
        foreach (string code in _nonsense)
        {
            RunParameters.DeepLinkActivated($"https://ridar.example?bonusCode={code}");
            play.Host.Run(1);
            if (MonoModal.OpenModals.Count > 1 && MonoModal.OpenModals[1] is not ModalMessage)
                wrong.Add($"bonusCode {code}: opens {MonoModal.OpenModals[1]}");
            MonoModal.OpenModals.OfType<ModalMessage>().LastOrDefault()?.close();
            play.Host.Run(1);
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        // The order of the arms matters. An active mini game is found by "active" or by its id as
        // text; the second arm is reached only when there is none, and the id of a game that isn't
        // active falls through to "". For skelpinModal the name plays no part, and a missing row
        // makes the comparison false, which leads to the message.
        static string Expected(string key, string name) => (key, name) switch
        {
            ("bingoPass", "active") => "modal_bingo_pass",
            ("miniGame", _) when Wexlins.Instance.wexlins.FirstOrDefault(game => game.active && (name == "active" || name == $"{game.id}")) is { } game =>
                game.typeRow.getString("prefab_gameplay_modal"),
            ("miniGame", "active") => "modal_message", // none is open today
            ("skelpinModal", _) => Skelpin.SkelpinRow?.getInt("start_time") <= ServerTime.Now && ServerTime.Now < Skelpin.EndTime ? "modal_skelpin" : "modal_message",
            ("brazePushPrompt", "pushPrompt") => "modal_in_place_of",
            _ => "",
        };
    }

    /// <summary>Design data and templates name windows too. One that can't open leaves the game as it was.</summary>
    [Fact]
    public void A_window_that_cannot_open_leaves_nothing_behind()
    {
        using Play play = Followers.Everything();
        List<string> wrong = [];
        foreach (string name in TypeSelect.Select("prefabs")!.rows.Select(static row => row.getString("key")).Where(static key => key != "modal_lobby").Concat(_nonsense))
        {
            Task closed = MonoModal.Make(null, name);
            Followers.Look(play, 0.2f);
            // The comparison with 2 binds first: the task has to be completed exactly when nothing
            // lies over the lobby. An open window gives false and false, a name that opens nothing
            // gives true and true. A task that never ends would keep its caller waiting.
            if (closed.IsCompleted != MonoModal.OpenModals.Count < 2)
                wrong.Add($"{name}: {string.Join(", ", MonoModal.OpenModals)}");
            Followers.CloseAll(play);
            // The lobby has to be alone and to take taps again. A window that failed halfway could
            // leave it locked.
            if (MonoModal.OpenModals is not [ModalLobby { isInteractable: true }])
                wrong.Add($"{name} leaves {string.Join(", ", MonoModal.OpenModals)}");
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }
}
