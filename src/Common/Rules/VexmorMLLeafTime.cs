/*
 * Tests the server's clock and reports when the answer changes. canAfford decides, progress gives
 * that as 1 or 0, and addEventListeners asks World.At for a call at each change that still lies
 * ahead. Such a call is not taken back: once _listening has moved on, it does nothing.
 */
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>Compares the server's clock with a time.</summary>
public sealed class VexmorMLLeafTime(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    int _listening;

    public override bool canAfford() => Text("operator") switch
    {
        "between" => Int("start_time") < World.Now && World.Now < Int("end_time"),
        "=" or "!=" => false,
        var oper => Comparison.Test(World.Now, oper, target()),
    };

    public override double progress() => canAfford() ? 1 : 0;

    protected internal override void addEventListeners()
    {
        int turn = ++_listening, at = (int)target();
        switch (Text("operator"))
        {
            // Against 100, > and <= turn at 101, while >= and < turn at 100.
            case ">" or "<=": Check(at + 1); break;
            case ">=" or "<": Check(at); break;
            case "between":
                // Both ends are excluded: between 100 and 200 it holds from 101 through 199.
                Check(Int("start_time") + 1);
                Check(Int("end_time"));
                break;
        }

        void Check(int change)
        {
            if (change > World.Now)
                World.At(change, () =>
                {
                    if (turn == _listening)
                        sendProgress();
                });
        }
    }

    protected internal override void removeEventListeners() => _listening++;

    public override void dispose()
    {
        base.dispose();
        _listening++;
    }
}
