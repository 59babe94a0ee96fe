namespace Ridar;

/// <summary>The crest beside the player's picture, which leads to their team.</summary>
public sealed class TeamCrest : Component
{
    public void tapTeamLogo() => ModalAllianceInfo.Make();
}
