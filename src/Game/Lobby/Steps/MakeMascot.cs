namespace Ridar;

/// <summary>Ridar waits until a screen gives him a place.</summary>
sealed class MakeMascot : LobbyStep
{
    public override string Name => "makeMascot";

    public override Task Run()
    {
        SharedMascot.GetInstance().setData(new());
        return Task.CompletedTask;
    }
}
