namespace Engine;

/// <summary>A graphic whose own colours can be blended towards another one. That colour's alpha is how much.</summary>
public interface IBlended
{
    Color Blend { get; set; }
}
