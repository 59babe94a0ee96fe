namespace Ridar;

/// <summary>The prize at the end of the level road. For players who come there in time it is doubled, and a clock says how long.</summary>
public sealed class VuzavoviRaceToPaviloFinalPrize : VuzavoviRaceToPavilo
{
    [Field] SceneObject _timerArea, _toolTipSpawn;
    [Field] Text _timerText;

    TickingTimer? _t;

    VexmorMLNode DoublerReq => exchangeNode!.typeRow.Rule("doubler_req", RuleWorld.Instance);

    bool IsDoubled => !exchangeNode!.claimed && DoublerReq is { tokens.Count: > 0 } inTime && inTime.canAfford();

    public void previewFinalPrize()
    {
        VexmorMLNode payout = exchangeNode!.getPayout();
        if (IsDoubled)
            payout.multiplyBy(2);
        TooltipFactory.CreateTooltipTitleML(new StringLocalized("vellicorn_reward_message").value, payout, _toolTipSpawn, TooltipBase.Orientation.North);
    }

    protected override void setupNodeDisplay(TypeRow row)
    {
        base.setupNodeDisplay(row);
        _t = new(1, updateTimer);
        updateTimer();
    }

    void updateTimer()
    {
        _timerArea.Active = IsDoubled;
        if (_timerArea.Active)
            _timerText.Value = Helpers.TimeToHuman(Game.Me!.personal.getInt("create_time") - (int)DoublerReq.targetHuman(), sigFigs: 3);
        else
            _t?.dispose();
    }

    protected override void OnDestroy()
    {
        _t?.dispose();
        base.OnDestroy();
    }
}
