using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>Deals players among the groups of tests. Each stays in theirs as long as the test has the same groups.</summary>
static class TestGroups
{
    public const string Joins = "bucket_joins";

    public static void Join(GameObject player, IReadOnlyDictionary<int, int[]> tests)
    {
        List<object?> joins = [];
        foreach ((int test, int[] groups) in tests)
            if (groups.Length > 0 && groups[Draw(test, player.Id) % groups.Length] is > 0 and var group)
                joins.Add(new List<object?> { test, group });
        Row mine = player.Personal;
        if (mine.Text(Joins) is var before && before != Json.Write(joins) && (before.Length > 0 || joins.Count > 0))
            (mine[Joins], mine["bucket_test"], mine["bucket_id"]) = (joins, First(0), First(1));

        object? First(int part) => joins is [List<object?> first, ..] ? first[part] : 0;
    }

    /// <summary>The same each time, and another one for another test.</summary>
    static uint Draw(int test, string player) => BinaryPrimitives.ReadUInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes($"{test} {player}")));
}
