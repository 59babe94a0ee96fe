using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The terminal that the game was started from. On Windows a program with a window has none, unless it asks for it.</summary>
public static partial class Terminal
{
    const uint OfParent = uint.MaxValue;

    /// <summary>Lets what is printed be read there. Called before anything is.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(OfParent);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(uint process);
}
