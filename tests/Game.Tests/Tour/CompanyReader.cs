using GameServer;
using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

/// <summary>What somebody reads who has company, written down as it comes: by windows, and by what a tap has brought or taken.</summary>
public abstract class CompanyReader
{
    /// <summary>Who it is about, in a row as in the window that it leads to.</summary>
    static readonly string[] _pictures = ["<avatar/", "<leagues/", "<teams/crest"], _texts = ["name", "level", "star/number", "members", "about"];

    readonly Sides said = [];

    /// <summary>What each window said last.</summary>
    readonly Dictionary<string, List<string>> last = [];

    private protected Play play = null!;

    private protected static SceneObject Window => MonoModal.OpenModals[^1].Object;

    private protected static SceneObject Chat => SharedChatContainer.Instance.Object.Find("sizer/SharedChat")!;

    static SceneObject Shown => SharedChatContainer.Instance.isChatVisible ? Chat : Window;

    /// <param name="days">How far into a week it begins.</param>
    /// <param name="server">Another one than that of the ten.</param>
    private protected void Tell(string name, int days, Action story, Func<ServerOptions, ServerOptions>? server = null) => Script.Says.AssertSame(name, () =>
    {
        using (play = new(server ?? Company.Alone))
        {
            said.Clear();
            last.Clear();
            play.MakeLayers();
            SceneObject game = Scene.Add("Others");
            game.Add<AllianceSync>();
            game.Add<ChatUserSync>();
            play.Time.Advance(TimeSpan.FromDays(days));
            if (server == null)
                Company.Come(play);
            story();
            return new(said);
        }
    });

    private protected void Read(string side)
    {
        play.Host.Run(2);
        said[side] = last[Shown.Name] = Words.Of(Shown).ConvertAll(static line => Known(line.Replace(Game.Me!.id, "Me")));
    }

    /// <summary>What the window says otherwise than when it was read last.</summary>
    private protected void ReadOn(string side)
    {
        List<string>? before = last.GetValueOrDefault(Shown.Name);
        Read(side);
        if (before != null)
            said[side] = Script.Changes(before, said[side]);
    }

    /// <summary>Without the word that lets others into the team: that is luck.</summary>
    static string Known(string line) => Game.Me!.alliance?.passcode is { Length: > 0 } code ? line.Replace(code, "CODE") : line;

    private protected void Write(string side, IEnumerable<string> lines) => said[side] = [.. lines];

    /// <summary>What the lobby says of it.</summary>
    private protected void ReadIcon(string side, string template)
    {
        SceneObject icon = Template.Create(template, CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(1);
        said[side] = Words.Of(icon);
        icon.Destroy();
    }

    /// <summary>What the player has more or less of when it is over.</summary>
    private protected void Count(string side, Action what)
    {
        Gain gain = new();
        what();
        said[$"{side}: gain"] = [.. gain.Lines];
    }

    private protected void Tap(string path)
    {
        play.Host.Tap(Window.Find(path) ?? throw new InvalidOperationException($"There is no {path} in {Window.Name}."));
        play.Host.Run(1);
    }

    private protected void Close()
    {
        MonoModal.OpenModals[^1].close();
        play.Host.Run(1);
    }

    private protected void ScrollTo(SceneObject row)
    {
        _ = row.GetAbove<ScrollView>()?.ScrollTo(row, seconds: 0);
        play.Host.Step();
    }

    /// <summary>What a row says of somebody or a team, the window that it leads to has to say too.</summary>
    /// <param name="tapped">What leads there, if it isn't the row itself.</param>
    /// <param name="as">The windows are written down by that name.</param>
    private protected void Follow<T>(string? tapped = null, string? @as = null) where T : Component
    {
        foreach (SceneObject row in Window.GetAllBelow<T>().ConvertAll(static row => row.Object))
        {
            ScrollTo(row);
            string[] known =
            [
                .. Words.Of(row).SelectMany(static line => line.Split(Words.Between)).Where(static sign => Array.Exists(_pictures, sign.StartsWith)),
                .. _texts.Select(row.Find).OfType<SceneObject>().Select(static text => text.GetBelow<Text>()!.Value.Replace("Level ", "").Replace(Game.Me!.name, "Me")),
            ];
            play.Host.Tap(tapped == null ? row : row.Find(tapped)!);
            Read("there");
            said.Remove("there", out List<string>? there);
            Assert.All(known, sign => Assert.Contains(sign, there!));
            if (@as != null)
                said[$"{@as} {row.Find("name")!.GetBelow<Text>()!.Value}"] = there!;
            Close();
        }
    }
}
