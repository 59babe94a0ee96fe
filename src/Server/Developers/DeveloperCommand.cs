namespace GameServer;

/// <summary>A command that only developers may send.</summary>
abstract class DeveloperCommand : Command
{
    protected sealed override void Run()
    {
        if (!IsDeveloper)
            Refuse("only developers may do that");
        RunForDeveloper();
    }

    protected abstract void RunForDeveloper();
}
