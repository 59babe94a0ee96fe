/*
 * Draws one day of the team's weekly collection from three sources: the type row for what the day
 * is, the player's own row for its times and claims, and the team's row for the shared count and
 * the leader. initialize picks the past, current or future state by server time, and the state's
 * enter fills in what only that state shows. The leader is drawn last, as it depends on the state.
 */
namespace Ridar;

/// <summary>A day of the week: what was to reveal, how many of the team did, and who was best at it.</summary>
public sealed class VuzavoviTeamsWeeklyDayItem : MonoVuzavovi
{
    [Field] Text _itemName, _dayName, _leaderReveals, _membersCompleted;
    [Field] Image _itemImage;
    [Field] SharedAvatar _leaderAvatar;
    [Field] SceneObject _leaderArea, _completeCheck, _maxPointsDay;
    [Field] Countdown _timeRemaining;
    [Field] StringLocalized _membersCompletedString = new("{0} member revealed it"), _membersCompletedPluralString = new("{0} members revealed it");

    TypeRow _collectionTypeRow = null!;

    public bool isCurrent => state is StateCurrent;

    VexmorRow Mine => Game.Me!.getRowSet("teams_collection_items").getOrCreate(_collectionTypeRow.id);

    /// <summary>
    /// Null without a team, or when get finds no row for the day; readers must allow for both.
    /// </summary>
    VexmorRow? Teams => Game.Me!.alliance?.getRowSet("teams_collection_items").get(_collectionTypeRow.id);

    public void initialize(TypeRow row)
    {
        // Comes first, because Mine, Teams and the states look up their rows by its id.
        _collectionTypeRow = row;
        // Cleared before toState, since each state sets only the marks it needs and StateFuture
        // sets none.
        _completeCheck.Active = _maxPointsDay.Active = false;
        Map? item = CollectionTheme.Item(row.id);
        Helpers.SetContent(_itemImage, item?.GetValueOrDefault("sprite"));
        _itemName.Value = new StringLocalized(Values.Text(item?.GetValueOrDefault("name"))).value;
        _dayName.Value = CollectionTheme.DayName(row.id);
        // The end is exclusive and is tested first: from 100 to 200, time 99 is future, 100 is
        // current and 200 is past.
        toState(Mine.getInt("end_time") <= ServerTime.Now ? typeof(StatePast) : ServerTime.Now < Mine.getInt("start_time") ? typeof(StateFuture) : typeof(StateCurrent));
        bool hasLeader = state is not StateFuture && Teams is { } day && day.getInt("leader_id") > 0 && day.getInt("leader_claims") > 0;
        _leaderArea.Active = hasLeader;
        if (!hasLeader)
            return;
        _leaderAvatar.make(Teams!.getString("leader_id"));
        _leaderReveals.Value = Helpers.Number(Teams.getInt("leader_claims"));
    }

    static int Points(TypeRow day) => (int)day.getVXM("alliance_payout_ml", 0).target();

    sealed class StatePast : MonoState<VuzavoviTeamsWeeklyDayItem>
    {
        public override void enter(Map? parameters = null)
        {
            // No team row counts as 0, which takes the plural text.
            int members = _m.Teams?.getInt("claims") ?? 0;
            _m._membersCompleted.Value = new StringLocalized((members == 1 ? _m._membersCompletedString : _m._membersCompletedPluralString).key, members).value;
            _m._completeCheck.Active = _m.Mine.getInt("claims") > 0;
        }
    }

    sealed class StateCurrent : MonoState<VuzavoviTeamsWeeklyDayItem>
    {
        public override void enter(Map? parameters = null)
        {
            // Days that tie for the highest points each get the mark.
            _m._maxPointsDay.Active = Points(_m._collectionTypeRow) == TypeSelect.Select("teams_collection_items")!.rows.Max(Points);
            _m._timeRemaining.countTo(_m.Mine.getInt("end_time"));
            _m._completeCheck.Active = _m.Mine.getInt("claims") > 0;
        }
    }

    sealed class StateFuture : MonoState<VuzavoviTeamsWeeklyDayItem>;
}
