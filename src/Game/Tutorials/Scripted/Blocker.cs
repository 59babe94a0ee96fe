using System.Collections;

namespace Ridar;

/// <summary>Takes all taps from here on, or lets them through again. The end of the tutorial does so too.</summary>
public sealed class Blocker : TutorialStep
{
    public enum BlockAction { SetBlock = 0, ClearBlock = 1 }

    /// <summary>Seconds after which it goes by itself, whatever the tutorial waits for.</summary>
    const float Longest = 20;

    static SceneObject? _Retain;

    [Field] CanvasManager.Layer layer = CanvasManager.Layer.TopMost;
    [Field] BlockAction blockAction;
    [Field] Template? prefabPath;

    static Blocker() => Statics.OnReset(static () => _Retain = null);

    public override string getTypeName() => "Blocker";

    /// <summary>While others guide the player's taps.</summary>
    public static void Suspend() => Show(false);

    public static void Unsuspend() => Show(true);

    internal static void Remove()
    {
        _Retain?.Destroy();
        _Retain = null;
    }

    protected override IEnumerator Steps()
    {
        Remove();
        if (blockAction == BlockAction.ClearBlock)
            yield break;
        var block = SharedTutorialBlock.Make(layer, prefabPath?.Name ?? "");
        _Retain = block.Object;
        _ = new Sequence().Owner(block).AppendInterval(Longest).Append(block.Object.Destroy);
    }

    static void Show(bool active)
    {
        if (Exists(_Retain))
            _Retain.Active = active;
    }
}
