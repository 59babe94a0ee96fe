namespace GameServer;

/// <summary>Figures by which the player's A/B test is judged have changed. The game says which; how they stand is worked out here.</summary>
sealed class BucketTestingUpdate : MeasuringCommand
{
    protected override void Measure()
    {
        int test = Json.ParseList(Me.Personal.Text("bucket_joins")) is [List<object?> { Count: > 1 } join, ..] ? Values.IntOrZero(join[0]) : 0;
        DesignRow[] metrics = test > 0 && Design.TryGet("bucket_test_metrics", out DesignTable? all) ? [.. all.Where(metric => metric.Int("bucket_test") == test)] : [];
        string[] names = [.. metrics.Select(static (metric, i) => $"{i}.{metric.Id}")];
        foreach (string changed in Text("data").Split(',').Distinct())
        {
            int metric = Array.IndexOf(names, changed);
            if (metric < 0)
                Refuse("the player's test has no such figure");
            VexmorMLNode rule = Rule(metrics[metric]["ml"]);
            Me.Personal[$"bt_m{metric}"] = metrics[metric].Text("type") == "Goal" ? rule.canAfford() ? 1 : 0 : rule.progress();
        }
    }
}
