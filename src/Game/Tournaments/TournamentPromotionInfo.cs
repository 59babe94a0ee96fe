/*
 * Keeps a league room's players and the moves that are due among them, and tells from these what
 * happens to a given player. Deserialize fills everything from one map and replaces what was
 * there. Serialize writes the same keys back, so its result can be read in again.
 */
namespace Ridar;

/// <summary>Who of a league's room would go up or down now.</summary>
public sealed class TournamentPromotionInfo : ISerialized
{
    public enum PromotionState { NotJoined = 0, Demoted = 1, StaySame = 2, Promoted = 3 }

    List<int> _players = [];

    public IReadOnlyDictionary<int, TournamentPromotionData> promotion { get; private set; } = new Dictionary<int, TournamentPromotionData>();
    public IReadOnlyDictionary<int, TournamentPromotionData> demotions { get; private set; } = new Dictionary<int, TournamentPromotionData>();
    /// <summary>
    /// Stays -1 until a room is read; a room without the key gives 0.
    /// </summary>
    public int tournamentId { get; private set; } = -1;
    public TypeRow? tournamentTypeRow { get; private set; }
    public int leagueId { get; private set; }
    public int roomId { get; private set; }

    /// <summary>
    /// The order decides: an id outside the room counts as not joined even if a move names it, and
    /// a promotion goes before a demotion.
    /// </summary>
    public PromotionState GetPromotionStateForUser(int objectId) =>
        !_players.Contains(objectId) ? PromotionState.NotJoined
        : promotion.ContainsKey(objectId) ? PromotionState.Promoted
        : demotions.ContainsKey(objectId) ? PromotionState.Demoted
        : PromotionState.StaySame;

    public TournamentPromotionData? getPromotionData(int objectId) => promotion.GetValueOrDefault(objectId);

    public TournamentPromotionData? getDemotionData(int objectId) => demotions.GetValueOrDefault(objectId);

    public void Deserialize(Map room)
    {
        (tournamentId, leagueId, roomId) = (room.GetValueForKey("tournamentId", 0), room.GetValueForKey("tournamentLeagueId", 0), room.GetValueForKey("roomId", 0));
        tournamentTypeRow = TypeSelect.Select("tournaments", room.GetValueForKey("tournamentTypeId", 0));
        // The players come either as JSON text or as a list already parsed; anything else leaves
        // the room empty.
        object? players = room.GetValueOrDefault("players");
        _players = [.. ((players is string text ? Json.ParseList(text) : players as List<object?>) ?? []).Select(Values.IntOrZero)];
        (promotion, demotions) = (Moves(room, "promotedPlayers"), Moves(room, "demotedPlayers"));
    }

    public Map Serialize() => new()
    {
        ["tournamentId"] = tournamentId, ["tournamentTypeId"] = tournamentTypeRow?.id ?? 0, ["tournamentLeagueId"] = leagueId, ["roomId"] = roomId,
        ["players"] = _players.ConvertAll(static object? (id) => id), ["promotedPlayers"] = Written(promotion), ["demotedPlayers"] = Written(demotions),
    };

    static Dictionary<int, TournamentPromotionData> Moves(Map room, string key)
    {
        Dictionary<int, TournamentPromotionData> moves = [];
        // The outer keys aren't used. Each move is filed under its own "objectId", so of two with
        // the same id the later one stays.
        foreach (Map move in (room.GetValueOrDefault(key) as Map ?? []).Values.OfType<Map>())
        {
            var data = new TournamentPromotionData();
            data.Deserialize(move);
            moves[data.objectId] = data;
        }
        return moves;
    }

    /// <summary>
    /// Keys are the ids as text, and Moves reads just the values.
    /// </summary>
    static Map Written(IReadOnlyDictionary<int, TournamentPromotionData> moves) =>
        moves.ToDictionary(static move => Values.Text(move.Key), static move => (object?)move.Value.Serialize());
}
