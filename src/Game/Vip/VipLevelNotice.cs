namespace Ridar;

/// <summary>Says in passing what a new VIP level is good for, when it has the place for itself.</summary>
public sealed class VipLevelNotice : Component, VipSync.IVipLevelUpPrefab
{
    [Field] SharedToast _toast;

    public void make(int levelId, Action callback)
    {
        _toast.setText(new StringLocalized("Your monthly VIP gift is {0}% bigger for {1} days!",
            VipLevels.Impact(RuleWorld.Instance, VipLevels.LargerGift), Math.Round(VipLevels.TimeLeft(RuleWorld.Instance) / (double)Seconds.Day)).value);
        Object.SetCanvasLayer(CanvasManager.Layer.DoNotDestroy);
        Object.Active = false;
        ToastQueue.Add(() =>
        {
            Object.Active = true;
            return _toast;
        });
        callback();
    }
}
