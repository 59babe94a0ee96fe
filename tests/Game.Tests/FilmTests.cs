/*
 * Plays one bingo round as the environment variable FILM describes it and saves it as sheets of
 * small pictures with a log beside them. Film_a_round prepares the player, goes through the window
 * before the round, the room and the results, and writes into film.Say what is going on. The Film
 * component runs along in the scene: its Update takes a labeled picture at fixed times, and Flush
 * puts twelve of them on a sheet. End must be called last, or the pictures of an unfinished sheet
 * are lost. Without FILM the test is skipped.
 */
using SkiaSharp;

namespace GameTests;

public sealed class FilmTests
{
    static string Var(string name, string other) => Environment.GetEnvironmentVariable(name) ?? other;

    /// <summary>FILM="name rooms cards w h mode"</summary>
    [Fact]
    public void Film_a_round()
    {
        // The parts are split at single spaces: name, room, cards, width, height, then any number
        // of flags. The fallback only serves to get past this line when the test is about to be
        // skipped.
        string[] a = Var("FILM", "normal 1 1 1280 720").Split(' ');
        Assert.SkipWhen(Environment.GetEnvironmentVariable("FILM") == null, "none");
        string folder = $"/tmp/rounds/{a[0]}";
        // A film of the same name is deleted with all that is in its folder, so old sheets don't
        // mix with new ones.
        if (Directory.Exists(folder)) Directory.Delete(folder, true);
        Directory.CreateDirectory(folder);
        int w = int.Parse(a[3]), h = int.Parse(a[4]);
        // A leading e means an event: "e5" is group 5. Without it the round takes place in the
        // first episode that isn't claimed.
        int room = int.Parse(a[1].TrimStart('e')), cards = int.Parse(a[2]);
        HashSet<string> flags = [.. a.Skip(5)];
        using var tour = new Tour(flags.Contains("de") ? "de" : "en", w, h);
        // Read by reflection because the field isn't public. If it is renamed in Tour, this still
        // compiles and fails only when run.
        var play = (Play)typeof(Tour).GetField("play", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.GetValue(tour)!;
        if (flags.Any(f => f.StartsWith("boost"))) for (int i = 1; i < 5; i++) Give.Cell(play, "bingo_episodes", i, "claims", 1);
        ExchangeNode parent;
        if (a[1][0] == 'e')
        {
            int group = room;
            Give.Cell(play, "feature_unlocks", 7, "claims", 1);
            Give.Cell(play, "event_bingo_groups", group, "theme", group);
            Give.Cell(play, "event_bingo_groups", group, "start_time", 1);
            Give.Cell(play, "event_bingo_groups", group, "end_time", ServerTime.Now + 200_000);
            parent = Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(group)!;
        }
        else
            parent = Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).First(static episode => !episode.claimed);
        var player = new RoomPlayer(play) { UsesPowerups = !flags.Contains("plain"), Skips = flags.Contains("skips"), Claims = !flags.Contains("lazy") };
        if (flags.Contains("few")) foreach (string s in new[]{"1"}) Give.Cell(play, "expirables", 2, "type", 3);
        foreach (string f in flags) if (f.StartsWith("boost")) { Give.Cell(play, "currencies", 2, "amount", 5000); Give.Cell(play, "currencies", 1, "amount", 5000000); }
        Film film = null!;
        // It hangs on the layer that isn't destroyed, because one film goes on from the lobby into
        // the room and back.
        var o = new SceneObject("film", CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy));
        film = o.Add<Film>(f => (f.Folder, f.Every, f.W) = (folder, float.Parse(Var("EVERY", "0.5")), 640));
        film.From = float.Parse(Var("FROM", "0")); film.To = float.Parse(Var("TO", "9999"));
        try
        {
            ModalPregame1.Make(parent);
            // For five seconds, whatever lies over the window is closed, so that the taps below
            // reach it.
            for (int i = 0; i < 10; i++)
            {
                play.Host.Run(0.5f);
                if (MonoModal.OpenModals[^1] is not ModalPregame1 and var before) before.close();
            }
            ModalPregame1 pre = MonoModal.OpenModals.OfType<ModalPregame1>().Single();
            film.Say = "choose cards";
            // The flag carries the room's place: "boost3" picks the child whose node_sequence is
            // 3. The flag without a number fails in int.Parse.
            foreach (string f in flags) if (f.StartsWith("boost")) { ExchangeNode r = parent.children.First(c => c.typeRow.getInt("node_sequence") == int.Parse(f[5..])); pre.updateBingoRoom(r); if (!flags.Contains("locked")) { foreach (TypeRow b in TypeSelect.Select("bingo_room_boosts")!.rows) { } } play.Host.Run(1.5f); }
            // If no choice has this number of cards, the tap is left out and the window keeps what
            // it had chosen.
            VuzavoviPregameCardCount1? count = pre.Object.GetAllBelow<VuzavoviPregameCardCount1>().FirstOrDefault(c => c.CardNum == cards);
            if (count != null) { play.Host.Tap(count.Object.Find("button") ?? count.Object); play.Host.Run(1.5f); }
            film.Say = "tap play";
            play.Host.Tap(pre.Object.GetAllBelow<Button>().First(b => b.Object.Name == "play").Object);
            // The window of the room comes first and the ball caller later; both have to be there
            // before the player listens.
            play.Host.Until(static () => RoomPlayer.Open<ModalBingo>() != null);
            play.Host.Until(static () => Context.Get<BingoBallCaller>() != null);
            player.Listen();
            MonoModal.OnModalOpen += static modal => Game.DelayedCallback(() => (modal as ModalEventMinigameBase)?.close(), 3);
            film.Say = "room";
            // Returning early is fine here, as the finally block still writes the last sheet.
            if (flags.Contains("intro")) { player.Run(7); return; }
            // Films what goes wrong or is broken off: a tap on the first card's last cell, a tap
            // on its claim button, then leaving the room.
            if (flags.Contains("wrong"))
            {
                player.Run(7);
                var view = player.Room.animatedBingoCards[0];
                film.Say = "wrong cell"; play.Host.Tap(view.getAnimatedCellTransform(view.bingoCard.cells.Last())); player.Run(1.5f);
                film.Say = "wrong bingo"; play.Host.Tap(view.Object.Find("foot/claim/normal")!); player.Run(8);
                film.Say = "quit"; play.Host.Tap(player.Room.Object.Find("room/leave/button")!); player.Run(2);
                return;
            }
            player.PlayTo<BingoState.StatePostGame>(400);
            film.Say = "post";
            // Waits until the results are left, but for two minutes at most, so a window that
            // stays open doesn't hang the test.
            for (float t = 0; t < 120 && Game.CurrentContext == Constants.Contexts.Bingo; t += 0.5f) player.Run(0.5f);
            film.Say = "back";
            // Twenty more seconds, to have the return on film.
            for (int i = 0; i < 40; i++) play.Host.Run(0.5f);
        }
        finally { film.End(); }
    }
}

/// <summary>
/// Takes the pictures while the round is played. The fields are set from outside after it is added
/// and before the scene runs on.
/// </summary>
sealed class Film : Component
{
    public string Folder = "", Say = "";
    public float Every = 0.5f, From, To = 9999;
    public int W = 640;
    /// <summary>
    /// A negative _next means that no update has come yet.
    /// </summary>
    double _next = -1, _start, _lastHeard;
    /// <summary>
    /// The pair with its beginning tells a sound that is played again from one that is still going
    /// on, so each start is counted once.
    /// </summary>
    readonly HashSet<(Playback, double)> _heard = [];
    readonly List<string> _sounds = [];
    readonly SKFont font = new(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "content/fonts/Medium.ttf")), 14);
    readonly List<(SKImage, string)> _pics = [];
    int _sheet;

    protected override void Update()
    {
        if (_next < 0) { _start = Clock.Real; _next = 0; }
        double t = Clock.Real - _start;
        // Done at each update, before the return below, or short sounds between two pictures would
        // be missed.
        foreach (Playback p in Sounds.Playing)
            if (p is { IsPlaying: true } && _heard.Add((p, p.Began))) _sounds.Add(p.Sound!.Name.Split('/')[^1]);
        if (t < _next) return;
        // Adds to the planned time and not to the present one, so delays don't pile up. After a
        // long frame, the following updates take pictures until the plan is caught up.
        _next += Every;
        // Time, what is being done, the state without the word State, and the sounds since the
        // last label. Two sounds named ball become "ballx2".
        string label = $"{t:0.0} {Say} {(Context.Get<BingoState>()?.state?.GetType().Name ?? "").Replace("State", "")}: {string.Join(" ", _sounds.GroupBy(s => s).Select(g => g.Count() > 1 ? $"{g.Key}x{g.Count()}" : g.Key))}";
        File.AppendAllText(Path.Combine(Folder, "log.txt"), label + "\n");
        _sounds.Clear();
        // FROM and TO limit the pictures only; the log has been written already and covers the
        // whole time.
        if (t < From || t > To) return;
        using SKImage full = Renderer.Capture();
        if (Environment.GetEnvironmentVariable("FULL") != null) full.SavePng(Path.Combine(Folder, $"{t:000.00}.png"));
        // Keeps the shape of the screen: 1280 by 720 becomes 640 by 360.
        int hh = W * full.Height / full.Width;
        using var s = SKSurface.Create(new SKImageInfo(W, hh));
        s.Canvas.DrawImage(full, SKRect.Create(0, 0, W, hh), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        _pics.Add((s.Snapshot(), label));
        // Twelve fill a sheet of 3 columns and 4 rows. Another number here needs another layout in
        // Flush.
        if (_pics.Count == 12) Flush();
    }

    void Flush()
    {
        if (_pics.Count == 0) return;
        // The 20 extra pixels are the strip for the label under each picture.
        int hh = _pics[0].Item1.Height + 20;
        using var s = SKSurface.Create(new SKImageInfo(3 * (W + 4), 4 * hh));
        s.Canvas.Clear(SKColors.Black);
        using var ink = new SKPaint { Color = SKColors.White };
        for (int i = 0; i < _pics.Count; i++)
        {
            // The picture with index 7 goes into column 1 and row 2. At a width of 640 and a row
            // height of 380, that is x 644 and y 760.
            s.Canvas.DrawImage(_pics[i].Item1, i % 3 * (W + 4), i / 3 * hh, new SKSamplingOptions(SKFilterMode.Nearest));
            // Longer labels are cut so that they don't run into the next column; the log has them
            // whole.
            s.Canvas.DrawText(_pics[i].Item2.Length > 92 ? _pics[i].Item2[..92] : _pics[i].Item2, i % 3 * (W + 4) + 2, i / 3 * hh + hh - 5, SKTextAlign.Left, font, ink);
            _pics[i].Item1.Dispose();
        }
        _pics.Clear();
        using SKImage all = s.Snapshot();
        using SKData d = all.Encode(SKEncodedImageFormat.Jpeg, 85);
        File.WriteAllBytes(Path.Combine(Folder, $"s{_sheet++:00}.jpg"), d.ToArray());
    }

    public void End() => Flush();
}
