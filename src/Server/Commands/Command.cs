namespace GameServer;

/// <summary>One command of the client, found by the name of its class.</summary>
abstract class Command : Work
{
    /// <summary>Whether only signed-in players may send it.</summary>
    internal virtual bool NeedsPlayer => true;

    protected abstract void Run();

    protected IReadOnlyDictionary<string, string> Fields => Call.Post.Fields;

    /// <summary>A picture that came with the form; null when there is none of that name, or what was sent is none or too large.</summary>
    protected byte[]? Picture(string name) => Call.Post.Pictures.GetValueOrDefault(name);

    protected string Text(string field) => Fields.GetValueOrDefault(field) switch
    {
        null => throw new Refusal(ReplyCode.BadRequest, $"the field '{field}' is missing"),
        { Length: > Bounds.LongestField } => throw new Refusal(ReplyCode.TooLarge, $"the field '{field}' is too long"),
        { } text => text,
    };

    protected int Int(string field) =>
        Number.TryRead(Text(field), out int number) ? number : throw new Refusal(ReplyCode.BadRequest, $"the field '{field}' is no whole number");

    /// <summary>What is no list is an empty one.</summary>
    protected List<object?> List(string field) => Json.ParseList(Text(field)) ?? [];

    protected bool Flag(string field) => Int(field) == 1;

    internal void Run(Call call)
    {
        Call = call;
        Run();
    }
}
