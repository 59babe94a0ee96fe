namespace Ridar;

/// <summary>Tells of each tap on its object, whoever else takes it.</summary>
public sealed class TutorialClickListener : Component, IPointerClick
{
    public Action? callback { get; set; }

    void IPointerClick.OnPointerClick(Pointer pointer) => callback?.Invoke();
}
