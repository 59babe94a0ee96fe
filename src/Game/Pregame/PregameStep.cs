namespace Ridar;

/// <summary>Something that waits for the player in front of the choice of cards. <see cref="ModalPregame1"/> has the order.</summary>
public abstract class PregameStep : Step
{
    /// <summary>The window that it happens in.</summary>
    protected static ModalPregame1 Pregame => MonoModal.OpenModals.OfType<ModalPregame1>().Last();
}
