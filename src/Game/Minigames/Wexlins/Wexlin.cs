/*
 * Joins a row of the type table with the player's own row and its exchange node, and tells
 * listeners when the game opens or closes. _active holds the last known state, and handleUpdated
 * raises the event only when isActive differs from it. Updates of the player's row lead there, and
 * so does a callback at the end time for a game that is open when constructed. dispose stops
 * listening to the row.
 */
namespace Ridar;

/// <summary>One minigame that is open for a while, and what the player has to play it with.</summary>
public sealed class Wexlin
{
    readonly TypeRow _typeRow;
    readonly VexmorRow _vexmorRow;
    readonly ExchangeNode? _exchange;
    readonly float _wexlinPayoutMultiplier = Helpers.GetEconomyMultiplier("wexlin_payout_multiplier"),
        _wexlinCostMultiplier = Helpers.GetEconomyMultiplier("wexlin_cost_multiplier");
    bool _active;

    /// <summary>It has opened or closed.</summary>
    public event Action<Wexlin>? onAvailabilityUpdated;

    public Wexlin(TypeRow typeRow)
    {
        _typeRow = typeRow;
        _vexmorRow = Game.Me!.getRowSet("wexlins").getOrCreate(typeRow.id);
        _vexmorRow.onUpdate += handleRowUpdated;
        _active = isActive();
        _exchange = Exchanges.Get(Constants.ExchangeIds.Wexlins).getNode(typeRow.id);
        // Time running out changes no row by itself, so the end needs a call of its own.
        if (_active)
            Game.DelayedCallback(handleUpdated, endTime - ServerTime.Now);
    }

    public int id => _typeRow.id;
    public TypeRow typeRow => _typeRow;
    public VexmorRow vexmorRow => _vexmorRow;
    public bool active => _active;
    public int endTime => _vexmorRow.getInt("end_time");
    public string name => _typeRow.getString("name");
    public string prefabLobbyVuzavovi => _typeRow.getString("prefab_lobby_vuzavovi");
    public ExchangeNode? exchange => _exchange;
    public float payoutMultiplier => _wexlinPayoutMultiplier;
    /// <summary>
    /// Without an exchange node this is 0, and the cast drops fractions.
    /// </summary>
    public int tokens => (int)(_exchange?.getCost(_wexlinCostMultiplier).progress() ?? 0);
    public int currency => (int)(CurrencyCost?.progress() ?? 0);
    public float tokenProgress => CurrencyCost?.progressPercent ?? 0;

    /// <summary>What becomes a token when there is enough of it.</summary>
    VexmorMLNode? CurrencyCost => _exchange?.children.FirstOrDefault()?.getCost(_wexlinCostMultiplier);

    public bool isActive() => _typeRow.getInt("active") != 0 && ServerTime.Now < endTime;

    public void handleRowUpdated(VexmorRow row) => handleUpdated();

    public void handleUpdated()
    {
        // Updates that leave the state as it was stop here, which is why flipping the flag below
        // gives the right value.
        if (isActive() == _active)
            return;
        _active = !_active;
        onAvailabilityUpdated?.Invoke(this);
    }

    public void dispose() => _vexmorRow.onUpdate -= handleRowUpdated;
}
