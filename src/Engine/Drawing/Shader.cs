using SkiaSharp;

namespace Engine;

/// <summary>A small program in SkSL that says which colour each point has. <see cref="Effect"/> draws with it.</summary>
public sealed class Shader : IAsset<Shader>
{
    Shader(SKRuntimeEffect program) => Program = program;

    internal SKRuntimeEffect Program { get; }

    static string IAsset<Shader>.Folder => "shaders";
    static string[] IAsset<Shader>.Endings => [".sksl"];

    /// <summary>Draws nothing.</summary>
    public static Shader Placeholder { get; } = new(SKRuntimeEffect.CreateShader("half4 main(float2 at) { return half4(0); }", out _));

    public static Shader Load(string name, Stream file)
    {
        using var text = new StreamReader(file);
        return SKRuntimeEffect.CreateShader(text.ReadToEnd(), out string errors) is { } program
            ? new(program) : throw new AssetException(name, errors.Trim());
    }
}
