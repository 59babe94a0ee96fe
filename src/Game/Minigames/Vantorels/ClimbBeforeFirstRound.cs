namespace Ridar;

/// <summary>Where the design lets new players begin with a climb, the server has one for them.</summary>
sealed class ClimbBeforeFirstRound : IBeforeFirstRound
{
    const int Bingos = 4;

    public bool IsReady => Helpers.settingBool("main_ftue_vantorels_on") && Helpers.settingBool("ftue_vantorels") && ModalEventMinigameVantorels1.isWaiting;

    public Task Play() => ModalEventMinigameBase.Make(ModalEventMinigameVantorels1.PrefabKey, null, null, Bingos, canUserClose: false);
}
