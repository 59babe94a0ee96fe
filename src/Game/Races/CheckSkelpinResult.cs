namespace Ridar;

/// <summary>The player's racer has got on, or its race is over for them.</summary>
sealed class CheckSkelpinResult : PlayerStep
{
    public override string Name => "checkSkelpinResult";

    /// <summary>Before they have gone on from its end, they can join no other race.</summary>
    public override bool CanWait => !Skelpin.HasEnded;
    public override bool IsDue => Skelpin.canShowSkelpinProgress;

    /// <summary>The finish, and the end of the race for who is still there then.</summary>
    public override string? News => Skelpin.HasEnded ? $"{Skelpin.ActiveTournamentId} {Skelpin.IsOver}" : null;

    public override Task Run() => ModalSkelpin.Make();
}
