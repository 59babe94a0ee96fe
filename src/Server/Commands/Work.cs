using System.Diagnostics.CodeAnalysis;

namespace GameServer;

/// <summary>
/// Something that is done for a player: a command, or what a feature does beside one. It reads and changes rows; what it changed
/// is stored and told to the client with the command, or not at all when that throws a <see cref="Refusal"/>.
/// </summary>
abstract class Work
{
    internal Call Call { private protected get; set; } = null!;

    protected GameObject Me => Call.Me;
    protected DesignTables Design => Call.Design;

    /// <summary>The server's clock, in seconds since 1970.</summary>
    protected int Now => Call.World.Now;
    protected Random Random => Call.World.Random;

    /// <summary>What the reply says beside the code and the changed rows.</summary>
    protected Map Reply => Call.Reply;

    /// <summary>Whether the player's account has the tools of developers. Only those who run the server say so.</summary>
    protected bool IsDeveloper => Call.World.IsDeveloper(Me.Id);

    /// <summary>Another player ("user") or a team ("alliance").</summary>
    protected GameObject Get(string type, string id) => Call.Get(type, id);

    /// <summary>Refuses the command; <paramref name="why"/> goes to the log.</summary>
    [DoesNotReturn]
    protected static void Refuse(string why, int code = ReplyCode.Refused) => throw new Refusal(code, why);

    /// <summary>
    /// Counts something that the player has done. Rules of missions, roads and achievements read it in the row set "stats":
    /// "c" is the sum of all time, "day" and "week" begin anew with the player's missions.
    /// </summary>
    protected void Count(string what, int by = 1)
    {
        foreach (string span in CountedBy)
            Me["stats"][what].Add(span, by);
    }

    private protected static IReadOnlyList<string> CountedBy { get; } = ["c", "day", "week"];

    /// <summary>One of these rows, by their "weight".</summary>
    protected DesignRow DrawByWeight(IReadOnlyCollection<DesignRow> rows) => Random.ByWeight(rows, static row => row.Int("weight"))!;

    /// <summary>Sends a set of rows whole, after the command.</summary>
    protected void Resync(RowSet rowSet) => Call.Resynced.Add(rowSet);

    /// <summary>Sends what everybody may see of a player or a team. The players' own game has theirs already.</summary>
    protected void Show(GameObject who)
    {
        if (who == Me)
            return;
        foreach (RowSet rowSet in who.All(World.RowSets.OpenOf(who.Type)))
            Resync(rowSet);
    }

    /// <summary>A cell or a reply's list as a rule, for the player who sent the command.</summary>
    protected VexmorMLNode Rule(object? tokens, double level = 1) => new(tokens ?? new List<object?>(), Call.Rules, (float)level);

    /// <summary>Takes a price, or refuses the command.</summary>
    protected void Charge(VexmorMLNode cost)
    {
        if (!cost.canAfford())
            Refuse("the player can't pay for it", ReplyCode.CantAfford);
        cost.charge();
    }

    protected ExchangeTree Exchange(int id) => ExchangeTree.Of(id, Call);

    /// <summary>Gives a reward and tells what it was: what was left to chance is drawn.</summary>
    protected List<object?> Pay(VexmorMLNode payout) => Payer.Pay(payout, Call);

    private protected World World => Call.World;
    private protected RuleWorld Rules => Call.Rules;
    private protected Changes Changes => Call.Changes;
}
