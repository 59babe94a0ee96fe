namespace GameServer;

/// <summary>Begins a season for the player: cards, points and what was bought for the last one are gone.</summary>
abstract class SeasonStart(string feature, string rowSet, CardAlbum album) : OccasionStart(feature)
{
    /// <summary>A season has that many passes, one after the other.</summary>
    const int Passes = 3;

    const int PassPoints = 66, ShopPoints = 67;

    static readonly string[] _state = ["has_prestiged", "completed", "seen_start", "has_pass", "has_bundle_pass"];

    protected abstract IEnumerable<string> Collected { get; }

    protected override void Begin(Occasion occasion)
    {
        album.ConvertDuplicates(Call);
        Row season = Me[rowSet][1];
        (season["start_time"], season["end_time"], season["theme"], season["current_pass"]) = (occasion.Start, occasion.End, Math.Max(1, occasion.Int("theme")), 1);
        foreach (string column in _state)
            season[column] = 0;
        int length = (occasion.End + 1 - occasion.Start) / Passes;
        for (int pass = 1; pass <= Passes; pass++)
        {
            season[$"pass_{pass}_start_time"] = occasion.Start + (pass - 1) * length;
            season[$"pass_{pass}_end_time"] = pass == Passes ? occasion.End : occasion.Start + pass * length;
        }
        foreach (string owned in Collected)
            Me[owned].Clear();
        foreach (int points in (ReadOnlySpan<int>)[PassPoints, ShopPoints])
            Me["currencies"][points]["amount"] = 0;
        TakePacksAlong(album == CardAlbum.Season ? CardAlbum.EventSeason : CardAlbum.Season);
    }

    /// <summary>Packs that were not opened in the last season are as good in this one.</summary>
    void TakePacksAlong(CardAlbum last)
    {
        foreach (Row pack in Me[last.Packs].Where(static pack => pack.Int("amount") > 0).ToList())
        {
            Me[album.Packs][pack.Key].Add("amount", pack.Int("amount"));
            pack["amount"] = 0;
        }
    }
}
