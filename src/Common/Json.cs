using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Common;

/// <summary>
/// JSON as the loosely typed values that all game data is made of: text, long, double, bool, null, <see cref="List{T}"/>
/// and <see cref="Dictionary{TKey, TValue}"/> of such values.
/// </summary>
public static class Json
{
    static readonly JsonWriterOptions _writing = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true };
    static readonly UTF8Encoding _strict = new(false, throwOnInvalidBytes: true);

    /// <summary>The value, or null when the text is no JSON.</summary>
    public static object? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;
        try
        {
            return Parse(_strict.GetBytes(text));
        }
        catch (EncoderFallbackException) // half a character
        {
            return null;
        }
    }

    /// <summary>The same of UTF-8.</summary>
    public static object? Parse(ReadOnlySpan<byte> text)
    {
        try
        {
            Utf8JsonReader reader = new(text);
            reader.Read();
            object? value = Value(ref reader, []);
            reader.Read(); // refuses what comes after it
            return value;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException) // the second for half a character
        {
            return null;
        }
    }

    /// <summary>
    /// The items of a list as they were written, for whoever doesn't want to read all at once. Null when it is none. Of one that has more than the
    /// most it gives one more, and doesn't look at the rest.
    /// </summary>
    public static List<ReadOnlyMemory<byte>>? Items(string text, int most)
    {
        try
        {
            byte[] all = _strict.GetBytes(text);
            Utf8JsonReader reader = new(all);
            if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray)
                return null;
            List<ReadOnlyMemory<byte>> items = [];
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            {
                items.Add(all.AsMemory(Skip(ref reader)));
                if (items.Count > most)
                    return items;
            }
            reader.Read(); // refuses what comes after it
            return items;
        }
        catch (Exception error) when (error is JsonException or EncoderFallbackException)
        {
            return null;
        }
    }

    /// <summary>The members of a map as text; lists and maps among them stay as they were written. Null when it is none.</summary>
    public static Dictionary<string, string>? Fields(ReadOnlySpan<byte> text)
    {
        try
        {
            Utf8JsonReader reader = new(text);
            if (!reader.Read() || reader.TokenType != JsonTokenType.StartObject)
                return null;
            Dictionary<string, string> fields = [];
            while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
            {
                string name = reader.GetString()!;
                reader.Read();
                fields[name] = reader.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject
                    ? Encoding.UTF8.GetString(text[Skip(ref reader)]) : Values.Text(Value(ref reader, []));
            }
            return fields;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException) // the second for half a character
        {
            return null;
        }
    }

    /// <summary>Where the value stands that the reader is at, and goes to its end.</summary>
    static Range Skip(ref Utf8JsonReader reader)
    {
        int start = (int)reader.TokenStartIndex;
        reader.Skip();
        return start..(int)reader.BytesConsumed;
    }

    /// <summary>Without a document, whose buffers every thread would keep.</summary>
    /// <param name="open">What was read of the lists and maps around it, which are made when their length is known.</param>
    static object? Value(ref Utf8JsonReader reader, List<object?> open)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.String: return reader.GetString();
            case JsonTokenType.True: return true;
            case JsonTokenType.False: return false;
            case JsonTokenType.Number: return reader.TryGetInt64(out long whole) ? whole : (object)reader.GetDouble(); // or the whole number became a fraction, too
            case JsonTokenType.Null: return null;
        }
        int first = open.Count;
        bool isMap = reader.TokenType is JsonTokenType.StartObject;
        while (reader.Read() && reader.TokenType is not (JsonTokenType.EndArray or JsonTokenType.EndObject))
        {
            if (isMap)
            {
                open.Add(reader.GetString());
                reader.Read();
            }
            open.Add(Value(ref reader, open));
        }
        List<object?> items = open.GetRange(first, open.Count - first);
        open.RemoveRange(first, items.Count);
        if (!isMap)
            return items;
        var map = new Dictionary<string, object?>(items.Count / 2);
        for (int i = 0; i < items.Count; i += 2)
            map[(string)items[i]!] = items[i + 1];
        return map;
    }

    public static Dictionary<string, object?>? ParseMap(string? text) => Parse(text) as Dictionary<string, object?>;

    public static List<object?>? ParseList(string? text) => Parse(text) as List<object?>;

    public static object? Value(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.String => element.GetString(),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.Number => element.TryGetInt64(out long whole) ? whole : (object)element.GetDouble(),
        JsonValueKind.Object => Map(element),
        JsonValueKind.Array => List(element),
        _ => null,
    };

    public static Dictionary<string, object?> Map(JsonElement element)
    {
        var map = new Dictionary<string, object?>(element.GetPropertyCount());
        foreach (JsonProperty member in element.EnumerateObject())
            map[member.Name] = Value(member.Value);
        return map;
    }

    static List<object?> List(JsonElement element)
    {
        var list = new List<object?>(element.GetArrayLength());
        foreach (JsonElement item in element.EnumerateArray())
            list.Add(Value(item));
        return list;
    }

    /// <summary>The same as <see cref="Write(object?)"/>, in UTF-8.</summary>
    public static byte[] Bytes(object? value)
    {
        ArrayBufferWriter<byte> text = new();
        Write(text, value);
        return text.WrittenSpan.ToArray();
    }

    /// <param name="share">Gets the bytes of what is <see cref="Shared"/> when they come next, in place of a copy.</param>
    public static void Write(IBufferWriter<byte> to, object? value, Action<ReadOnlyMemory<byte>>? share = null)
    {
        using var writer = new Utf8JsonWriter(to, _writing);
        Write(writer, value, share);
    }

    /// <summary>The shortest JSON text of a value: no white space, members in their order.</summary>
    public static string Write(object? value) => Encoding.UTF8.GetString(Bytes(value));

    public static void Write(Utf8JsonWriter writer, object? value) => Write(writer, value, null);

    static void Write(Utf8JsonWriter writer, object? value, Action<ReadOnlyMemory<byte>>? share)
    {
        switch (value)
        {
            case null: writer.WriteNullValue(); break;
            case string text: writer.WriteStringValue(text); break;
            case bool flag: writer.WriteBooleanValue(flag); break;
            case int number: writer.WriteNumberValue(number); break;
            case long number: writer.WriteNumberValue(number); break;
            case uint number: writer.WriteNumberValue(number); break;
            case float number when float.IsFinite(number): writer.WriteNumberValue(number); break;
            case double number when double.IsFinite(number): writer.WriteNumberValue(number); break;
            case float or double: writer.WriteNumberValue(0); break; // JSON has no word for it
            case JsonElement element: element.WriteTo(writer); break;
            case Shared shared when share != null:
                writer.WriteRawValue(shared.Text.Span[..1], skipInputValidation: true); // so that it knows of a value
                writer.Flush();
                share(shared.Text[1..]);
                break;
            case Shared shared: Write(writer, shared.Text); break;
            case ReadOnlyMemory<byte> json: writer.WriteRawValue(json.Span, skipInputValidation: true); break;
            case System.Collections.IDictionary map:
                writer.WriteStartObject();
                foreach (System.Collections.DictionaryEntry member in map)
                {
                    writer.WritePropertyName(Values.Text(member.Key));
                    Write(writer, member.Value, share);
                }
                writer.WriteEndObject();
                break;
            case System.Collections.IEnumerable list:
                writer.WriteStartArray();
                foreach (object? item in list)
                    Write(writer, item, share);
                writer.WriteEndArray();
                break;
            default: writer.WriteStringValue(Values.Text(value)); break;
        }
    }

    /// <summary>JSON that lies ready, and stands in many texts.</summary>
    public sealed record Shared(ReadOnlyMemory<byte> Text);
}
