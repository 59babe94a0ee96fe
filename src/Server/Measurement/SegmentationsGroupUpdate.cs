/*
 * Puts the player into a segment they qualify for. The row is keyed by the group, so a later
 * segment replaces the earlier one.
 */
namespace GameServer;

sealed class SegmentationsGroupUpdate : MeasuringCommand
{
    protected override void Measure()
    {
        DesignRow segment = Find("segmentations", Int("segmentId"));
        if (segment.Int("active") == 0 || segment.Int("segment_group_id") != Int("segmentGroupId"))
            Refuse("the group has no such segment");
        Check(segment["req_ml"]);
        Me["segmentation_groups"][segment.Int("segment_group_id")]["segment_id"] = segment.Id;
    }
}
