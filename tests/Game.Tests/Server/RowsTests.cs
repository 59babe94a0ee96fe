/*
 * Checks how a set of rows numbers, deletes and clears its rows over several commands. Do runs
 * each step in a call of its own and saves it, so the next step starts from what was stored.
 */
using GameServer;

namespace GameTests;

public class RowsTests
{
    /// <summary>Others know a row by its number: an invitation its letter, a store an order.</summary>
    [Fact]
    public void No_number_is_given_twice_and_a_deleted_row_stays_deleted_whoever_looks_for_it()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        using (World world = new(new() { DataFolder = folder }))
        {
            // The left Add runs first, so rows 1 and 2 both get the text.
            Do(world, static letters => letters.Add()["from"] = letters.Add()["from"] = "somebody");
            Do(world, static letters =>
            {
                letters.Delete(letters.Find(2)!);
                // Looking at row 2 by its number must not bring it back, as the next step finds
                // row 1 alone.
                Assert.Null(letters[2]["from"]);
            });
            Do(world, static letters =>
            {
                Assert.Equal("1", Assert.Single(letters).Key);
                letters.Clear();
                letters[1]["from"] = "somebody else";
                letters[1]["read"] = 1;
            });
            Do(world, static letters =>
            {
                Assert.Equal("somebody else", Assert.Single(letters).Text("from"));
                // It is 3 although only row 1 is left: counting on from the highest row would give
                // 2 again.
                Assert.Equal("3", letters.Add().Key);
            });
        }
        Directory.Delete(folder, recursive: true);

        static void Do(World world, Action<RowSet> command)
        {
            GameServer.Call call = new(world, 1, new(new Dictionary<string, string>()), new(world, "1"));
            command(call.Me["messages"]);
            call.Save();
        }
    }
}
