using System.Diagnostics.CodeAnalysis;

namespace GameServer;

/// <summary>
/// One command of the client, found by the name of its class. It reads and changes rows; when <see cref="Run"/> returns,
/// what it changed is stored and told to the client, and when it throws a <see cref="Refusal"/>, nothing is.
/// </summary>
abstract class Command
{
    Call call = null!;

    /// <summary>Whether only signed-in players may send it.</summary>
    internal virtual bool NeedsPlayer => true;

    protected abstract void Run();

    protected GameObject Me => call.Me;
    protected DesignTables Design => call.World.Design;

    /// <summary>The server's clock, in seconds since 1970.</summary>
    protected int Now => call.World.Now;
    protected Random Random => call.World.Random;

    /// <summary>What the reply says beside the code and the changed rows.</summary>
    protected Map Reply => call.Reply;

    /// <summary>Another player ("user") or a team ("alliance").</summary>
    protected GameObject Get(string type, string id) => call.Get(type, id);

    protected IReadOnlyDictionary<string, string> Fields => call.Post.Fields;

    /// <summary>A file of the form; null when there is none of that name.</summary>
    protected byte[]? File(string name) => call.Post.Files.GetValueOrDefault(name);

    protected string Text(string field) =>
        Fields.TryGetValue(field, out string? text) ? text : throw new Refusal(ReplyCode.BadRequest, $"the field '{field}' is missing");

    protected int Int(string field) =>
        Values.TryInt(Text(field), out int number) ? number : throw new Refusal(ReplyCode.BadRequest, $"the field '{field}' is no whole number");

    protected bool Flag(string field) => Int(field) == 1;

    /// <summary>Refuses the command; <paramref name="why"/> goes to the log.</summary>
    [DoesNotReturn]
    protected static void Refuse(string why, int code = ReplyCode.Refused) => throw new Refusal(code, why);

    /// <summary>Sends a set of rows whole, after the command.</summary>
    protected void Resync(RowSet rowSet) => call.Resynced.Add(rowSet);

    /// <summary>Sends what everybody may see of a player or a team.</summary>
    protected void Show(GameObject who)
    {
        foreach (string rowSet in RowSets.All[who.Type].Keys.Where(RowSets.IsOpen))
            Resync(who[rowSet]);
    }

    /// <summary>A cell or a reply's list as a rule, for the player who sent the command.</summary>
    protected VexmorMLNode Rule(object? tokens, double level = 1) => new(tokens ?? new List<object?>(), call.Rules, (float)level);

    /// <summary>Takes a price, or refuses the command.</summary>
    protected void Charge(VexmorMLNode cost)
    {
        if (!cost.canAfford())
            Refuse("the player can't pay for it", ReplyCode.CantAfford);
        cost.charge();
    }

    protected ExchangeTree Exchange(int id) => ExchangeTree.Of(id, call);

    /// <summary>Gives a reward and tells what it was: what was left to chance is drawn.</summary>
    protected List<object?> Pay(VexmorMLNode payout) => Payer.Pay(payout, call);

    private protected World World => call.World;
    private protected RuleWorld Rules => call.Rules;
    private protected Changes Changes => call.Changes;

    internal void Run(Call call)
    {
        this.call = call;
        Run();
    }
}
