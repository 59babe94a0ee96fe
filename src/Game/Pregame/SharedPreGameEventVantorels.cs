namespace Ridar;

/// <summary>How far the player has climbed to the jackpot of the mountain's present round.</summary>
public sealed class SharedPreGameEventVantorels : Component
{
    /// <summary>The game that it is about.</summary>
    public const string PrefabKey = "modal_event_minigame_vantorels_rounds";

    [Field] SharedProgressBar _progressFill;

    VexmorRow? _vantorelUserRow;

    public void initialize()
    {
        _vantorelUserRow = Game.Me!.getRowSet("event_bingo_groups").getOrCreate(Constants.EventBingoRoomGroups.Vantorels);
        _vantorelUserRow.onUpdate += Refresh;
        Refresh(_vantorelUserRow);
    }

    /// <summary>Whoever hasn't begun is at the foot of the first round.</summary>
    void Refresh(VexmorRow row)
    {
        int round = Math.Max(1, row.getInt("current_round")), position = row.getInt("last_position");
        TypeRow? jackpot = TypeSelect.Select("vantorel_rounds")?.where("active", "=", 1).where("sequence", "=", round).first is { } known
            ? TypeSelect.Select("event_vantorel_payouts")?.where("round_id", "=", known.getInt("sequence")).where("jackpot_space", "=", 1).first : null;
        int top = jackpot?.getInt("index") ?? 0;
        Object.Active = top > 0;
        _progressFill.setText($"{position}/{top}");
        _progressFill.fillAmount = top == 0 ? 0 : Math.Clamp(position / (float)top, 0, 1);
    }

    protected override void OnDestroy() => _vantorelUserRow?.onUpdate -= Refresh;
}
