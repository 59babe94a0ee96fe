/*
 * Turns a JSON file into a tree of parts, each holding its kind, its text and the line it stands
 * on. The static Read copies the stream and walks the tokens once, recursing into objects and
 * arrays. Callers then go down by member name and ask a part for the type they expect. That is
 * checked only when asked, and a mismatch throws an AssetException with the part's file and line.
 */
using System.Numerics;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// A value of a JSON file that knows its line, so that whoever reads it can tell exactly what is wrong there. Comments and
/// commas after the last item are welcome.
/// </summary>
sealed class JsonPart
{
    readonly JsonTokenType _kind;
    readonly string _text;
    /// <summary>
    /// Children in file order: members for an object, nameless items for an array, none for other
    /// kinds.
    /// </summary>
    readonly List<JsonPart> _parts = [];

    JsonPart(string file, int line, string name, JsonTokenType kind, string text)
    {
        File = file;
        Line = line;
        Name = name;
        this._kind = kind;
        this._text = text;
    }

    public string File { get; }
    public int Line { get; }

    /// <summary>What the object above calls it.</summary>
    public string Name { get; }

    public static JsonPart Read(string name, Stream file)
    {
        using var copy = new MemoryStream();
        file.CopyTo(copy);
        // The buffer can be longer than what was copied, so it is cut to the copied length.
        ReadOnlySpan<byte> bytes = copy.GetBuffer().AsSpan(0, (int)copy.Length);
        // The JSON reader takes a byte order mark for an invalid character, so it is skipped.
        if (bytes.StartsWith(Encoding.UTF8.Preamble))
            bytes = bytes[Encoding.UTF8.Preamble.Length..];
        var reader = new Utf8JsonReader(bytes, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        try
        {
            reader.Read();
            int line = 1, counted = 0;
            JsonPart whole = Read(ref reader, bytes, name, "", ref line, ref counted);
            // Steps past the end of the value, so that anything but comments after it throws
            // instead of being ignored.
            reader.Read();
            return whole;
        }
        catch (JsonException error)
        {
            // The framework's sentence ends with places that it counts from 0.
            string what = error.Message;
            int end = what.IndexOf(" LineNumber:", StringComparison.Ordinal);
            // The reader counts lines from 0, hence the 1 added.
            throw new AssetException(name, (int)(error.LineNumber ?? 0) + 1, end < 0 ? what : what[..end], error);
        }
    }

    static JsonPart Read(ref Utf8JsonReader reader, ReadOnlySpan<byte> bytes, string file, string name, ref int line, ref int counted)
    {
        int at = (int)reader.TokenStartIndex;
        // Counts only the line breaks since the previous value's start, so no byte is counted
        // twice. With two breaks before the first value, line goes from 1 to 3.
        line += bytes[counted..at].Count((byte)'\n');
        counted = at;
        string text = reader.TokenType switch
        {
            JsonTokenType.String => reader.GetString()!,
            JsonTokenType.StartObject or JsonTokenType.StartArray => "",
            _ => Encoding.UTF8.GetString(reader.ValueSpan),
        };
        var part = new JsonPart(file, line, name, reader.TokenType, text);
        // Each call ends on its value's last token, the closing bracket for a container, so the
        // loop's next Read lands on the following item.
        if (part._kind is JsonTokenType.StartObject)
            while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
            {
                string member = reader.GetString()!;
                reader.Read();
                JsonPart inner = Read(ref reader, bytes, file, member, ref line, ref counted);
                // Checked before adding, otherwise Get would find the new member itself.
                if (part.Get(member) is { } first)
                    throw inner.Wrong($"'{member}' is there twice, first in line {first.Line}");
                part._parts.Add(inner);
            }
        else if (part._kind is JsonTokenType.StartArray)
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                part._parts.Add(Read(ref reader, bytes, file, "", ref line, ref counted));
        return part;
    }

    public AssetException Wrong(string what) => new(File, Line, what);

    /// <summary>The members of an object.</summary>
    public IReadOnlyList<JsonPart> Members => _kind is JsonTokenType.StartObject ? _parts
        : throw Wrong($"{Title} should be an object: {{ … }}");

    /// <summary>
    /// Null means that the member is absent; one written as null comes back as a part, which every
    /// typed property refuses.
    /// </summary>
    public JsonPart? Get(string member)
    {
        foreach (JsonPart part in Members)
            if (part.Name == member)
                return part;
        return null;
    }

    /// <summary>Refuses members that nobody will read.</summary>
    public void Allow(params ReadOnlySpan<string> members)
    {
        foreach (JsonPart part in Members)
            if (!members.Contains(part.Name))
                throw part.Wrong($"{Title} has no '{part.Name}'{Hint.Closest(part.Name, members.ToArray())}; it can have {string.Join(", ", members!)}");
    }

    public string Text => _kind is JsonTokenType.String ? _text : throw Wrong($"{Title} should be a text in quotes");

    public float Number => _kind is JsonTokenType.Number && Notation.IsNumber(_text, out float number)
        ? number : throw Wrong($"{Title} should be a number");

    public bool Truth => _kind is JsonTokenType.True or JsonTokenType.False ? _kind is JsonTokenType.True : throw Wrong($"{Title} should be true or false");

    /// <summary>
    /// An item that is no number throws from its own part, with that item's line.
    /// </summary>
    public Vector2 Point => _kind is JsonTokenType.StartArray && _parts.Count == 2 ? new(_parts[0].Number, _parts[1].Number)
        : throw Wrong($"{Title} should be two numbers, such as [120, 80]");

    string Title => Name.Length > 0 ? $"'{Name}'" : "this";
}
