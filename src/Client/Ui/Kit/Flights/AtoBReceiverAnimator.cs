namespace Ridar;

/// <summary>
/// A place on the screen where flying rewards land: a counter, a bar, an icon. It answers to names; data says for each reward
/// to which it goes.
/// </summary>
public class AtoBReceiverAnimator : Component
{
    /// <summary>The name of where everything lands that has no place of its own.</summary>
    const string Default = "default";

    static readonly List<AtoBReceiverAnimator> _atoBReceivers = [];

    [Field] protected Image _icon;

    /// <summary>Of several that answer to a name, the one with the highest gets it. One without any gets nothing by its name.</summary>
    [Field] int _priority = 1;
    [Field] List<string> _receivers = [];

    /// <summary>Where things land, if that isn't the icon.</summary>
    [Field] SceneObject? _tweenTargetOverride;

    static AtoBReceiverAnimator() => Statics.OnReset(_atoBReceivers.Clear);

    /// <summary>All that there are, in the order in which they came.</summary>
    public static IReadOnlyList<AtoBReceiverAnimator> atoBReceivers => _atoBReceivers;

    /// <summary>Whoever can be seen comes before whoever can't.</summary>
    long Rank => _priority + (IsSeen ? 1L << 32 : 0);

    bool IsSeen => receiverTransform.IsLive;

    public List<string> receivers => _receivers;
    public int priority => _priority;
    public Image icon => _icon;
    public SceneObject receiverTransform => _tweenTargetOverride ?? _icon.Object;

    /// <summary>
    /// Who takes what flies to that name, or to one of several as a JSON list: the best of the candidates, or else of all
    /// others, an object of that name, or who takes everything. One that can be seen is better than one that can't.
    /// </summary>
    /// <param name="candidates">Without any, all that there are.</param>
    public static AtoBReceiverAnimator? findReceiver(string receiver, IReadOnlyList<AtoBReceiverAnimator>? candidates = null)
    {
        AtoBReceiverAnimator? best = candidates is { Count: > 0 } ? Best(receiver, candidates) : null;
        return best ?? Best(receiver, _atoBReceivers) ?? Helpers.findByPath(receiver)?.Get<AtoBReceiverAnimator>()
            ?? _atoBReceivers.FindLast(static one => one._receivers.Contains(Default));
    }

    /// <summary>Whether there is somebody on the screen who answers to the name.</summary>
    public static bool CanBeSeen(string receiver) => Best(receiver, _atoBReceivers) is { IsSeen: true };

    static AtoBReceiverAnimator? Best(string receiver, IReadOnlyList<AtoBReceiverAnimator> among)
    {
        AtoBReceiverAnimator? best = null;
        foreach (AtoBReceiverAnimator one in among)
            if (Exists(one) && one._priority > 0 && one.checkReceivers(receiver) && (best == null || one.Rank > best.Rank))
                best = one;
        return best;
    }

    public bool checkReceivers(string receiver)
    {
        if (!receiver.StartsWith('['))
            return _receivers.Contains(receiver);
        foreach (object? name in Json.ParseList(receiver) ?? [])
            if (name is string text && _receivers.Contains(text))
                return true;
        return false;
    }

    public void setAnimatorPriority(int amount) => _priority = amount;

    /// <summary>The first of a flight has landed.</summary>
    public virtual void animate() { }

    protected override void OnCreate() => _atoBReceivers.Add(this);

    protected override void OnDestroy() => _atoBReceivers.Remove(this);
}
