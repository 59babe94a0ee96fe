/*
 * Tests pictures, frames and name signs: how they are won, worn and shown, and what the server
 * refuses. Begin opens the profile at its frames tab, and Item and Window look things up on screen
 * at each use. Many tests give the player a cell, run the host until the window has followed, and
 * then read both the screen and Game.Me. Two others need no window: one searches the design tables
 * for looks that can't be won, the other feeds picture bytes straight to the server's PNG reader.
 */
namespace GameTests;

/// <summary>Players change how they look to everybody.</summary>
public class LooksTests
{
    const string Page = "panel/paper/StateLoaded/pages/StateAvatarFrames";

    static ModalProfile Window => MonoModal.OpenModals.OfType<ModalProfile>().Single();

    static Play Begin()
    {
        var play = new Play(Give.Allow());
        play.MakeLayers();
        ModalProfile.Make(ModalProfile.ProfileTabs.Frames);
        play.Host.Run(2);
        return play;
    }

    /// <summary>
    /// Finds an entry by the text it shows, which for a look not yet won can be its condition, such
    /// as "Reach level 5". Single fails if two entries share a text.
    /// </summary>
    static SceneObject Item(string name) => Window.Object.Find($"{Page}/list/window/content")!.Children.Single(item => item.Find("name")!.Get<Text>()!.Value == name);

    /// <summary>
    /// Waits for the reply and returns its code. The tests take 1 as success and anything else as a
    /// refusal.
    /// </summary>
    static int Code(Play play, Func<Action<ServerRequest>, object> send)
    {
        int code = 0;
        play.Ask(done => send(reply =>
        {
            code = reply.code;
            done();
        }));
        return code;
    }

    [Fact]
    public void Players_wear_what_they_have_and_earn_the_rest()
    {
        using Play play = Begin();
        play.Host.Tap(Item("Fox"));
        play.Host.Run(1);
        Assert.Equal(("avatar/fox", true, false), (Helpers.imageURL(Game.Me), Item("Fox").Find("StateEquipped")!.Active, Item("Cat").Find("StateEquipped")!.Active));

        play.Host.Tap(Item("Reach level 5"));
        play.Host.Run(1);
        Assert.NotNull(CanvasManager.GetLayer(CanvasManager.Layer.Modal).GetBelow<TooltipBase>() ?? Scene.Root.GetBelow<TooltipBase>());
        // Both requests go past the window, so the server itself has to refuse what the player
        // doesn't have; the fox must still be worn afterwards.
        Assert.NotEqual(1, Code(play, static done => new ServerBase.CustomizationEquip(9, 2, reply => done(reply))));
        Assert.NotEqual(1, Code(play, static done => new Server.AvatarFrameSet(1, after: reply => done(reply))));
        Assert.Equal("avatar/fox", Helpers.imageURL(Game.Me));

        Give.Cell(play, "payouts_milestones", 1, "claims", 7);
        Give.Cell(play, "stats", "games_completed", "c", 3);
        Give.Cell(play, "users", "", "tournament_1_league", 3);
        // Sent twice to show that a reward isn't handed out again: there must still be three
        // letters after the second time.
        for (int times = 0; times < 2; times++)
            play.Ask(done => _ = new ServerBase.ExchangesComplete(Constants.ExchangeIds.Achievements, 1, false, after: _ => done()));
        VexmorRow[] letters = [.. Game.Me!.getRowSet("messages").Where(static letter => letter.getString("body") == "5")];
        Assert.Equal(3, letters.Length); // the owl, and frames for the level and the league
        Assert.Equal("A new look for you: Owl!\nReach level 5", VuzavoviSocialGift.RenderMessageBody(letters[0]));
        _ = Window.Object.Find($"{Page}/list")!.GetBelow<ScrollView>()!.ScrollTo(Item("Achievement: Loud and Clear"), seconds: 0);
        play.Host.Run(0.5f);
        play.Host.Tap(Window.Object.Find($"{Page}/kinds/frames")!);
        play.Host.Run(0.5f);
        play.Host.Tap(Item("Bronze frame")); // waits among the gifts
        play.Host.Run(2);
        Assert.IsType<ModalSocial>(MonoModal.OpenModals[^1]).close();
        // The frame belongs to the player only once the gift is opened. The same tap that led to
        // the gifts before now puts it on.
        Assert.Equal(1, Code(play, static done => new ServerBase.MessagesOpenAttachment(reply => done(reply))));
        play.Host.Run(2);
        play.Host.Tap(Item("Bronze frame"));
        play.Host.Run(1);
        Assert.Equal((1, true), (Game.Me.getInt("avatar_frame"), Item("Bronze frame").Find("StateSelected")!.Active));
    }

    [Fact]
    public void A_frame_that_was_won_can_be_worn_at_once()
    {
        using Play play = Begin();
        // The profile is closed first, so that OpenModals holds nothing but what the test opens.
        Window.closeNoAnimation();
        Give.Cell(play, "frames", 14, "amount", 1);
        // Frame 0 brings no window, whereas 14 does; its task ends when the window has closed.
        ModalFrameUnlock.Make(0);
        Assert.Empty(MonoModal.OpenModals);
        Task seen = ModalFrameUnlock.Make(14);
        play.Host.Run(2);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("look/buttons/wear")!);
        play.Host.Until(() => seen.IsCompleted);
        Assert.Equal(14, Game.Me!.getInt("avatar_frame"));
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void Several_looks_are_shown_together()
    {
        using Play play = Begin();
        Window.closeNoAnimation();
        Task seen = ModalItemsReceived.Make(RewardStops.Looks(9));
        play.Host.Run(2);
        var window = (ModalItemsReceived)MonoModal.OpenModals.Single();
        Assert.Equal(18, window.Object.Find("items")!.GetAllBelow<VuzavoviMLToken>().Count);
        window.tapClaim();
        play.Host.Until(() => seen.IsCompleted);
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void Names_stand_on_the_best_sign_that_players_have()
    {
        using Play play = Begin();
        SceneObject name = Window.Object.Find("panel/paper/StateLoaded/who/column/name/tag")!;
        Assert.True(name.Find("StateInactive")!.Active);
        Give.Cell(play, "name_tags", 2, "amount", 1);
        play.Host.Run(0.1f);
        Assert.True(name.Find("StateActive")!.Active);
        // With a second sign two entries are unlocked, yet only one may be marked as worn.
        Give.Cell(play, "name_tags", 1, "amount", 1);
        play.Host.Tap(Window.Object.Find($"{Page}/kinds/signs")!);
        play.Host.Run(0.5f);
        List<VuzavoviProfileNameTag> signs = Window.Object.GetAllBelow<VuzavoviProfileNameTag>();
        Assert.Equal(["Wooden sign", "Bronze sign"], signs.Where(static sign => !sign.Object.Find("StateLocked")!.Active)
            .Select(static sign => sign.Object.Find("name")!.Get<Text>()!.Value));
        Assert.Equal("Bronze sign", signs.Single(static sign => sign.Object.Find("StateWorn")!.Active).Object.Find("name")!.Get<Text>()!.Value);
        // Brings the last sign into view without any motion, so that it is in place for the tap.
        _ = signs[^1].Object.GetAbove<ScrollView>()!.ScrollTo(signs[^1].Object, seconds: 0);
        play.Host.Run(0.1f);
        play.Host.Tap(signs[^1].Object);
        play.Host.Run(0.5f);
        Assert.Contains("0/6", Scene.Root.GetBelow<TooltipBase>()!.Object.GetBelow<Text>()!.Value);

        // A user of whom nothing has been loaded yet, so the tag has to stay empty and not keep
        // the name it showed before.
        name.Get<SharedNameTag>()!.initialize(VexmorAuthorityServer.Singleton.get<User>("4242")!);
        Assert.Equal("", name.Find("StateInactive/text")!.Get<Text>()!.Value); // until the server has said who that is
    }

    /// <summary>Nothing is only there to be looked at.</summary>
    [Fact]
    public void Every_look_can_be_won_and_says_how()
    {
        // Joins the design lines that mention a payout into one text, which is searched for
        // rewards below.
        string paid = string.Concat(Design.Files().SelectMany(File.ReadLines).Where(static line => line.Contains("payout")));
        var design = new GameServer.DesignTables(Path.Combine(AppContext.BaseDirectory, "content", "design"));
        // Looks that a new player starts with needn't be won, and neither does customization 1.
        // The exception holds for customizations alone, since ids repeat between tables.
        string[] given = [.. design["new_player"].Where(static gift => gift.Text("row_set") == "customizations").Select(static gift => gift.Text("key")), "1"];
        foreach (string table in (string[])["customizations", "frames", "name_tags"])
            foreach (GameServer.DesignRow look in design[table].Where(look => table != "customizations" || !given.Contains(Values.Text(look.Id))))
            {
                // A look needs a condition of its own or a payout that names it. Frame 14 would be
                // found as "rowSet": "frames", "rowKey": "14"; the search is for plain text, so a
                // payout written with other spacing or order would be missed.
                Assert.True(look["req_ml"] != null || paid.Contains($"\"rowSet\": \"{table}\", \"rowKey\": \"{look.Id}\""), $"Nobody can win '{look.Text("name")}'.");
                Assert.NotEqual("", look.Text("description"));
            }
    }

    [Fact]
    public void A_picture_of_ones_own_is_made_small_and_shown_to_others()
    {
        using Play play = Begin();
        string path = Path.GetTempFileName();
        bool hasDialog = false;
        // Answers each request for a file. hasDialog is read when the request comes, so changing
        // it later changes the answer: either the path is chosen or the request fails.
        Device.FileAsked += (_, _, chosen, failed) => (hasDialog ? () => chosen(path) : failed)();
        try
        {
            play.Host.Tap(Item("Your picture"));
            play.Host.Run(1);
            MonoModal.OpenModals[^1].processBackInput();
            play.Host.Run(1);
            Assert.True(Window.isInteractable);

            File.WriteAllText(path, "This is no picture.");
            // The first try has no file dialog, the second gets a file that is no picture. Both
            // must end in a message and a usable window, and hasDialog stays true for the real
            // picture below.
            for (int tries = 0; tries < 2; tries++, hasDialog = true)
            {
                Choose(play);
                play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalMessage);
                MonoModal.OpenModals[^1].close();
                play.Host.Run(1);
                Assert.True(Window.isInteractable);
            }

            File.WriteAllBytes(path, Assets.Get<Picture>("avatar/owl").ToPng(1024, 768));
            Choose(play);
            play.Host.Until(static () => Game.Me!.getRowSet("customization_slots").get(2)?.getInt("equipped") == 34);
            Picture? shown = null;
            RemoteImageLoader.Load(Helpers.imageURL(Game.Me), picture => shown = picture);
            play.Host.Until(() => shown != null);
            // The height goes from 768 to 512, two thirds; 1024 times two thirds is 682.67, cut to
            // 682.
            Assert.Equal(new(682, 512), shown!.Size);

            Image listed = Scene.Add("listed").Add<Image>();
            Helpers.SetContent(listed, Game.Me!.val("image")); // as lists of players have it
            play.Host.Until(() => listed.Picture?.Size == shown.Size);

            // Remembers the image before the server is made to forget it. With picture_wanted set,
            // OwnPicture has to send the picture again, and the same value must come back through
            // GetMe with the wish cleared.
            string worn = Values.Text(Game.Me.val("image"));
            Give.Cell(play, "users", "", "own_image", 0); // the server has no room for those of everybody
            Give.Cell(play, "users", "", "image", 0);
            Give.Cell(play, "personal", "", "picture_wanted", 1);
            Features.Of<IStartsWithGame>().OfType<OwnPicture>().Single().Begin();
            play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
            play.Host.Until(() => Values.Text(Game.Me.val("image")) == worn);
            play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
            Assert.Equal(0, Game.Me.personal.getInt("picture_wanted"));
        }
        finally
        {
            File.Delete(path);
        }
    }

    /// <summary>
    /// Taps the entry for an own picture and says yes to the question, after which the file is
    /// asked for.
    /// </summary>
    static void Choose(Play play)
    {
        play.Host.Tap(Item("Your picture"));
        play.Host.Run(1);
        ((ModalConfirm)MonoModal.OpenModals[^1]).tapYes();
    }

    [Fact]
    public void The_server_keeps_the_pixels_of_a_picture_and_nothing_else()
    {
        using var host = new HeadlessHost();
        byte[] picture = Assets.Get<Picture>("avatar/owl").ToPng(40, 30);
        // The 40 is the longest side allowed: a picture of 40 by 30 passes, and with 39 the same
        // bytes give null.
        byte[] clean = GameServer.PngPicture.Clean(picture, 40)!;
        Assert.Equal(new(40, 30), Picture.Load("clean", new MemoryStream(clean)).Size);
        // Bytes after the end of the picture are dropped, so the result equals the one without
        // them.
        Assert.Equal(clean, GameServer.PngPicture.Clean([.. picture, .. "<script>"u8], 40));
        byte[] damaged = [.. picture];
        // Flips a single bit in the middle; PNG stores a checksum with each chunk, so even that
        // can be noticed.
        damaged[picture.Length / 2] ^= 1;
        // Nothing at all, the eight bytes of the PNG signature alone, a picture short of its last
        // byte, the damaged one and the start of a GIF: each has to give null, not an exception.
        foreach (byte[] none in (byte[][])[[], picture[..8], picture[..^1], damaged, "GIF89a"u8.ToArray()])
            Assert.Null(GameServer.PngPicture.Clean(none, 40));
        Assert.Null(GameServer.PngPicture.Clean(picture, 39));
    }
}
