namespace Ridar;

/// <summary>One thing that the lucky shot shows. It is a component beside the window's own.</summary>
public abstract class LuckyShotPart : Component
{
    protected ModalAdditionalDaubs shot => field ??= Get<ModalAdditionalDaubs>()!;
}
