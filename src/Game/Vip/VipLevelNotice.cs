namespace Ridar;

/// <summary>Says in passing what a new VIP level is good for. A tap takes it away.</summary>
public sealed class VipLevelNotice : Component, VipSync.IVipLevelUpPrefab
{
    const float Day = 86400, InTime = 0.4f, ReadTime = 1.8f, OutTime = 0.25f;

    [Field] SceneObject _frame;
    [Field] Text _text;

    Sequence _passing;

    public void make(int levelId, Action callback)
    {
        _text.Value = new StringLocalized("Your monthly VIP gift is {0}% bigger for {1} days!", VipLevels.Impact(RuleWorld.Instance, VipLevels.LargerGift), Math.Round(VipLevels.TimeLeft(RuleWorld.Instance) / Day)).value;
        float away = _frame.Offset.Y;
        _passing = new Sequence().Owner(this).AppendSound("kit/chime")
            .Append(_frame.OffsetYTo(-away, InTime).Ease(Ease.OutBack)).AppendInterval(ReadTime).Append(_frame.OffsetYTo(away, OutTime).Ease(Ease.InBack))
            .Append(Object.Destroy).OnEnd(callback);
    }

    public void tapMe() => _passing.Complete();
}
