using System.Runtime.CompilerServices;

namespace GameTests;

/// <summary>Where tests have their temporary files: in memory. Servers there wait for the disk after each command, which would be half of a run's time.</summary>
static class Scratch
{
    const string Memory = "/dev/shm";
    const long Enough = 1L << 30;

    /// <summary>For what somebody wants to look at afterwards.</summary>
    public static readonly string OnDisk = Path.GetTempPath();

    [ModuleInitializer]
    internal static void Take()
    {
        _ = OnDisk;
        if (OperatingSystem.IsLinux() && Directory.Exists(Memory) && new DriveInfo(Memory).AvailableFreeSpace > Enough)
            Environment.SetEnvironmentVariable("TMPDIR", Memory);
    }
}
