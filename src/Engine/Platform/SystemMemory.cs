using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Gives memory that is not needed any more back to the system. Left to themselves, the process and its libraries keep most of it.</summary>
static partial class SystemMemory
{
    const int MappedFrom = -3, MappedSize = 128 << 10;

    static bool _isKnown = OperatingSystem.IsLinux();

    /// <summary>Called before the first pictures: lets each have a place of its own, so that nothing small keeps it from going.</summary>
    public static void Prepare() => Ask(static () => mallopt(MappedFrom, MappedSize));

    /// <summary>Takes some hundredths of a second.</summary>
    public static void Return()
    {
        Textures.DropForgotten();
        SoftSprite.FreeRoom();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(static () => malloc_trim(0));
    }

    static void Ask(Func<int> call)
    {
        if (!_isKnown)
            return;
        try
        {
            call();
        }
        catch (Exception error) when (error is EntryPointNotFoundException or DllNotFoundException)
        {
            _isKnown = false; // not every system has these
        }
    }

    [LibraryImport("libc")]
    private static partial int mallopt(int what, int value);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nuint keep);
}
