namespace Engine;

/// <summary>What a player can click or tap; a template's <c>click="method"</c> listens here.</summary>
public interface IClickable
{
    event Action? Clicked;
}
