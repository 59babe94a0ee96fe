namespace Ridar;

/// <summary>The large word over the mountain: for a fall, and for each jackpot.</summary>
public sealed class ClimbFeast : Component
{
    const float PopTime = 0.35f, Stay = 1.1f, LeaveTime = 0.2f;

    /// <summary>Called like what they stand for.</summary>
    [Field] List<SceneObject> _words;
    [Field] List<Particles> _confetti;

    protected override void OnCreate()
    {
        foreach (SceneObject word in _words)
            word.Scale = default;
    }

    public Sequence Play(string name)
    {
        SceneObject word = _words.Find(one => one.Name == name)!;
        Sequence shown = new Sequence().Owner(this).Append(word.ScaleTo(1, PopTime).Ease(Ease.OutBack));
        if (name.StartsWith("jackpot", StringComparison.Ordinal))
            shown = shown.Insert(0, () => _confetti.ForEach(static shower => shower.Restart()));
        return shown.AppendInterval(Stay).Append(word.ScaleTo(0, LeaveTime).Ease(Ease.InBack));
    }
}
