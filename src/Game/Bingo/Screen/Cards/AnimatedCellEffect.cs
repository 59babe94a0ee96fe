namespace Ridar;

/// <summary>What a cell throws up when its item is taken: the higher the boost, the more of it.</summary>
public sealed class AnimatedCellEffect : Component
{
    static readonly (string Animation, float Scale)[] _levels = [("classic", 0.8f), ("super", 1), ("mega", 1), ("epic", 1), ("legendary", 1.2f)];

    [Field] RigPlayer _effects;

    /// <param name="boostLevel">From 1; the highest has none.</param>
    public void playCellAnimation(int boostLevel)
    {
        if (boostLevel < 1 || boostLevel > _levels.Length)
            return;
        Object.Scale = new(_levels[boostLevel - 1].Scale);
        Object.MoveToFront();
        _effects.Play(_levels[boostLevel - 1].Animation, mix: 0);
    }
}
