using System.Buffers;
using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace GameServer;

/// <summary>
/// A table of the game's design, read from files with one row a line (see README.md). It is checked when it is read; the
/// rows are only taken apart when a command asks for one.
/// </summary>
sealed class DesignTable : IEnumerable<DesignRow>
{
    static readonly JsonReaderOptions reading = new() { CommentHandling = JsonCommentHandling.Skip };

    readonly Dictionary<string, DesignColumn> columns = [];
    readonly OrderedDictionary<string, ReadOnlyMemory<byte>> lines = [];
    readonly List<ReadOnlyMemory<byte>> unnumbered = [];
    OrderedDictionary<string, DesignRow>? rows;
    string file = "";

    /// <summary>The files are parts of the same table.</summary>
    public DesignTable(string name, IEnumerable<string> files)
    {
        Name = name;
        foreach (string path in files)
        {
            file = Path.GetFileName(path);
            Read(File.ReadAllBytes(path));
        }
        int next = lines.Keys.Select(Values.IntOrZero).DefaultIfEmpty().Max();
        foreach (ReadOnlyMemory<byte> line in unnumbered)
            lines.Add(Values.Text(++next), line);
        Seal();
    }

    void Read(byte[] content)
    {
        bool begun = false;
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
                if (begun)
                    Add(line, number);
                else
                    ReadColumns(text, number);
                begun = true;
            }
            catch (JsonException error)
            {
                throw new DesignException(file, number, $"the line is no JSON object: {error.Message.Split(" LineNumber")[0]}");
            }
        }
        if (!begun)
            throw new DesignException(file, 0, """the first line should name the columns: {"name": "text", "price": "int?"}""");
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
        Dictionary<string, DesignColumn> named = [];
        foreach (JsonProperty column in header.RootElement.EnumerateObject())
            named[column.Name] = DesignColumn.Make(column.Name, column.Value.ToString()) ??
                throw new DesignException(file, number, $"column \"{column.Name}\" should be one of {DesignColumn.Kinds}, and is \"{column.Value}\"");
        named.TryAdd("id", new("id", "any", false));
        if (columns.Count > 0 && !columns.Values.ToHashSet().SetEquals(named.Values))
            throw new DesignException(file, number, $"the table's parts should name the same columns, and another one has {string.Join(", ", columns.Keys)}");
        foreach ((string name, DesignColumn column) in named)
            columns[name] = column;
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
        if (string.IsNullOrEmpty(key) && !columns["id"].Optional)
            throw Wrong(number, null, "a row needs an \"id\"");
        foreach (DesignColumn column in columns.Values)
            if (!column.Optional && !found.Contains(column.Name))
                throw Wrong(number, key, $"\"{column.Name}\" is missing; it should be {column.Expected}");
        if (string.IsNullOrEmpty(key))
            unnumbered.Add(line);
        else if (!lines.TryAdd(key, line))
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
