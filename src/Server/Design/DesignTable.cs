/*
 * Reads a table from its files, checks each row against the named columns and keeps the rows as
 * raw JSON lines by key. The constructor first looks for the header in all the parts, then adds
 * the rows, numbers those without an id and lets Seal build the JSON text and its hash. DesignRow
 * objects are made from the lines at the first lookup or enumeration and kept. Set changes a line
 * and so renews all of this, while With gives a copy that differs only in its parsed rows.
 */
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
    /// <summary>Rows without a number get one above this, which nobody calls by chance.</summary>
    const int Unnumbered = 1_000_000;

    static readonly JsonReaderOptions _reading = new() { CommentHandling = JsonCommentHandling.Skip };

    readonly Dictionary<string, DesignColumn> _columns = [];
    /// <summary>
    /// Slices of the files' bytes, in the order of reading. Both the parsed rows and Text are made
    /// from these.
    /// </summary>
    readonly OrderedDictionary<string, ReadOnlyMemory<byte>> _lines = [];
    readonly List<ReadOnlyMemory<byte>> _unnumbered = [];

    /// <summary>Where each key stands, by column and value.</summary>
    readonly Dictionary<(string Column, string Key), string> _places = [];
    /// <summary>
    /// Null until rows are asked for, and again after Set.
    /// </summary>
    OrderedDictionary<string, DesignRow>? _rows;
    /// <summary>
    /// The part being read. Check, Claim and Wrong put it in their messages, so it has to be set
    /// before a part's lines are read.
    /// </summary>
    string _file = "";

    /// <summary>The files are parts of the same table. The first line of one of them names the columns.</summary>
    public DesignTable(string name, string folder, IEnumerable<string> files)
    {
        Name = name;
        // The array matters: a lazy sequence would read the files again in the second loop, and
        // the header removed in the first would be back.
        var parts = files.Select(path => (File: Path.GetRelativePath(folder, path).Replace('\\', '/'), Lines: Lines(File.ReadAllBytes(path)))).ToArray();
        foreach (var part in parts)
        {
            _file = part.File;
            if (part.Lines is [var (number, text), ..] && Check(number, () => ReadColumns(text)))
                part.Lines.RemoveAt(0);
        }
        if (_columns.Count == 0)
            throw new DesignException(_file, 0, """the first line should name the columns: {"name": "text", "price": "int?"}""");
        // A header needn't name "id"; it is then required. Only a header that gives it an optional
        // kind, such as "int?", allows rows without one.
        _columns.TryAdd("id", new("id", "any", false));
        foreach (var part in parts)
        {
            _file = part.File;
            foreach ((int number, ReadOnlyMemory<byte> text) in part.Lines)
                Check(number, () => Add(text, number));
        }
        // Counting starts above the highest number in use: with no key over 1000000 the first such
        // row becomes 1000001, with a key 1000007 it becomes 1000008. It waits until all parts are
        // read, so that no later id can collide.
        int next = _lines.Keys.Select(Values.IntOrZero).Append(Unnumbered).Max();
        foreach (ReadOnlyMemory<byte> line in _unnumbered)
            _lines.Add(Values.Text(++next), line);
        Seal();
    }

    /// <summary>
    /// Blank lines and those that start with // are left out but still counted, so errors name the
    /// line as an editor shows it: "a", an empty line and "b" give numbers 1 and 3. The trimming is
    /// only for this test; the slices keep their ends.
    /// </summary>
    static List<(int Number, ReadOnlyMemory<byte> Text)> Lines(byte[] content)
    {
        List<(int Number, ReadOnlyMemory<byte> Text)> lines = [];
        for (int start = 0, end, number = 1; start < content.Length; start = end + 1, number++)
        {
            end = content.AsSpan(start).IndexOf((byte)'\n') is >= 0 and var length ? start + length : content.Length;
            ReadOnlySpan<byte> text = content.AsSpan(start, end - start).Trim(" \t\r\uFEFF"u8);
            if (!text.IsEmpty && !text.StartsWith("//"u8))
                lines.Add((number, content.AsMemory(start, end - start)));
        }
        return lines;
    }

    T Check<T>(int number, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (JsonException error)
        {
            // The parser's own position is cut off: it sees one line at a time, so its line number
            // would contradict the one given here.
            throw new DesignException(_file, number, $"the line is no JSON object: {error.Message.Split(" LineNumber")[0]}");
        }
    }

    public string Name { get; }

    /// <summary>Changes whenever a row does.</summary>
    public string Hash { get; private set; } = "";

    /// <summary>The rows by key, as JSON.</summary>
    public ReadOnlyMemory<byte> Text { get; private set; }

    public int Count => _lines.Count;

    public DesignRow? this[string key] => Rows.GetValueOrDefault(key);

    public DesignRow? this[int id] => this[Values.Text(id)];

    /// <summary>
    /// The first use parses the whole table, not just the row asked for.
    /// </summary>
    OrderedDictionary<string, DesignRow> Rows => _rows ??= new(_lines.Select(line => KeyValuePair.Create(line.Key, Parse(line.Key, line.Value))));

    static DesignRow Parse(string key, ReadOnlyMemory<byte> line)
    {
        using JsonDocument cells = JsonDocument.Parse(line);
        return new(key, Json.Map(cells.RootElement));
    }

    /// <summary>Gives a cell a value that only the running server knows.</summary>
    internal void Set(DesignRow row, string column, object? value)
    {
        using JsonDocument cells = JsonDocument.Parse(_lines[row.Key]);
        Map changed = Json.Map(cells.RootElement);
        changed[column] = value;
        // An existing key keeps its place in the order.
        _lines[row.Key] = Json.Bytes(changed);
        // The next lookup parses anew. Rows handed out earlier keep their old cells.
        _rows = null;
        Seal();
    }

    /// <summary>The table with other values in some cells of the rows that it has.</summary>
    public DesignTable With(Map changed)
    {
        // A shallow copy: lines, Text, Hash and Count stay those of the table it was made from.
        var copy = (DesignTable)MemberwiseClone();
        // Goes by the table's own rows, so keys in the change that it lacks are ignored. Rows
        // without a change are shared, not copied.
        copy._rows = new(Rows.Select(row => KeyValuePair.Create(row.Key, changed.GetValueOrDefault(row.Key) is Map cells ? row.Value.With(cells) : row.Value)));
        return copy;
    }

    /// <summary>False for a line that is a row.</summary>
    bool ReadColumns(ReadOnlyMemory<byte> line)
    {
        Utf8JsonReader reader = new(line.Span.Trim("\uFEFF"u8), _reading);
        using JsonDocument header = JsonDocument.ParseValue(ref reader);
        // Not a header; Add will then refuse the line with a message about rows.
        if (header.RootElement.ValueKind != JsonValueKind.Object)
            return false;
        List<DesignColumn> named = [];
        // A header has a known kind in every column. {"id": 1} is a row, for its first value is no
        // kind; {"name": "text", "price": 5} is one too, for 5 is no text. {"name": "text",
        // "price": "itn"} counts as a header with a misspelt kind and throws.
        foreach (JsonProperty column in header.RootElement.EnumerateObject())
            if (column.Value.ValueKind == JsonValueKind.String && DesignColumn.Make(column.Name, column.Value.GetString()!) is { } known)
                named.Add(known);
            else if (named.Count == 0 || column.Value.ValueKind != JsonValueKind.String)
                return false;
            else
                throw new DesignException(_file, 1, $"column \"{column.Name}\" should be one of {DesignColumn.Kinds}, and is \"{column.Value}\"");
        if (_columns.Count > 0)
            throw new DesignException(_file, 1, $"the columns are named in another part of the table already: {string.Join(", ", _columns.Keys)}");
        foreach (DesignColumn column in named)
            _columns[column.Name] = column;
        return true;
    }

    /// <summary>
    /// Checks one row in a single pass and files it by its key. The result is there only because
    /// Check needs something to return.
    /// </summary>
    bool Add(ReadOnlyMemory<byte> line, int number)
    {
        Utf8JsonReader reader = new(line.Span, _reading);
        reader.Read();
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new DesignException(_file, number, "a row should be a map of its columns: {\"id\": 1, …}");
        string? key = null;
        HashSet<string> found = [];
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string name = reader.GetString()!;
            reader.Read();
            if (!_columns.TryGetValue(name, out DesignColumn? column))
                throw Wrong(number, key, $"there is no column \"{name}\"; the first line names {string.Join(", ", _columns.Keys)}");
            // The reader itself lets a repeated name pass.
            if (!found.Add(name))
                throw Wrong(number, key, $"\"{name}\" is there twice");
            // The id is kept as it is spelt, so 12 and "12" are the same key and clash.
            if (name == "id" && reader.TokenType is JsonTokenType.Number or JsonTokenType.String)
                key = reader.TokenType == JsonTokenType.String ? reader.GetString() : Encoding.UTF8.GetString(reader.ValueSpan);
            else if (!column.Fits(ref reader))
                throw Wrong(number, key, $"\"{name}\" should be {column.Expected}, and is {Shown(reader, line.Span)}");
            else if (column.Kind == "key" && reader.TokenType == JsonTokenType.String)
                Claim(name, reader.GetString()!, number);
            // Moves past the inside of a list or map. Otherwise the loop would meet its first
            // element instead of the next column and stop early.
            reader.Skip();
        }
        if (reader.Read())
            throw Wrong(number, key, "one row a line");
        if (string.IsNullOrEmpty(key) && !_columns["id"].Optional)
            throw Wrong(number, null, "a row needs an \"id\"");
        // Optional means left out: a null is present, and fits only an "any" column.
        foreach (DesignColumn column in _columns.Values)
            if (!column.Optional && !found.Contains(column.Name))
                throw Wrong(number, key, $"\"{column.Name}\" is missing; it should be {column.Expected}");
        if (string.IsNullOrEmpty(key))
            _unnumbered.Add(line);
        else
        {
            // Comes before the dictionary's Add, whose own exception for a duplicate wouldn't say
            // where the two rows are.
            Claim("id", key, number);
            _lines.Add(key, line);
        }
        return true;
    }

    /// <summary>
    /// Values are unique per column and across all parts; the same text may stand in two different
    /// "key" columns.
    /// </summary>
    void Claim(string column, string key, int number)
    {
        if (!_places.TryAdd((column, key), $"{_file}:{number}"))
            throw new DesignException(_file, number, $"\"{column}\" is {key}, as at {_places[(column, key)]}");
    }

    /// <summary>
    /// Cuts the cell out as it was written. The reader's positions count from the start of its
    /// input, so the line must be the very span it was made on. Being a copy, it can skip ahead
    /// freely.
    /// </summary>
    static string Shown(Utf8JsonReader cell, ReadOnlySpan<byte> line)
    {
        int start = (int)cell.TokenStartIndex;
        cell.Skip();
        string text = Encoding.UTF8.GetString(line[start..(int)cell.BytesConsumed]);
        return text.Length > 60 ? $"{text[..60]}…" : text;
    }

    /// <summary>
    /// The key is null until the row's "id" has been read, so a fault before it is reported by line
    /// alone.
    /// </summary>
    DesignException Wrong(int line, string? key, string message) => new(_file, line, key == null ? message : $"row {key}: {message}");

    void Seal()
    {
        var text = new ArrayBufferWriter<byte>();
        // The writer must be disposed before Text is taken, since that flushes what it still
        // holds.
        using (var writer = new Utf8JsonWriter(text, new() { SkipValidation = true }))
        {
            writer.WriteStartObject();
            foreach ((string key, ReadOnlyMemory<byte> line) in _lines)
            {
                writer.WritePropertyName(key);
                // Rows go in as they were written, without their outer blanks, so Windows line
                // ends don't alter the hash, but the order of rows and spaces inside them do.
                writer.WriteRawValue(line.Span.Trim(" \t\r"u8), skipInputValidation: true);
            }
            writer.WriteEndObject();
        }
        Text = text.WrittenMemory;
        // The first 16 hex digits, which are 64 bits of the digest.
        Hash = Convert.ToHexStringLower(SHA256.HashData(Text.Span))[..16];
    }

    public IEnumerator<DesignRow> GetEnumerator() => Rows.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
