namespace Ridar;

/// <summary>For players who have both come as far as to the teams, which collect what is given.</summary>
public sealed class ActionSendGift : ProfileAction
{
    const int Teams = 16;

    protected override bool IsDue => !Helpers.IsUserBlocked(Who.id) && HasTeams(Game.Me!) && HasTeams(Who);

    public override void tapMe() => ModalSendGifts.Make(Who);

    public static bool HasTeams(User who) => who.getRowSet("feature_unlocks").get(Teams)?.getInt("claims") > 0;
}
