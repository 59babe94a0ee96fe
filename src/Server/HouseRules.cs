using System.Text.Json;
using System.Text.Json.Serialization;

namespace GameServer;

/// <summary>What those who run the server decide while it runs. README.md shows the file that says it.</summary>
sealed record HouseRules
{
    static readonly JsonSerializerOptions _reading = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow, RespectNullableAnnotations = true,
        ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true,
    };

    /// <param name="Until">In the time of Greenwich; without it the ban is for good.</param>
    public sealed record Ban(string Reason, DateTime? Until = null);

    /// <summary>Players who come now are told to come later.</summary>
    public bool Maintenance { get; init; }

    /// <summary>Older games are told to get a new version.</summary>
    public Version? OldestGame { get; init; }

    /// <summary>By player.</summary>
    public Dictionary<string, Ban> Bans { get; init; } = [];

    /// <summary>The groups among which each test deals the players. For those in group 0 everything stays as it is.</summary>
    public Dictionary<int, int[]> Tests { get; init; } = [];

    /// <summary>Players who have the tools of developers, with the switches that are on for them.</summary>
    public Dictionary<string, Dictionary<string, int>> Developers { get; init; } = [];

    /// <summary>Throws a <see cref="JsonException"/> that says where it is wrong.</summary>
    public static HouseRules Read(string text) =>
        JsonSerializer.Deserialize<HouseRules>(text, _reading) is { } rules && !rules.Bans.ContainsValue(null!) && !rules.Tests.ContainsValue(null!) &&
            !rules.Developers.ContainsValue(null!) ? rules
        : throw new JsonException("there is a null in it");
}
