using System.Runtime.CompilerServices;
using GameServer;

namespace GameTests;

/// <summary>The feature that the README of src/Game shows: it stands in this folder alone, and the game has it.</summary>
public class HatTests
{
    /// <summary>Rows of the README that would give every test the icon if they lay in the folder.</summary>
    static readonly (string Table, string Row)[] _icon = [("prefabs", Line("feature_icon_hats").Insert(1, "\"id\": 99000, ")), ("feature_unlocks", Line("\"Hats\""))];

    static string Line(string with) => Readme.Split('\n').Single(line => line.StartsWith('{') && line.Contains(with));

    static string Readme => File.ReadAllText(Path.Combine(Path.GetDirectoryName(Source())!, "../../../src/Game/README.md"));

    /// <summary>For a player whose game has the hat. A feature in its own folders needs no more than the player.</summary>
    public static Play Begin(Func<ServerOptions, ServerOptions> change)
    {
        var play = new Play(change);
        Classes.Add(typeof(HatTests).Assembly, "Ridar");
        return play;
    }

    /// <summary>The same for one who plays rounds.</summary>
    internal static RoomPlayer Enter(Func<ServerOptions, ServerOptions> change)
    {
        var player = new RoomPlayer(change);
        Classes.Add(typeof(HatTests).Assembly, "Ridar");
        return player;
    }

    [Fact]
    public void A_feature_joins_the_game_by_being_there()
    {
        using Play play = Begin(Give.Allow(Design.With(_icon)));
        var screen = BingoAnimator.Open;
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        ToLobby();
        Assert.Null(Open<ModalHat>());
        Round();
        Await(static () => Game.CurrentContext != Constants.Contexts.Bingo);
        ToLobby();
        play.Host.Run(1);
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoToken);
        int before = coins.getInt("amount");
        play.Host.Tap(Open<ModalHat>()!.Object.Find("panel/buttons/wear")!);
        play.Host.Until(static () => Open<ModalHat>() == null);
        Assert.Equal(before + 100, coins.getInt("amount"));
        Assert.Equal("Level 3", Open<ModalLobby>()!.Object.GetBelow<SharedHatIcon>()!.Object.Find("StateLocked/level/text")!.Get<Text>()!.Value);
        Round(isSeen: true);
        Await(static () => Open<ModalPostGame>()?.Object.GetBelow<AnimatedAfterBingoHat>() != null);
        Await(static () => MonoModal.OpenModals.Any(IsTip));

        void ToLobby()
        {
            Game.loadContext(Constants.Contexts.Lobby);
            Await(static () => MonoModal.OpenModals is [ModalLobby, ModalHat] || MonoModal.OpenModals is [ModalLobby] && Context.Get<LobbyMainQueue>() is { completed: true });
        }

        void Round(bool isSeen = false)
        {
            BingoAnimator.Open = isSeen ? screen : null; // without a screen it plays by itself
            BingoAdditionalDaubs.Open = null;
            Helpers.StartBingoGame(BingoGameTypes.Episodic, 1, 1);
            Await(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        }

        void Await(Func<bool> condition) => play.Host.Until(() =>
        {
            bool isMet = condition();
            if (!isMet && MonoModal.OpenModals.LastOrDefault() is { } other and not (ModalLobby or ModalHat or ModalBingo or ModalPostGame))
                other.processBackInput(); // what other features show
            return isMet;
        }, within: 600);

        static bool IsTip(MonoModal window) => window is ModalMessage && window.Object.GetAllBelow<Text>().Exists(static text => text.Value == "Hats off!");
    }

    static T? Open<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().FirstOrDefault();

    [Fact]
    public void The_README_shows_it_as_it_is()
    {
        string here = Path.GetDirectoryName(Source())!, readme = Readme;
        Assert.All(Directory.EnumerateFiles(here, "*", SearchOption.AllDirectories).Where(static file => !file.EndsWith("HatTests.cs")), file =>
            Assert.Contains(Code(File.ReadAllText(file)), readme));
    }

    /// <summary>Without the line that names the space, and with the player that other features have.</summary>
    static string Code(string file) => (file.StartsWith("namespace") ? file[(file.IndexOf('\n') + 2)..] : file)
        .Replace("HatTests.Begin(", "new Play(").Replace("HatTests.Enter(", "new RoomPlayer(");

    static string Source([CallerFilePath] string path = "") => path;
}
