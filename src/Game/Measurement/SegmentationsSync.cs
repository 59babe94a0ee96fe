namespace Ridar;

/// <summary>Keeps the server informed of which players are alike: in each group of segments the player is in the best one that fits.</summary>
public sealed class SegmentationsSync : Component
{
    readonly List<SegmentationGroups> _segmentationGroups = [];

    protected override void Start()
    {
        if (!Helpers.InternetAvailable || TypeSelect.Select("segmentation_groups") is not { count: > 0 } groups)
            return;
        Map known = [];
        foreach (TypeRow group in groups.rows)
        {
            if (group.getInt("active") == 1)
                known[$"segment_group_{group.id}"] = Game.Me!.getRowSet("segmentation_groups").getOrCreate(group.id).getString("segment_id");
            _segmentationGroups.Add(new(group.id));
        }
        Helpers.BigDataLog(BigData.Log_type.Client, "segments_log", "", known);
    }

    protected override void OnDestroy() => _segmentationGroups.ForEach(static group => group.dispose());
}
