/*
 * Checks that Assets.Trim lets go of a sound nobody holds, while one that is still referenced
 * stays the same instance.
 */
using System.Runtime.CompilerServices;

namespace EngineTests;

public class TrimTests
{
    [Fact]
    public void What_is_still_used_stays_and_the_rest_goes()
    {
        using var host = new HeadlessHost();
        Sound tap = Assets.Get<Sound>("kit/tap");
        WeakReference coin = Look("kit/coin");
        Assets.Trim();
        Assert.False(coin.IsAlive);
        Assert.Same(tap, Assets.Get<Sound>("kit/tap"));
    }

    /// <summary>
    /// Must not be inlined: otherwise a hidden local of the test could keep the sound alive during
    /// Trim.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Look(string name) => new(Assets.Get<Sound>(name));
}
