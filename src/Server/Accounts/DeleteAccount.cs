namespace GameServer;

/// <summary>Deletes the player, with everything that features know of them.</summary>
sealed class DeleteAccount : Command
{
    internal override bool NeedsPlayer => false;

    protected override void Run()
    {
        string session = Call.Post[Envelope.Auth];
        if (World.Accounts.HasEnded(session))
            return; // who asks again never heard that it is done
        string player = Me.Id;
        foreach (Farewell feature in World.Features.Each<Farewell>(Call))
            feature.Part();
        Call.Afterwards.Add(() => World.Accounts.Delete(player));
    }
}
