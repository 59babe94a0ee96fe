using System.Globalization;

namespace Ridar;

/// <summary>The player's VIP tier and the next one, what they bring, and how far it is.</summary>
public sealed class ModalVIP : MonoModalAnimated
{
    const string Education = "modal_education_vip";

    [Field] MonoTray2 _trayCurrentPerks, _trayNextPerks, _trayMaxPerks;

    /// <summary>Pictures and frames that come with a tier.</summary>
    [Field] MonoTray2 _looksCurrent, _looksNext, _looksMax;

    /// <summary>Take the number of the tier.</summary>
    [Field] TextLocalized _tierTitleCurrent, _tierTitleNext, _tierTitleMax;
    [Field] Image _currentTierImage, _nextTierImage;

    /// <summary>What is said of perks to players without a tier.</summary>
    [Field] string _tier0PerksLocalizationKey;
    [Field] Text _barProgressText;
    [Field] Image _barProgresFill;

    /// <summary>Without a tier, then in the order of the tiers.</summary>
    [Field] List<Picture> _vipImageSprites;

    public static Task Make(Action<ModalVIP>? initialization = null, string prefabKey = "modal_vip") => Make<ModalVIP>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        int tier = VipTiers.Place(RuleWorld.Instance);
        if (VipTiers.At(RuleWorld.Instance, tier + 1) is { } next)
        {
            toState<StateLowerTier>();
            ShowProgress(next);
            (_currentTierImage.Picture, _nextTierImage.Picture) = (_vipImageSprites[tier], _vipImageSprites[tier + 1]);
            initPerkBlock(tier, _tierTitleCurrent, _trayCurrentPerks, _looksCurrent);
            if (tier == 0)
                _tierTitleCurrent.setKey("Not a VIP yet", true);
            initPerkBlock(tier + 1, _tierTitleNext, _trayNextPerks, _looksNext);
        }
        else
        {
            toState<StateMaxTier>();
            initPerkBlock(tier, _tierTitleMax, _trayMaxPerks, _looksMax);
        }
        if (Game.Me!.getRowSet("educations").getOrCreate(Education).getInt("seen") == 0)
            tapInfo();
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: Education);

    /// <summary>From the player's tier to the next one.</summary>
    void ShowProgress(IDesignRow next)
    {
        VexmorMLNode rule = next.Rule("req_ml", RuleWorld.Instance);
        double from = VipTiers.Mine(RuleWorld.Instance)?.Rule("req_ml", RuleWorld.Instance).targetHuman() ?? 0;
        double goal = rule.targetHuman() - from, now = Math.Clamp(rule.progressHuman() - from, 0, goal);
        _barProgressText.Value = string.Format(Localizations2.Numbers, Constants.FractionFormat, now, goal);
        _barProgresFill.Filled = (float)(now / goal);
    }

    void initPerkBlock(int perkTier, TextLocalized blockTitle, MonoTray2 tray, MonoTray2 looks)
    {
        if (VipTiers.At(RuleWorld.Instance, perkTier) is { } tier)
            looks.fillWith<VuzavoviLook, TypeRow>(LookHints.For(tier.Rule("req_ml", RuleWorld.Instance)), static (item, look) => item.initialize(look));
        blockTitle.apply(perkTier);
        VuzavoviVipStarPoint.List(tray, perkTier == 0 ? new StringLocalized(_tier0PerksLocalizationKey).value : Perks(perkTier));
    }

    /// <summary>What a tier brings, in the player's language.</summary>
    internal static string Perks(int tier) => new StringLocalized(Values.Text(VipTiers.At(RuleWorld.Instance, tier)?.Value("perks_text"))).value;

    abstract class ParentState : MonoState<ModalVIP>;

    sealed class StateLowerTier : ParentState;

    sealed class StateMaxTier : ParentState;
}
