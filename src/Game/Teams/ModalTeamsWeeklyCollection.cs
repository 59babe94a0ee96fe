/*
 * Fills the weekly view once, from two nodes of one exchange and the table of days. Without an end
 * time on the first node, make closes the modal before anything is shown.
 */
namespace Ridar;

/// <summary>The week at a glance: its days, what the team has revealed on them, and the prizes for who comes back often.</summary>
public sealed class ModalTeamsWeeklyCollection : MonoModalAnimated
{
    /// <summary>
    /// These count from zero: index 4 is the fifth milestone.
    /// </summary>
    const int Day5Index = 4, Day7Index = 6;

    [Field] List<VuzavoviTeamsWeeklyCollection> _collectionMilestones;
    [Field] Countdown _endTimeText;
    [Field] MonoTray2 _collectionItemTray;

    public static Task Make(Action<ModalTeamsWeeklyCollection>? initialization = null, string prefabKey = "modal_teams_weekly_collection") =>
        Make<ModalTeamsWeeklyCollection>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        Exchanges prizes = Exchanges.Get(Constants.ExchangeIds.TeamsCollectionWeekly);
        ExchangeNode first = prizes.getNode(1)!, second = prizes.getNode(2)!;
        int end = first.vexmorRow.getInt("end_time");
        if (end <= 0)
        {
            close();
            return;
        }
        _endTimeText.countTo(end);
        // The second node's progress serves for all milestones: at 3, indexes 0 to 2 are done and
        // index 3 isn't. Only the fifth and seventh get a prize node.
        int done = (int)second.getReq().progress();
        for (int i = 0; i < _collectionMilestones.Count; i++)
            _collectionMilestones[i].initialize(i + 1, i < done, i == Day7Index ? second : i == Day5Index ? first : null);
        List<VuzavoviTeamsWeeklyDayItem> days = _collectionItemTray.fillWith<VuzavoviTeamsWeeklyDayItem, TypeRow>(
            TypeSelect.Select("teams_collection_items")!.rows, static (item, day) => item.initialize(day));
        // If several days are current the last one wins; if none is, the tray stays where it is.
        if (days.FindLast(static day => day.isCurrent) is { } current)
            _collectionItemTray.scrollToVuzavovi(current.Object);
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_teams_schedule");
}
