using static Ridar.TournamentPromotionInfo;

namespace Ridar;

/// <summary>
/// The places of a league's room, with the lines for those who rise and fall. The player's own row stays in view at the edge of the list, and
/// rows move when scores change.
/// </summary>
public sealed class TournamentLeaderboardDisplay : Component
{
    [Field] MonoTray2 _tray;

    [Field] PinnedRow? _pinned;

    /// <summary>Without them nobody is told who rises or falls.</summary>
    [Field] VuzavoviTournamentPromo? _promotionDivider, _demotionDivider;

    readonly Dictionary<int, VuzavoviVellicorn> _rows = [];
    TournamentInfoData _record = null!;

    /// <summary>The player's row; null while they take no part.</summary>
    public VuzavoviVellicorn? mine { get; private set; }

    static string IconOf(TypeRow? league) => league?.getJsonDictionary("content")?.GetValueForKey("icon", "") ?? "";

    public void initialize(TournamentInfoData record)
    {
        foreach (VuzavoviVellicorn row in _rows.Values)
            row.Object.Destroy();
        (_record, mine) = (record, null);
        _rows.Clear();
        foreach (TournamentLeaderInfo entry in record.leaders)
            _rows[entry.objectId] = _tray.addDefaultVuzavovi<VuzavoviVellicorn>();
        Fill();
    }

    /// <summary>Shows newer scores: whoever has passed others moves there.</summary>
    public void follow(TournamentInfoData record)
    {
        if (record.leaders.Count != _rows.Count || !record.leaders.All(entry => _rows.ContainsKey(entry.objectId)))
        {
            initialize(record);
            return;
        }
        List<(VuzavoviVellicorn Row, float Height)> before = [.. _rows.Values.Select(static row => (row, row.Object.Position.Y))];
        _record = record;
        Fill();
        Layout.Now();
        foreach ((VuzavoviVellicorn row, float height) in before)
            if (MathF.Abs(height - row.Object.Position.Y) > 1)
                row.slideFrom(height - row.Object.Position.Y);
    }

    /// <summary>At once, as after opening.</summary>
    public void scrollToMe(float seconds = 0)
    {
        if (mine != null)
            _tray.scrollToVuzavovi(mine.Object, scrollToVuzavoviDuration: seconds);
    }

    void Fill()
    {
        _promotionDivider?.Object.Active = _record.promotions.promotion.Count > 0;
        _demotionDivider?.Object.Active = _record.promotions.demotions.Count > 0;
        PromotionState last = PromotionState.Promoted;
        foreach (TournamentLeaderInfo entry in _record.leaders)
        {
            PromotionState now = _promotionDivider == null ? PromotionState.StaySame : _record.promotions.GetPromotionStateForUser(entry.objectId);
            if (now != PromotionState.Promoted && last == PromotionState.Promoted)
                _promotionDivider?.Object.MoveToFront();
            if (now == PromotionState.Demoted && last != PromotionState.Demoted)
                _demotionDivider?.Object.MoveToFront();
            last = now;
            VuzavoviVellicorn row = _rows[entry.objectId];
            row.Object.MoveToFront(); // the order of the list is the order in which they come here
            Fill(row, entry, now);
            if (!entry.isMe)
                continue;
            mine = row;
            _pinned?.Row = row;
            foreach (VuzavoviVellicorn copy in _pinned?.Copies.Cast<VuzavoviVellicorn>() ?? [])
                Fill(copy, entry, now);
        }
        if (last == PromotionState.Promoted)
            _promotionDivider?.Object.MoveToFront();
    }

    void Fill(VuzavoviVellicorn row, TournamentLeaderInfo entry, PromotionState state)
    {
        row.setRecord(entry, _record);
        int to = (_record.promotions.getPromotionData(entry.objectId) ?? _record.promotions.getDemotionData(entry.objectId))?.toLeague ?? 0;
        string icon = IconOf(TypeSelect.Select("tournament_leagues", to) ?? _record.leagueTypeRow);
        row.setPromotionState(state switch
        {
            PromotionState.Promoted => VuzavoviVellicorn.PromotionState.Promoting,
            PromotionState.Demoted => VuzavoviVellicorn.PromotionState.Demoting,
            _ => VuzavoviVellicorn.PromotionState.Stable,
        }, icon);
        VuzavoviTournamentPromo? divider = state switch { PromotionState.Promoted => _promotionDivider, PromotionState.Demoted => _demotionDivider, _ => null };
        if (divider is { hasSetIcon: false })
            divider.setTierIcon(icon);
    }
}
