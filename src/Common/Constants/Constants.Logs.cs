/*
 * Names two sets of log categories: LogCategories in the spelling of its constants,
 * HelperLogCategories in lower case with underscores.
 */
namespace Common;

public static partial class Constants
{
    public static class LogCategories
    {
        public const string DaubHighlight = "DaubHighlight", RTP = "RTP", Wendrake = "Wendrake",
            BingoCardGeneration = "BingoCardGeneration";
    }

    public static class HelperLogCategories
    {
        public const string RollCalls = "roll_calls", Exchanges = "exchanges", Customizations = "customizations";
    }
}
