namespace App;

static class Arguments
{
    /// <summary>What stands behind a name such as "--server".</summary>
    public static string? Value(string[] args, string name) => args.SkipWhile(word => word != name).Skip(1).FirstOrDefault();
}
