/*
 * Switches and fills the pages of the profile window. A tap method goes through Open, which enters
 * the state of its page; entering the episode or achievement state refills that page's tray from
 * the exchanges. OpenFirstTab starts this once the player's data has loaded.
 */
namespace Ridar;

// The pages. Each is filled when it is opened.
public sealed partial class ModalProfile
{
    [Field] SharedTabGroup _tabs;
    [Field] SharedTab _profileTab, _episodesTab, _achievementsTab, _framesTab;
    [Field] SceneObject _achievementDot;
    [Field] MonoTray2 _episodesTray, _achievementsGrid;

    public void tapProfile() => Open<StateEpisodeProfile>();

    public void tapEpisodes() => Open<StateEpisodeCollection>();

    public void tapAchievements() => Open<StateAchievements>();

    public void tapAvatarFrames() => Open<StateAvatarFrames>();

    /// <summary>The player's picture leads to where it can be changed.</summary>
    public void tapPicture()
    {
        if (IsMe)
            _framesTab.selectTab();
    }

    void OpenFirstTab()
    {
        // Achievements and frames count only on the own profile. Asked for on somebody else's,
        // they fall to the profile tab, since make() has hidden their tabs there.
        SharedTab first = _startTab switch
        {
            ProfileTabs.Episodes => _episodesTab,
            ProfileTabs.Achievements when IsMe => _achievementsTab,
            ProfileTabs.Frames when IsMe => _framesTab,
            _ => _profileTab,
        };
        first.IsOn = true;
        _tabs.initialize();
    }

    void Open<T>() where T : MonoState
    {
        // Tapping the tab of the page that is already open changes nothing, so its tray isn't
        // refilled.
        if (state is not T)
            toState<T>();
    }

    void ShowAchievementDot(bool isClaimable) => _achievementDot.Active = isClaimable;

    /// <summary>The one that the player is in comes to the middle.</summary>
    void FillEpisodes()
    {
        // Episodes without a lobby prefab are left out, because each item builds its podium from
        // that name.
        List<ExchangeNode> episodes = [.. Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).Where(static node => node.typeRow.getString("prefab_lobby").Length > 0)];
        // The current episode is the first without a claim in the rows of the player shown. With
        // claims of 1, 1, 0, 0 the index is 2; with all claimed it is -1, so none is marked and
        // the tray isn't scrolled.
        int current = episodes.FindIndex(node => _who.getRowSet(node.typeTableName).getOrCreate(node.typeId).getInt("claims") < 1);
        _episodesTray.refillWith<VuzavoviProfileEpisode, ExchangeNode>(episodes, (item, node) => item.initialize(node, _who, isCurrent: current >= 0 && node == episodes[current]));
        if (current >= 0)
            _episodesTray.scrollToVuzavovi(current);
    }

    /// <summary>What can be claimed stands first, then what is nearly done, and last what was claimed.</summary>
    void FillAchievements()
    {
        // False sorts before true, so unclaimed ones lead. Progress is capped at 1, so 1.4 and 1
        // tie, and ties keep their earlier order because the sort is stable.
        ExchangeNode[] achievements = [.. Exchanges.GetRootNodes(Constants.ExchangeIds.Achievements).Where(static node => node.typeRow.getVXM("display_ml").canAfford())
            .OrderBy(static node => node.claimed).ThenByDescending(static node => Math.Min(1, node.getReq().progressPercentHuman()))];
        // The table's name is read from the first achievement, which an empty list doesn't have.
        Dictionary<string, TypeRow> looks = achievements.Length > 0 ? LookHints.From(achievements[0].typeTableName) : [];
        _achievementsGrid.refillWith<VuzavoviAchievements, ExchangeNode>(achievements,
            (item, node) => item.setExchangeNode(node, looks.GetValueOrDefault(Values.Text(node.typeId))));
    }

    abstract class ParentState : MonoState<ModalProfile>;

    sealed class StateEpisodeProfile : ParentState;

    sealed class StateEpisodeCollection : ParentState
    {
        public override void enter(Map? parameters = null) => _m.FillEpisodes();
    }

    sealed class StateAchievements : ParentState
    {
        public override void enter(Map? parameters = null) => _m.FillAchievements();
    }

    /// <summary>Its page fills itself.</summary>
    sealed class StateAvatarFrames : ParentState;
}
