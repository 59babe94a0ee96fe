using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>
/// Plays the small game of an event through its screen: taps whatever can be tapped there, takes what is given, and tries again
/// whatever went wrong. Works for every game of this kind.
/// </summary>
sealed partial class EventGamePlayer(Play play, int group, int seed = 1)
{
    static readonly string[] _noPlay = ["close", "education"];

    readonly Random chance = new(seed);
    bool hasRead;

    /// <summary>What stands on a board as the prize of its round, and which round that is.</summary>
    (Dictionary<(string Set, string Key), int> Prize, int Round)? promised;

    ExchangeNode Group => Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(group)!;

    public PayoutsMilestones? Track => EventPlays.TrackOf(Group);

    /// <summary>Whether there is something to play with.</summary>
    public bool HasPlays => EventPlays.Waiting(Group, Track) > 0;

    /// <summary>Not with things that were on the cards.</summary>
    public bool IsPaidByRounds => EventPlays.PullOf(Group) == null;

    public static ModalEventMinigameBase? Game => MonoModal.OpenModals.OfType<ModalEventMinigameBase>().FirstOrDefault();

    /// <summary>As after a round that won so many bingos, or as before one.</summary>
    /// <param name="room">The boost of the one that is chosen, before a round.</param>
    public void Open(int bingos, bool looks = false, int room = 0)
    {
        if (Group.vexmorRow.getInt("theme") == 0)
            Give.Cell(play, "event_bingo_groups", group, "theme", group); // as the calendar does
        if (bingos > 0 && !Give.IsOver)
            EarnPlaysNow.Send(play, group, bingos);
        _ = ModalEventMinigameBase.Make(Helpers.EventTheme(Group.typeRow)!.getString("minigame_prefab"), Track, Group, EventPlays.Waiting(Group, Track), canUserClose: looks,
            room == 0 ? null : game => game.setUpPregameVariables(room, 1));
        play.Host.Run(0.1f);
        Assert.NotNull(Game);
    }

    /// <summary>Plays until the window closes by itself, or for so many taps. Where there is nothing to tap, watching for a while counts as one.</summary>
    public void Play(int taps = int.MaxValue)
    {
        int said = 0;
        for (int idle = 0, retries = 0; Game is { } game && taps > 0; idle++)
        {
            Assert.True(idle < 120, $"{game.Object.Name} neither lets the player do anything nor closes.");
            Assert.True(retries < 10, $"{game.Object.Name} asks for something that the server always refuses: {play.Lines[^1]}");
            if (Take())
                idle = 0;
            else if (Retry())
                retries++;
            else if (Left(game) is var left && Tap(game) && taps-- > 0)
                (idle, retries, said) = (0, 0, left == 0 && group == Constants.EventBingoRoomGroups.Vantorels ? said : left); // who climbs walks away when no roll is left
            else if (group is Constants.EventBingoRoomGroups.Thimsel or Constants.EventBingoRoomGroups.Pelmar && idle % 8 == 7)
                taps--;
            play.Host.Run(0.25f);
        }
        Assert.True(Game != null || said <= 1 || group == Constants.EventBingoRoomGroups.Duvessa, // whose dice may all lie well before
             $"It has ended where it said that {said} were left.");
    }

    /// <summary>How often it says that the player may still try.</summary>
    static int Left(ModalEventMinigameBase game) => game.Object.GetAllBelow<Text>().Where(TextCheck.IsShown)
        .Select(static text => Tries().Match(text.Value)).FirstOrDefault(static tries => tries.Success) is { } tries
        ? int.Parse(tries.Groups["count"].Value) : 0;

    [GeneratedRegex(@"(?<count>\d+) (picks?|rolls?|throws?)\b|(Rolls|Throws) left: (?<count>\d+)")]
    private static partial Regex Tries();

    bool Take()
    {
        ModalItemsReceived? received = MonoModal.OpenModals.OfType<ModalItemsReceived>().LastOrDefault();
        if (received != null && promised is var (prize, round) && Track!.vexmorRow.getInt("claims") == round + 1)
        {
            Assert.All(prize, thing => Assert.Equal(thing.Value, received.payout.tokens.OfType<VexmorMLLeafCell>()
                .Where(cell => (cell.rowSet, cell.rowKey) == thing.Key).Sum(static cell => (int)cell.target())));
            promised = null;
        }
        received?.tapClaim();
        return received != null;
    }

    bool Retry()
    {
        if (GameTests.Play.Retry is { } lost)
            play.Host.Tap(lost);
        else if (MonoModal.OpenModals.OfType<ModalConfirm>().LastOrDefault() is { } refused)
            refused.tapYes();
        else
            return false;
        return true;
    }

    bool Tap(ModalEventMinigameBase game)
    {
        Control[] usable = [.. game.Object.GetAllBelow<Control>().Where(static control =>
            control.IsUsable && !_noPlay.Contains(control.Object.Name) && control.Get<VuzavoviMLToken>() == null)];
        if (!game.isInteractable || usable.Length == 0)
            return false;
        if (!hasRead && EventPlays.PullOf(Group) is { } pull)
            Assert.Contains(EventPlays.Pulls(pull), Promise.Numbers(game.Object)); // it says how often they can play
        hasRead = true;
        if (game is ModalEventMinigameBoard)
            promised = (Promise.Things(game.Object.Find("prize")!), Track!.vexmorRow.getInt("claims"));
        try
        {
            play.Host.Tap(usable[chance.Next(usable.Length)].Object);
            return true;
        }
        catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
        {
            return false;
        }
    }
}
