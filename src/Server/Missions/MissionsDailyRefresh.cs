namespace GameServer;

/// <summary>Another daily mission in place of a claimed one: after a while, or at once for a price.</summary>
sealed class MissionsDailyRefresh : Command
{
    const int WaitSetting = 208;

    protected override void Run()
    {
        if (Me[MissionBook.Daily].Find(Int("missionType")) is not { } mine || mine.Int("active") != 1 || mine.Int("claims") < 1)
            throw new Refusal(ReplyCode.Refused, "the player has not claimed it today");
        if (Flag("checkCost"))
            Charge(Rules.Row(MissionBook.Daily, mine.Int("type")).Rule("refresh_ml", Rules));
        else if (Now <= mine.Int("last_claim_time") + Rules.Row("settings", WaitSetting).Int("value"))
            Refuse("the next one is not there yet");
        Row next = new MissionBook(Call).Replace(mine) ?? throw new Refusal(ReplyCode.Refused, "there is no other mission of the kind");
        Reply["new_mission_id"] = next.Int("type");
    }
}
