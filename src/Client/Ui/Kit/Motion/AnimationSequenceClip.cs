namespace Ridar;

/// <summary>Makes clips of the objects below steps of a sequence: <c>_clipAnimations="open=shop/open, close=shop/close"</c>.</summary>
public sealed class AnimationSequenceClip : Component
{
    [Field] Dictionary<string, Clip> _clipAnimations = [];

    /// <summary>Lasts as long as the clip, whose place the next one takes; empty when there is none of that name.</summary>
    public Sequence play(string key)
    {
        Sequence sequence = new Sequence().Owner(this);
        if (_clipAnimations.TryGetValue(key, out Clip? clip))
            return sequence.Append(() => Object.GetOrAdd<ClipPlayer>().Play(clip)).AppendInterval(clip.Length);
        Log.Warning($"Animation Key {key} not found on {Object.Name}");
        return sequence;
    }
}
