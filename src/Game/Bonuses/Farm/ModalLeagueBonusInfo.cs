namespace Ridar;

/// <summary>What each league adds to a harvest of the farm.</summary>
public sealed class ModalLeagueBonusInfo : MonoModal
{
    [Field] List<SharedLeagueInfoBar> _infoBars;

    public static Task Make(Action<ModalLeagueBonusInfo>? initialization = null, string prefabKey = "modal_league_bonus_info") =>
        Make<ModalLeagueBonusInfo>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        setUpDisplay();
    }

    public void setUpDisplay() => SharedLeagueInfoBar.Show(_infoBars);
}
