using System.Reflection;
using System.Text.RegularExpressions;
using Xunit.v3;

namespace GameTests;

/// <summary>
/// The engine has one scene and one clock for a process, so tests of the game can't run beside each other in one. The programs Game.Tests.2
/// to .4 run the same tests as Game.Tests, and each leaves out what is another's: a class belongs to one of them by its name.
/// One that is asked for certain tests runs them, whoever they belong to.
/// </summary>
public sealed class Part : XunitTestFramework
{
    const int Parts = 4;

    static readonly Assembly Tests = typeof(Part).Assembly;

    static readonly bool IsFiltered = Array.Exists(Environment.GetCommandLineArgs(), static word => Regex.IsMatch(word, "^--filter-(?!not-)"));

    protected override ITestFrameworkDiscoverer CreateDiscoverer(Assembly assembly) =>
        new Discoverer(new XunitTestAssembly(Tests, configFilePath: null, assemblyName: null), Number(assembly));

    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) => base.CreateExecutor(Tests);

    static int Number(Assembly program) => int.TryParse(program.GetName().Name!.Split('.')[^1], out int number) ? number - 1 : 0;

    static int Of(Type tests) => (int)(tests.Name.Aggregate(17u, static (sum, letter) => sum * 31 + letter) / 2048 % Parts); // its lowest bits hardly mix

    sealed class Discoverer(IXunitTestAssembly tests, int part) : XunitTestFrameworkDiscoverer(tests)
    {
        protected override Type[] GetExportedTypes() => [.. base.GetExportedTypes().Where(type => IsFiltered || Of(type) == part)];
    }
}
