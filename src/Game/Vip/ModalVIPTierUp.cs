/*
 * Plays the step from one VIP tier to the next in a single window. make() sets the starting state
 * and sends the request; the reply reaches Raised, which closes the window or fills in the title
 * and perks and starts the animation. Both badge pictures come from the tier in RuleWorld, read
 * once before the request and once after the reply, so that order must stay.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Has the server raise the player's VIP tier, and celebrates it: the old badge becomes the new one, and makes way for what that brings.</summary>
public sealed class ModalVIPTierUp : ModalBadgeUp
{
    const float RaysTime = 0.25f, Rest = 0.5f, MoveTime = 0.8f, TrayTime = 1, Aside = 200, Dim = 0.5f, LeaveTime = 0.7f;

    [Field] Text _perkTitleText;
    [Field] Image _tierUpImage;

    /// <summary>Without a tier, then in the order of the tiers.</summary>
    [Field] List<Picture> _vipImageSprites;
    [Field] MonoTray2 _perkVuzavoviTray;
    [Field] Group _perkVuzavoviTrayCanvasGroup;

    /// <summary>Lies behind the perks.</summary>
    [Field] Graphic _dimBar;

    /// <summary>Where the badge ends.</summary>
    [Field] SceneObject _postTransitionTierImage;
    [Field] SceneObject _godRaysParent;
    [Field] List<Image> _rays;

    /// <summary>Plays "outro" when the badge bursts.</summary>
    [Field] AnimationSequenceSkeleton _burst;

    protected override Image Badge => _tierUpImage;

    SceneObject Perks => _perkVuzavoviTrayCanvasGroup.Object;

    public static Task Make(Action<ModalVIPTierUp>? initialization = null, string prefabKey = "modal_vip_tier_up") => Make<ModalVIPTierUp>(initialization, prefabKey);

    /// <summary>Celebrates every tier that the player has earned, one after the other, until the server refuses one.</summary>
    internal static async Task CelebrateAll()
    {
        // Starting at -1 lets the first window open even at place 0. Going from 1 to 2, the next
        // check is 2 > 1 and another opens; after a refusal it is 2 > 2, which ends the loop
        // although a tier is still due.
        for (int before = -1; VipTiers.Due(RuleWorld.Instance) != null && VipTiers.Place(RuleWorld.Instance) > before;)
        {
            before = VipTiers.Place(RuleWorld.Instance);
            await Make();
        }
    }

    public override void make()
    {
        base.make();
        _tierUpImage.Picture = _vipImageSprites[VipTiers.Place(RuleWorld.Instance)];
        _godRaysParent.Scale = default;
        Fade(_perkTitleText, _dimBar);
        _perkVuzavoviTrayCanvasGroup.Alpha = 0;
        // Title and perks start 200 aside and unseen; Come later takes off the same 200, so both
        // constants must stay equal.
        _perkTitleText.Object.Offset += new Vector2(Aside, 0);
        Perks.Offset += new Vector2(Aside, 0);
        _ = new Server.VipTierUp(null, Raised);
    }

    void Raised(ServerRequest reply)
    {
        // The reply can arrive after the window has closed, and then there is nothing left to
        // animate.
        if (IsClosed)
            return;
        if (!reply.wasSuccessful)
        {
            close();
            return;
        }
        int tier = VipTiers.Place(RuleWorld.Instance);
        _titleText.Value = new StringLocalized("VIP {0}!", tier).value;
        VuzavoviVipStarPoint.List(_perkVuzavoviTray, ModalVIP.Perks(tier));
        BadgeUp(() => _tierUpImage.Picture = _vipImageSprites[tier])
            .Insert(Burst, _godRaysParent.ScaleTo(1, RaysTime).Ease(AnimationEase.EaseOut))
            .Insert(Burst, () => _burst.play("outro"))
            .AppendInterval(Rest)
            .Append(MakeRoom())
            .Append(Invite());
    }

    Sequence MakeRoom()
    {
        // The perks take 1 second and the rest 0.8, so Invite, appended after this, waits for the
        // perks.
        Sequence moving = new Sequence().Append(_tierUpImage.Object.FlyTo(_postTransitionTierImage.WorldPosition, MoveTime).Ease(Ease.InOutCubic))
            .Join(_dimBar.FadeTo(Dim, MoveTime))
            .Join(_perkTitleText.FadeTo(1, MoveTime)).Join(Come(_perkTitleText.Object, MoveTime))
            .Join(_perkVuzavoviTrayCanvasGroup.FadeTo(1, TrayTime)).Join(Come(Perks, TrayTime));
        foreach (Image ray in _rays)
            moving.Insert(0, ray.FadeTo(0, MoveTime));
        return moving;

        // The target is worked out when the sequence is built, so make() must have moved the
        // object aside before.
        static Tween Come(SceneObject o, float seconds) => o.OffsetTo(o.Offset - new Vector2(Aside, 0), seconds).Ease(Ease.InOutCubic);
    }

    protected override Sequence Leave() => Leave(LeaveTime)
        .Join(_dimBar.FadeTo(0, LeaveTime)).Join(_perkVuzavoviTrayCanvasGroup.FadeTo(0, LeaveTime)).Join(_perkTitleText.FadeTo(0, LeaveTime));
}
