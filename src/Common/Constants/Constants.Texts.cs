namespace Common;

/// <summary>
/// The names and numbers by which the game, its design tables and the server mean the same thing: ids of rows, keys of
/// templates, texts and animations.
/// </summary>
public static partial class Constants
{
    /// <summary>The key of what players read when nothing better is known.</summary>
    public const string GenericError = "generic_game_error_message";

    /// <summary>Formats for how much of something is done.</summary>
    public const string FractionFormat = "{0:N0}/{1:N0}", FractionFormatSpaced = "{0:N0} / {1:N0}", SimplePercentageFormatter = "{0:P0}";

    /// <summary>What the animations of a bingo streak begin with, by its level from 1 to 4.</summary>
    public static IReadOnlyList<string> TindrelPhasePrefix { get; } = ["unused", "default_", "sml_", "med_", "lrg_"];
}
