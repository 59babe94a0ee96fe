using GameServer;

namespace GameTests;

/// <summary>Lets a test change what the server knows of its player: <c>new Play(Give.Allow(…))</c>, then <c>Give.Cell(play, "stats", "bingos", "day", 5)</c>.</summary>
sealed class Give : Command
{
    public static Func<ServerOptions, ServerOptions> Allow(Func<ServerOptions, ServerOptions>? change = null) => options =>
    {
        options = change?.Invoke(options) ?? options;
        return options with { Features = [.. options.Features, typeof(Give).Assembly] };
    };

    /// <summary>Whoever has something already keeps what is left of it.</summary>
    public static bool IsOver { get; set; }

    /// <summary>Nobody gets anything to pay with.</summary>
    public static bool IsThrifty { get; set; }

    public static bool HasGiven { get; set; }

    public static void Cell(Play play, string rowSet, object key, string column, int value, bool isOfTeam = false)
    {
        if (IsThrifty && rowSet == "currencies")
            return;
        bool isRefused = false;
        Ask(play, done => _ = new Sent(rowSet, key, column, value, isOfTeam, reply =>
        {
            isRefused = !reply.wasSuccessful;
            done();
        }));
        Assert.False(isRefused, "This server gives nothing: begin with new Play(Give.Allow()).");
    }

    /// <summary>The client's design doesn't have these.</summary>
    public static void NoSettings(params string[] names)
    {
        Map left = [];
        foreach (TypeRow row in TypeSelect.Select("settings")!.rows)
            if (!names.Contains(row.getString("name")))
                left[Values.Text(row.id)] = row.columns;
        TypeSelect.Singleton.register("settings", new("settings", left, ""));
    }

    /// <summary>The player reaches a level on the day after the one before. What those before have opened is there.</summary>
    public static void Level(Play play, int level)
    {
        foreach (TypeRow feature in TypeSelect.Select("feature_unlocks")!.rows)
            if (feature.getVXM("req_ml").tokens is [VexmorMLLeafCell { rowSet: "payouts_milestones" } needed] && needed.target() < level)
                Cell(play, "feature_unlocks", feature.id, "claims", 1);
        Cell(play, "payouts_milestones", 1, "claims", level);
    }

    /// <summary>All that the player's level opens is there, one thing after another on other days.</summary>
    public static void Features(Play play)
    {
        while (FeatureUnlocks.Next is { } next)
        {
            play.Ask(static done => FeatureUnlocks.OpenNext().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            Cell(play, "feature_unlocks", next.typeId, "last_claim_time", 0);
        }
    }

    /// <summary>The same with a command of the test's own, or what the player would have done.</summary>
    public static void Ask(Play play, Action<Action> start)
    {
        if (IsOver)
            return;
        HasGiven = true;
        play.Ask(start);
    }

    protected override void Run()
    {
        GameObject owner = Fields.GetValueOrDefault("team") == "1" ? Get("alliance", Me.Main.Text("alliance")) : Me;
        owner[Text("rowSet")][Text("key")][Text("column")] = Int("value");
    }

    sealed class Sent(string rowSet, object key, string column, int value, bool isOfTeam, Action<ServerRequest> after)
        : ServerBase.ServerCommand("Give", null, after, ("rowSet", rowSet), ("key", key), ("column", column), ("value", value), ("team", isOfTeam ? 1 : 0));
}
