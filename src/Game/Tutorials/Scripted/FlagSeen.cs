using System.Collections;

namespace Ridar;

/// <summary>From here on the tutorial counts as seen, however it ends.</summary>
public sealed class FlagSeen : TutorialStep
{
    public override string getTypeName() => "Flag Tutorial Seen";

    protected override IEnumerator Steps()
    {
        string name = TutorialNames.Variant(parent.Object.Name).Name.Replace("_vZEMB", "");
        if (Game.Me!.personal.getString(name) != "1")
            _ = new ServerBase.TutorialSeen2(name, "");
        yield break;
    }
}
