using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Ridar;

/// <summary>
/// Brings the design tables in: first those of the cache file, then, from the server, the ones that have changed since.
/// The file is only taken apart into tables; their rows are read when somebody asks for them.
/// </summary>
public sealed class TypeDataLoader
{
    static bool _AlreadyLoaded, _LoadComplete;

    readonly Action? _callback;

    public static event Action? OnTypeDataLoaded;

    static TypeDataLoader() => Statics.OnReset(() =>
    {
        _AlreadyLoaded = _LoadComplete = false;
        OnTypeDataLoaded = null;
    });

    /// <summary>The first load has begun.</summary>
    public static bool Loaded => _AlreadyLoaded;

    /// <summary>Type data is there. Settings count from now on.</summary>
    public static bool LoadComplete => _LoadComplete;

    public static string jsonFilePath => Path.Combine(UserFolder.Path, "typeData.json");

    /// <summary>A copy that a build may ship, so that a first start has less to fetch.</summary>
    public static string ResourceFilePath => Path.Combine(AppContext.BaseDirectory, "Resources", "typeData.json");

    /// <summary>Loads once; again only when forced, as when the server announces new data.</summary>
    public TypeDataLoader(Action? callback, bool force = false)
    {
        if (_AlreadyLoaded && !force)
        {
            Helpers.Log("Type Data Has Already Been Loaded.  This should only ever be called once!");
            callback?.Invoke();
            return;
        }
        _AlreadyLoaded = true;
        _callback = callback;
        ReadCache();
        if (Helpers.InternetAvailable)
            Ask();
        else
            Complete();
    }

    void Ask() => _ = new ServerBase.TypesGetCachable(TypeSelect.Singleton.raw.Select(t => KeyValuePair.Create(t.Key, t.Value.hash)), AfterReply);

    /// <summary>Makes the tables and definitions of the cache file known.</summary>
    public static void ReadCache()
    {
        if (SafeFile.Read(jsonFilePath, Read) == null)
            SafeFile.Read(ResourceFilePath, Read);

        static JsonDocument Read(byte[] file)
        {
            if (file.AsSpan().LastIndexOf(SealName) is >= 0 and var end && !file.AsSpan(end).SequenceEqual(Seal(file.AsSpan(0, end))))
                throw new FormatException("its content does not match its seal");
            JsonDocument cache = JsonDocument.Parse(file);
            Register(cache.RootElement);
            return cache;
        }
    }

    static ReadOnlySpan<byte> SealName => ",\"seal\":"u8;

    /// <summary>The last member, which lets any change of the others be noticed. A copy that somebody has put there may be without.</summary>
    static byte[] Seal(ReadOnlySpan<byte> others) => [.. SealName, .. Encoding.ASCII.GetBytes($"\"{Convert.ToHexStringLower(SHA256.HashData(others))}\"}}")];

    static void Register(JsonElement cache)
    {
        if (!cache.TryGetProperty("type", out JsonElement tables))
            return;
        Define(cache, "defs", VexmorAuthorityServer.Singleton);
        if (cache.TryGetProperty("deviceDefs", out JsonElement device) && device.EnumerateObject().Any())
            Define(cache, "deviceDefs", VexmorAuthorityDevice.Singleton);
        foreach (JsonProperty table in tables.EnumerateObject())
            if (table.Value.ValueKind == JsonValueKind.Object)
            {
                object? hash = table.Value.TryGetProperty("hash", out JsonElement stored) ? Json.Value(stored) : null;
                JsonElement data = table.Value.TryGetProperty("data", out JsonElement rows) ? rows : default;
                TypeSelect.Singleton.register(table.Name, new(table.Name, data, hash));
            }
    }

    static void Define(JsonElement cache, string member, VexmorAuthority authority)
    {
        if (cache.TryGetProperty(member, out JsonElement definitions))
            foreach (JsonProperty definition in definitions.EnumerateObject())
                authority.addDef(definition.Name, Json.Map(definition.Value));
    }

    void AfterReply(ServerRequest request)
    {
        // Without the hashes the tables in memory can't be told from outdated ones: the old file serves better.
        if (request.parsed?.GetValueOrDefault("hashes") is Map hashes)
            Save(hashes);
        if (TypeSelect.Singleton.raw.Count > 0)
            Complete();
        else
            ServerRequest.AskPlayer(Ask); // there is no game without its design
    }

    static async void Save(Map hashes)
    {
        var content = new ArrayBufferWriter<byte>();
        WriteCache(content, hashes);
        try
        {
            await Pending.Run(() => SafeFile.Write(jsonFilePath, [.. content.WrittenSpan[..^1], .. Seal(content.WrittenSpan[..^1])]));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Engine.Log.Warning($"The type data could not be cached: {error.Message}");
        }
    }

    static void WriteCache(IBufferWriter<byte> content, Map hashes)
    {
        using var writer = new Utf8JsonWriter(content, new() { SkipValidation = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
        writer.WriteStartObject();
        writer.WriteStartObject("type");
        foreach ((string name, TypeTable table) in TypeSelect.Singleton.raw)
        {
            // One that came from the file and has changed on the server since should have been replaced by now.
            if (!hashes.TryGetValue(name, out object? hash) || table.hash is { Length: > 0 } old && old != Values.Text(hash))
                continue;
            writer.WriteStartObject(name);
            writer.WritePropertyName("hash");
            Json.Write(writer, hash);
            writer.WritePropertyName("data");
            table.write(writer);
            writer.WriteEndObject();
            writer.Flush();
        }
        writer.WriteEndObject();
        writer.WritePropertyName("defs");
        Json.Write(writer, VexmorAuthorityServer.Singleton.rowSetDefs);
        writer.WritePropertyName("deviceDefs");
        Json.Write(writer, Vexmor.UsesAuthority(Vexmor.AuthorityType.Device) ? VexmorAuthorityDevice.Singleton.rowSetDefs : new Map());
        writer.WriteEndObject();
    }

    void Complete()
    {
        if (Game.Me != null)
            BucketTesting.AddNewOverrides(); // the tables are new, the player's tests are not
        _LoadComplete = true;
        _callback?.Invoke();
        OnTypeDataLoaded?.Invoke();
    }
}
