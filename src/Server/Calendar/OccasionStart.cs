namespace GameServer;

/// <summary>Lets a feature begin for the player, once on each occasion and only while it runs.</summary>
abstract class OccasionStart(string feature) : OccasionCommand(feature)
{
    protected abstract void Begin(Occasion occasion);

    internal sealed override void Run(Occasion occasion, Row mine)
    {
        if (Now < occasion.Start || Now > occasion.End)
            Refuse("it does not run now");
        if (mine.Int("started") == 1)
            return;
        mine["started"] = 1;
        Begin(occasion);
    }
}
