namespace Ridar;

/// <summary>One thing that the choice of cards shows, with what its template gives it for that. All of them hang beside <see cref="ModalPregame1"/>.</summary>
public abstract class PregamePart : Component
{
    protected ModalPregame1 Pregame => Get<ModalPregame1>()!;

    protected override void OnDestroy() => Tweens.Kill(this);
}
