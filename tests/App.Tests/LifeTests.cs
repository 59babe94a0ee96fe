using GameTests;

namespace AppTests;

public sealed class LifeTests
{
    /// <summary>
    /// What is asked for besides the plain run: how many days with how many rounds, languages, and numbers for other luck, such as "14x6 de 2 3".
    /// Without a language it is English and German. With "flashes", each frame is looked at.
    /// </summary>
    static readonly string[] _asked = (Environment.GetEnvironmentVariable("RIDAR_LIFE") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    const string Flashes = "flashes";

    /// <summary>Where each window is kept that they meet. Without it none are, which is much faster.</summary>
    static readonly string? _folder = Environment.GetEnvironmentVariable("RIDAR_PICTURES");

    [Theory]
    [InlineData("en", 1)]
    [InlineData("de", 2)]
    public void Whatever_people_do_they_get_on(string language, int seed)
    {
        string faults = string.Join('\n', Faults(language, seed, days: 2, rounds: 3, new()));
        Assert.True(faults.Length == 0, faults);
    }

    [Fact]
    public void The_lives_that_were_asked_for_have_no_fault()
    {
        Assert.SkipWhen(_asked.Length == 0, "RIDAR_LIFE asks for none.");
        int[] seeds = [.. _asked.Where(static word => word.All(char.IsDigit)).Select(int.Parse)];
        string[] languages = [.. _asked.Where(static word => word.All(char.IsLetter) && word != Flashes)];
        int[] length = [.. (_asked.FirstOrDefault(static word => word.Contains('x')) ?? "3x6").Split('x').Select(int.Parse)];
        List<string> faults = [];
        foreach (int seed in seeds.Length > 0 ? seeds : [1])
            foreach (string language in languages.Length > 0 ? languages : ["en", "de"])
            {
                using Album? album = _folder == null ? null : new(Path.Combine(_folder, $"{language}-{seed}"));
                Eyes eyes = new(album == null ? null : album.Add) { SeesFlashes = _asked.Contains(Flashes) };
                faults.AddRange(Faults(language, seed, length[0], length[1], eyes).Select(fault => $"{language} {seed} {fault}"));
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static IReadOnlyCollection<string> Faults(string language, int seed, int days, int rounds, Eyes eyes)
    {
        using Life life = new(seed, eyes, language);
        try
        {
            life.Live(days, rounds);
        }
        catch (Exception error) when (error is TimeoutException or InvalidOperationException)
        {
            return [.. life.Losses, .. eyes.Faults, error.Message];
        }
        return [.. life.Losses, .. eyes.Faults];
    }
}
