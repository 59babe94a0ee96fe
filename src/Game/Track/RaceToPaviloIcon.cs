/*
 * Keeps the button to the level road visible while the road's last prize is unclaimed, with a bar
 * and a percentage for the prize ahead. OnCreate subscribes one handler to each of two rows and
 * runs both once for the first display; OnDestroy unsubscribes them.
 */
namespace Ridar;

/// <summary>The way to the level road. It says how far the next prize is, and goes when the last one was taken.</summary>
public sealed class RaceToPaviloIcon : Component
{
    [Field] SceneObject _raceToPaviloIcon;
    [Field] Image _progressBar;
    [Field] Text _progressText;

    VexmorRow? _exchangePRow, _levels;

    public void tapRaceToPavilo() => ModalRaceToPavilo.Make();

    protected override void OnCreate()
    {
        if (Game.Me == null)
            return;
        _exchangePRow = Exchanges.Get(Constants.ExchangeIds.RaceToPavilo).exchangeVexmorRowInstance;
        _exchangePRow.onUpdate += updateIcon;
        _levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).vexmorRow;
        _levels.onUpdate += updateProgress;
        updateIcon(_exchangePRow);
        updateProgress(_levels);
    }

    void updateIcon(VexmorRow row) => _raceToPaviloIcon.Active = LevelRoad.Prizes is [.., { claimed: false }];

    void updateProgress(VexmorRow row)
    {
        // The last prize whose predecessor's level is covered by the row's claims: with prizes at
        // levels 5, 10 and 20 and 10 claims, that is the one at 20. An empty road leaves bar and
        // text as they were.
        if (LevelRoad.Prizes.LastOrDefault(prize => prize.siblingPrevious is not { } before || LevelRoad.LevelOf(before) <= row.getInt("claims")) is not { } next)
            return;
        _progressBar.Filled = LevelRoad.Progress(next, LevelRoad.Experience);
        _progressText.Value = Helpers.Percent(LevelRoad.Percent(next, LevelRoad.Experience) / 100.0);
    }

    protected override void OnDestroy()
    {
        _exchangePRow?.onUpdate -= updateIcon;
        _levels?.onUpdate -= updateProgress;
    }
}
