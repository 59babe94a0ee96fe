namespace GameServer;

/// <summary>The commands that this server knows: the classes of its own that are made for one, by name.</summary>
static class Commands
{
    static readonly Dictionary<string, Type> classes = typeof(Commands).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Command)) && !type.IsAbstract).ToDictionary(type => type.Name);

    public static Command Make(string name) =>
        classes.TryGetValue(name, out Type? type) ? (Command)Activator.CreateInstance(type)!
        : Catalogue.Has(name) ? throw new Refusal(ReplyCode.NotBuilt, "this server does not offer it yet")
        : throw new Refusal(ReplyCode.UnknownCommand, "there is no such command");
}
