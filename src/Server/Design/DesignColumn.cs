/*
 * Checks the cells of design tables against the kinds that a table's header gives its columns.
 * Make turns a name and a kind into a column, Fits tests the cell that a JSON reader stands on,
 * and Expected words the complaint when it doesn't fit. An object fits a "map" or "any" column,
 * and others only when it says how to compute the value.
 */
using System.Text.Json;

namespace GameServer;

/// <summary>What a column holds. "?" behind the kind: rows may leave it out.</summary>
sealed record DesignColumn(string Name, string Kind, bool Optional)
{
    /// <summary>
    /// Make accepts just these kinds. A new one needs an arm in Fits too, or its plain cells are
    /// refused.
    /// </summary>
    static readonly Dictionary<string, string> _kinds = new()
    {
        ["key"] = "a text that no other row has", ["int"] = "a whole number", ["number"] = "a number", ["text"] = "a text",
        ["flag"] = "0 or 1", ["rule"] = "a list of tokens, or 0",
        ["list"] = "a list", ["map"] = "a map", ["any"] = "a value",
    };

    public static string Kinds => string.Join(", ", _kinds.Keys);

    public string Expected => _kinds[Kind];

    /// <summary>
    /// Null for an unknown kind. "int?" gives the kind "int" with Optional true.
    /// </summary>
    public static DesignColumn? Make(string name, string kind) =>
        _kinds.ContainsKey(kind.TrimEnd('?')) ? new(name, kind.TrimEnd('?'), kind.EndsWith('?')) : null;

    /// <summary>Whether the value that the reader stands on fits. Any cell may say how to work its value out instead.</summary>
    public bool Fits(ref Utf8JsonReader cell) => Kind switch
    {
        "any" => true,
        _ when cell.TokenType == JsonTokenType.StartObject => Kind == "map" || IsComputed(cell),
        "int" => cell.TokenType == JsonTokenType.Number && cell.TryGetInt64(out _),
        "number" => cell.TokenType == JsonTokenType.Number,
        "flag" => cell.TokenType == JsonTokenType.Number && cell.TryGetInt64(out long flag) && flag is 0 or 1,
        "text" or "key" => cell.TokenType == JsonTokenType.String,
        "list" => cell.TokenType == JsonTokenType.StartArray,
        "rule" => cell.TokenType switch
        {
            JsonTokenType.StartArray => true,
            JsonTokenType.Number => cell.TryGetInt64(out long never) && never == 0,
            JsonTokenType.String => cell.GetString() is "0" or "1",
            _ => false,
        },
        _ => false,
    };

    /// <summary>
    /// The reader comes as a copy: parsing the object moves only that, and the caller's still
    /// stands at its start.
    /// </summary>
    static bool IsComputed(Utf8JsonReader cell)
    {
        using JsonDocument map = JsonDocument.ParseValue(ref cell);
        return map.RootElement.TryGetProperty("lookup_type", out _);
    }
}
