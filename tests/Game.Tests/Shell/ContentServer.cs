using System.Security.Cryptography;

namespace GameTests;

/// <summary>A player whose server has the content that the test puts there.</summary>
sealed class ContentServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    readonly string players = Directory.CreateTempSubdirectory("players").FullName;

    public ContentServer() => Play = Start();

    public Play Play { get; private set; }

    Play Start() => new(options => options with { ContentFolder = folder }, players);

    /// <summary>Ends the game and starts it again.</summary>
    public void Restart()
    {
        Play.Dispose();
        Play = Start();
    }

    public string PathOf(string name) => Path.Combine(folder, name);

    public void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(name))!);
        File.WriteAllText(PathOf(name), text);
    }

    /// <summary>Templates that make one object of the given name each.</summary>
    public void WriteTemplates(string folder, params (string File, string Name)[] templates)
    {
        foreach ((string file, string name) in templates)
            Write($"{folder}/{file}", $"<template><object name='{name}'/></template>");
    }

    /// <summary>A line of an index.</summary>
    public static string Line(string name, byte[] content) =>
        Json.Write(new Map { ["file"] = name, ["size"] = content.Length, ["hash"] = Convert.ToHexString(SHA256.HashData(content)) });

    public void Dispose()
    {
        Play.Dispose();
        Directory.Delete(folder, recursive: true);
        Directory.Delete(players, recursive: true);
    }
}
