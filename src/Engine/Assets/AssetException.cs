namespace Engine;

/// <summary>An asset that is missing or broken: names the file, the line where there is one, and what was expected.</summary>
public sealed class AssetException(string file, int line, string what, Exception? cause = null)
    : Exception(line > 0 ? $"{file}({line}): {what}" : $"{file}: {what}", cause)
{
    public AssetException(string file, string what, Exception? cause = null) : this(file, 0, what, cause) { }
}
