using System.Text;

namespace Ridar;

public sealed partial class VexmorRowSet
{
    /// <summary>Part of the digest in front of a file. It guards against damage, not against the owner of the device.</summary>
    const string Salt = "rd26";

    public string deviceAuthorityInternalFileName => DeviceAuthorityInternalFileName(vexmorObject.type, vexmorObject.id, name);

    public static string DeviceAuthorityInternalFileName(string objectType, string objectId, string name) =>
        Path.Combine(UserFolder.Path, "deviceAuthority", Config.DistributionPlatform.ToString(), $"{objectType}_{objectId}", $"{name}.json");

    /// <summary>Takes the rows out of the set's file, unless that is damaged or was changed by hand.</summary>
    public void deviceAuthorityRead() => nativeData = SafeFile.Read(deviceAuthorityInternalFileName, static file =>
    {
        string[] parts = Encoding.UTF8.GetString(file).Split('\n', 2);
        return parts.Length == 2 && parts[0].TrimEnd('\r') == Digest(parts[1]) && Json.ParseMap(parts[1]) is { } rows
            ? rows
            : throw new FormatException("its rows do not match its first line");
    }) ?? [];

    public void deviceAuthorityWrite()
    {
        if (!_deviceAuthorityDirty)
            return;
        string json = Json.Write(nativeData);
        SafeFile.Write(deviceAuthorityInternalFileName, Encoding.UTF8.GetBytes($"{Digest(json)}\n{json}"));
        _deviceAuthorityDirty = false;
    }

    static string Digest(string json) => Signature.Md5(json + Salt);
}
