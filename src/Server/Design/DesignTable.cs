using System.Buffers;
using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace GameServer;

/// <summary>
/// A table of the game's design, read from a file with one row a line (see README.md). It is checked when it is read; the
/// rows are only taken apart when a command asks for one.
/// </summary>
sealed class DesignTable : IEnumerable<DesignRow>
{
    static readonly JsonReaderOptions reading = new() { CommentHandling = JsonCommentHandling.Skip };

    readonly string file;
    readonly Dictionary<string, DesignColumn> columns = [];
    readonly OrderedDictionary<string, ReadOnlyMemory<byte>> lines = [];
    OrderedDictionary<string, DesignRow>? rows;

    public DesignTable(string file, byte[] content)
    {
        this.file = Path.GetFileName(file);
        Name = Path.GetFileNameWithoutExtension(file);
        int number = 0;
        for (int start = 0, end; start < content.Length; start = end + 1)
        {
            end = content.AsSpan(start).IndexOf((byte)'\n') is >= 0 and var length ? start + length : content.Length;
            number++;
            ReadOnlyMemory<byte> line = content.AsMemory(start, end - start);
            ReadOnlySpan<byte> text = line.Span.Trim(" \t\r\uFEFF"u8);
            if (text.IsEmpty || text.StartsWith("//"u8))
                continue;
            try
            {
                if (columns.Count == 0)
                    ReadColumns(text, number);
                else
                    Add(line, number);
            }
            catch (JsonException error)
            {
                throw new DesignException(this.file, number, $"the line is no JSON object: {error.Message.Split(" LineNumber")[0]}");
            }
        }
        if (columns.Count == 0)
            throw new DesignException(this.file, 0, """the first line should name the columns: {"name": "text", "price": "int?"}""");
        Seal();
    }

    public string Name { get; }

    /// <summary>Changes whenever a row does.</summary>
    public string Hash { get; private set; } = "";

    /// <summary>The rows by key, as JSON.</summary>
    public ReadOnlyMemory<byte> Text { get; private set; }

    public int Count => lines.Count;

    public DesignRow? this[string key] => Rows.GetValueOrDefault(key);

    public DesignRow? this[int id] => this[Values.Text(id)];

    OrderedDictionary<string, DesignRow> Rows => rows ??= new(lines.Select(line => KeyValuePair.Create(line.Key, Parse(line.Key, line.Value))));

    static DesignRow Parse(string key, ReadOnlyMemory<byte> line)
    {
        using JsonDocument cells = JsonDocument.Parse(line);
        return new(key, Json.Map(cells.RootElement));
    }

    /// <summary>Gives a cell a value that only the running server knows.</summary>
    internal void Set(DesignRow row, string column, object? value)
    {
        using JsonDocument cells = JsonDocument.Parse(lines[row.Key]);
        Map changed = Json.Map(cells.RootElement);
        changed[column] = value;
        lines[row.Key] = Encoding.UTF8.GetBytes(Json.Write(changed));
        rows = null;
        Seal();
    }

    void ReadColumns(ReadOnlySpan<byte> line, int number)
    {
        Utf8JsonReader reader = new(line, reading);
        using JsonDocument header = JsonDocument.ParseValue(ref reader);
        if (header.RootElement.ValueKind != JsonValueKind.Object)
            throw new DesignException(file, number, """the first line should name the columns: {"name": "text", "price": "int?"}""");
        foreach (JsonProperty column in header.RootElement.EnumerateObject())
            columns[column.Name] = DesignColumn.Make(column.Name, column.Value.ToString()) ??
                throw new DesignException(file, number, $"column \"{column.Name}\" should be one of {DesignColumn.Kinds}, and is \"{column.Value}\"");
        columns.TryAdd("id", new("id", "any", false));
    }

    void Add(ReadOnlyMemory<byte> line, int number)
    {
        Utf8JsonReader reader = new(line.Span, reading);
        reader.Read();
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new DesignException(file, number, "a row should be a map of its columns: {\"id\": 1, …}");
        string? key = null;
        HashSet<string> found = [];
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string name = reader.GetString()!;
            reader.Read();
            if (!columns.TryGetValue(name, out DesignColumn? column))
                throw Wrong(number, key, $"there is no column \"{name}\"; the first line names {string.Join(", ", columns.Keys)}");
            if (!found.Add(name))
                throw Wrong(number, key, $"\"{name}\" is there twice");
            if (name == "id" && reader.TokenType is JsonTokenType.Number or JsonTokenType.String)
                key = reader.TokenType == JsonTokenType.String ? reader.GetString() : Encoding.UTF8.GetString(reader.ValueSpan);
            else if (!column.Fits(ref reader))
                throw Wrong(number, key, $"\"{name}\" should be {column.Expected}, and is {Shown(reader, line.Span)}");
            reader.Skip();
        }
        if (reader.Read())
            throw Wrong(number, key, "one row a line");
        if (string.IsNullOrEmpty(key))
            throw Wrong(number, null, "a row needs an \"id\"");
        foreach (DesignColumn column in columns.Values)
            if (!column.Optional && !found.Contains(column.Name))
                throw Wrong(number, key, $"\"{column.Name}\" is missing; it should be {column.Expected}");
        if (!lines.TryAdd(key, line))
            throw Wrong(number, key, "another row has this id");
    }

    static string Shown(Utf8JsonReader cell, ReadOnlySpan<byte> line)
    {
        int start = (int)cell.TokenStartIndex;
        cell.Skip();
        string text = Encoding.UTF8.GetString(line[start..(int)cell.BytesConsumed]);
        return text.Length > 60 ? $"{text[..60]}…" : text;
    }

    DesignException Wrong(int line, string? key, string message) => new(file, line, key == null ? message : $"row {key}: {message}");

    void Seal()
    {
        var text = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(text, new() { SkipValidation = true }))
        {
            writer.WriteStartObject();
            foreach ((string key, ReadOnlyMemory<byte> line) in lines)
            {
                writer.WritePropertyName(key);
                writer.WriteRawValue(line.Span.Trim(" \t\r"u8), skipInputValidation: true);
            }
            writer.WriteEndObject();
        }
        Text = text.WrittenMemory;
        Hash = Convert.ToHexStringLower(SHA256.HashData(Text.Span))[..16];
    }

    public IEnumerator<DesignRow> GetEnumerator() => Rows.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
