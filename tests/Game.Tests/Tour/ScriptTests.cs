/*
 * Checks that a script which notes only the differences of later readers still catches a changed
 * order: one throwaway folder takes the first telling, a second one like it passes, and a third
 * with the same lines in another order has to throw.
 */
namespace GameTests;

public sealed class ScriptTests
{
    const string Rounds = "(Active) | Play 2 rounds | Go", Bingos = "(Active) | Get 2 bingos | Go", Daubs = "(Active) | Daub 60 numbers | Go",
        Taken = "(Claimed) | Play 2 rounds | New one";

    /// <summary>For others than the first player only the differences are written down.</summary>
    [Fact]
    public void A_list_in_another_order_is_told_whoever_reads_it()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Script script = new(folder, isWhole: false);
        Read(Bingos, Daubs, Taken);
        // Missions are named by their middle part here, so the claimed one still stands for the
        // one that the first reader has.
        Assert.Equal(["= Get 2 bingos | Daub 60 numbers | Play 2 rounds"], File.ReadLines(Path.Combine(folder, "missions.txt")).Where(static line => line[0] == '='));
        Read(Bingos, Daubs, Taken);
        Assert.Contains("in another order", Assert.ThrowsAny<Exception>(() => Read(Taken, Bingos, Daubs)).Message);
        Directory.Delete(folder, recursive: true);

        void Read(params string[] later) => script.AssertSame(("", _ => Said(Rounds, Bingos, Daubs)), (", later", _ => Said(later)));
    }

    static Dictionary<string, Dictionary<string, List<string>>> Said(params string[] lines) => new() { ["missions"] = new() { [""] = [.. lines] } };
}
