/*
 * Takes the episode from the page's data and hands its rooms in order to the entries of the list.
 * The tutorial's room and rooms with sequence number 0 are left out first, so they take up no
 * entry.
 */
namespace Ridar;

/// <summary>The page about the levels of boost, as the rooms of an episode have them.</summary>
public sealed class SharedEducationPanelBoost : SharedEducationPanel
{
    [Field] List<VuzavoviEducationBoost> _boostVuzavovis;

    public override void initialize(Map data, bool educationSeen)
    {
        base.initialize(data, educationSeen);
        if (data.GetValueOrDefault(Constants.EducationPanelKeys.BingoEpisode) is not ExchangeNode episode)
            return;
        List<ExchangeNode> rooms = [.. episode.children.Where(static room => room is { sequenceNumber: not 0, typeId: not Constants.Tutorial.MainFtue.FTUEBingoGameId })];
        for (int i = 0; i < _boostVuzavovis.Count; i++)
        {
            // With three rooms and four entries, the fourth is hidden; rooms beyond the last entry
            // aren't shown.
            _boostVuzavovis[i].Object.Active = i < rooms.Count;
            if (i < rooms.Count)
                _boostVuzavovis[i].initialize(rooms[i]);
        }
    }
}
