using System.Text;

namespace Ridar;

public sealed partial class VexmorRowSet
{
    /// <summary>Part of the digest in front of a file. It guards against damage, not against the owner of the device.</summary>
    const string Salt = "rd26";

    public string deviceAuthorityInternalFileName => DeviceAuthorityInternalFileName(vexmorObject.type, vexmorObject.id, name);

    public static string DeviceAuthorityInternalFileName(string objectType, string objectId, string name) =>
        Path.Combine(UserFolder.Path, "deviceAuthority", Config.DistributionPlatform.ToString(), $"{objectType}_{objectId}", $"{name}.json");

    /// <summary>Takes the rows out of the set's file. A file that is damaged or was changed by hand is passed over.</summary>
    public void deviceAuthorityRead()
    {
        string path = deviceAuthorityInternalFileName;
        if (!File.Exists(path))
            return;
        string text = File.ReadAllText(path);
        int end = text.IndexOf('\n');
        if (end > 0 && text[..end].TrimEnd('\r') == Digest(text[(end + 1)..]) && Json.ParseMap(text[(end + 1)..]) is { } rows)
            nativeData = rows;
    }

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
