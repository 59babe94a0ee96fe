namespace Ridar;

/// <summary>The prize at the end of the level road. For players who come there in time it is doubled, and a clock says how long.</summary>
public sealed class VuzavoviRaceToPaviloFinalPrize : VuzavoviRaceToPavilo
{
    [Field] SceneObject _timerArea, _toolTipSpawn;
    [Field] Countdown _timerText;

    VexmorMLNode DoublerReq => exchangeNode!.typeRow.Rule("doubler_req", RuleWorld.Instance);

    bool IsInTime => !exchangeNode!.claimed && DoublerReq is { tokens.Count: > 0 } inTime && inTime.canAfford();

    public void previewFinalPrize()
    {
        VexmorMLNode payout = exchangeNode!.getPayout();
        if (IsInTime || exchangeNode.vexmorRow.getBool("doubled"))
            payout.multiplyBy(2);
        TooltipFactory.CreateTooltipTitleML(new StringLocalized("vellicorn_reward_message").value, payout, _toolTipSpawn, TooltipBase.Orientation.North);
    }

    public override void determineState()
    {
        base.determineState();
        _timerArea.Active = IsInTime;
        if (_timerArea.Active)
            _timerText.countTo(ServerTime.Now + Game.Me!.personal.getInt("create_time") - (int)DoublerReq.targetHuman(), () => _timerArea.Active = false);
    }
}
