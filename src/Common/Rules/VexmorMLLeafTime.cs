using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>Compares the server's clock with a time.</summary>
public sealed class VexmorMLLeafTime(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    int listening;

    public override bool canAfford() => Text("operator") switch
    {
        "between" => Int("start_time") < World.Now && World.Now < Int("end_time"),
        "=" or "!=" => false,
        var oper => Comparison.Test(World.Now, oper, target()),
    };

    public override double progress() => canAfford() ? 1 : 0;

    protected internal override void addEventListeners()
    {
        int turn = ++listening;
        double now = World.Now, at = target();
        switch (Text("operator"))
        {
            case ">" or "<=" when at >= now: Check(at - now + 1); break;
            case ">=" or "<" when at > now: Check(at - now); break;
            case "between":
                if (now < Int("start_time"))
                    Check(Int("start_time") - now + 1);
                if (now < Int("end_time"))
                    Check(Int("end_time") - now);
                break;
        }

        void Check(double after) => World.Later((float)after, () =>
        {
            if (turn == listening)
                sendProgress();
        });
    }

    protected internal override void removeEventListeners() => listening++;

    public override void dispose()
    {
        base.dispose();
        listening++;
    }
}
