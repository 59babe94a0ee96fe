/*
 * Puts the deep link component into the scene at game start.
 */
namespace Ridar;

sealed class BeginLinks : IStartsWithGame
{
    void IStartsWithGame.Begin() => Scene.Add("DeepLinks").Add<ZEMBDeepLink>();
}
