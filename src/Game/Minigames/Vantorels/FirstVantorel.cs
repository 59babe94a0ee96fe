/*
 * Takes readiness and board of the first-time game from `Vantorels`.
 */
namespace Ridar;

sealed class FirstVantorel : IFirstEventGame
{
    public bool IsReady => Vantorels.isFTUEVantorelReady(true);
    public int Board => Vantorels.getFTUEVantorelMountainId();
}
