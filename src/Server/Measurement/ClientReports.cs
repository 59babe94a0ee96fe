using System.Text;

namespace GameServer;

/// <summary>What the game tells about its use beside a command. The last reports of a player are kept, of those who want that.</summary>
static class ClientReports
{
    const int LongestName = 60, LongestData = 400;

    /// <summary>Letters of a whole list. A game that was without a connection has many.</summary>
    const int Longest = 256 << 10;

    public static bool Wants(GameObject player) => player.Personal.Int("tos_accepted") > 0 && player.Personal.Int("analytics_opted_out") != 1;

    public static void Keep(Call call)
    {
        if (!Wants(call.Me))
            return;
        RowSet kept = call.Me["client_reports"];
        foreach (object? report in Read(call.Post[Envelope.Events]))
            if (report is Map about)
                Add(Values.Text(about.GetValueOrDefault("_type")), Values.Text(about.GetValueOrDefault("data")));
        foreach (string stat in Read(call.Post[Envelope.Stats]).OfType<string>())
            Add(stat, "");
        while (kept.Count > Bounds.MostReports)
            kept.Delete(kept.First());

        void Add(string name, string data)
        {
            Row row = kept.Add();
            (row["at"], row["name"], row["data"]) = (call.World.Now, Dispatcher.Shown(name, LongestName), Dispatcher.Shown(data, LongestData));
        }
    }

    /// <summary>At most as many as are kept. What is no list says nothing, and neither does one that is too long.</summary>
    static IEnumerable<object?> Read(string list)
    {
        if (list.Length > Longest)
            return [];
        byte[] text = new byte[list.Length];
        return Convert.TryFromBase64String(list, text, out int length) && Json.ParseList(Encoding.UTF8.GetString(text, 0, length)) is { } reports
            ? reports.TakeLast(Bounds.MostReports) : [];
    }
}
