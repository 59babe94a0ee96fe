namespace Ridar;

/// <summary>Design columns that scale something by the number of cards played: {"4": 1.5}.</summary>
public static class CardCounts
{
    public static float FactorFor(this TypeRow row, string column, int cardCount) =>
        row.hasColumn(column) && row.getJsonDictionary(column)?.GetValueOrDefault(Values.Text(cardCount)) is { } factor ? Values.Float(factor) : 1;
}
