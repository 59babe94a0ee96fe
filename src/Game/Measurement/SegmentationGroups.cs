/*
 * Finds the active segment of highest priority whose requirement the player meets, and tells the
 * server when it isn't the one known so far. The constructor checks once, and progress_ml repeats
 * the check at each progress until dispose. For a missing or inactive group the fields stay null,
 * and determineCurrentSegment gives null.
 */
namespace Ridar;

/// <summary>One group of segments, and the one that the player is in.</summary>
public sealed class SegmentationGroups
{
    readonly TypeRow? _segmentationGroupTRow;
    readonly VexmorMLNode? _progressML;
    TypeRow? _currentSegmentationsTRow;

    public SegmentationGroups(int groupId)
    {
        if (TypeSelect.Select("segmentation_groups", groupId) is not { } group || group.getInt("active") == 0)
            return;
        _segmentationGroupTRow = group;
        _currentSegmentationsTRow = TypeSelect.Select("segmentations", Game.Me!.getRowSet("segmentation_groups").getOrCreate(groupId).getInt("segment_id"));
        _progressML = group.getVXM("progress_ml");
        _progressML.onProgress += handleSegmentProgress;
        _progressML.activateEvents(0);
        handleSegmentProgress(_progressML);
    }

    /// <summary>
    /// If segments of priority 5 and 2 both fit, 5 wins; equal priorities keep the order of the
    /// rows.
    /// </summary>
    public TypeRow? determineCurrentSegment() => _segmentationGroupTRow == null ? null
        : TypeSelect.Select("segmentations")?.where("segment_group_id", "=", _segmentationGroupTRow.id).rows
            .Where(static segment => segment.getInt("active") == 1).OrderByDescending(static segment => segment.getFloat("priority"))
            .FirstOrDefault(static segment => segment.getVXM("req_ml").canAfford());

    /// <summary>Who fits nowhere stays where they were.</summary>
    void handleSegmentProgress(VexmorML rule)
    {
        if (!AnalyticsManager.IsAllowed || determineCurrentSegment() is not { } segment || segment.id == _currentSegmentationsTRow?.id)
            return;
        // Remembered without waiting for the reply, so further progress within the same segment
        // sends nothing.
        _currentSegmentationsTRow = segment;
        _ = new ServerBase.SegmentationsGroupsUpdate(Values.Text(_segmentationGroupTRow!.id), Values.Text(segment.id));
    }

    public void dispose() => _progressML?.dispose();
}
