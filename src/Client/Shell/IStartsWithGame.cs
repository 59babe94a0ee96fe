namespace Ridar;

/// <summary>A feature that has something to do as soon as the game starts, before the first operation of the start.</summary>
public interface IStartsWithGame
{
    void Begin();
}
