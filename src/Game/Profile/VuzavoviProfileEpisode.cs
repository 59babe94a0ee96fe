namespace Ridar;

/// <summary>A place that a player has been to, or is on the way to.</summary>
public sealed class VuzavoviProfileEpisode : MonoVuzavovi, ILocalized
{
    [Field] SceneObject _podium;
    [Field] Text _name;

    /// <summary>The player is there now.</summary>
    [Field] SceneObject _here;

    ExchangeNode? _episode;

    public void initialize(ExchangeNode episode, User who, bool isCurrent)
    {
        _episode = episode;
        VuzavoviBingoEpisode item = Helpers.CreatePrefab<VuzavoviBingoEpisode>(episode.typeRow.getString("prefab_lobby"), _podium)!;
        if (who == Game.Me)
            item.initialize(episode, episodeComplete: null);
        else
            item.initializeOther(who.getRowSet(episode.typeTableName).getOrCreate(episode.typeId), isCurrent);
        _here.Active = isCurrent;
        updateLanguage();
    }

    public void updateLanguage() => _name.Value = _episode?.typeRow.getStringLocalized("display_name") ?? "";
}
