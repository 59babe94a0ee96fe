using System.Numerics;

namespace Ridar;

/// <summary>Shows what a group of chance drops can give, an item for each, and sends the draw.</summary>
public class ChanceDropTray : MonoTray
{
    protected int _groupId;

    /// <summary>A draw is on its way.</summary>
    public event Action? sendingRequest;

    /// <summary>The answer to it, whatever that is.</summary>
    public event Action<ServerRequest>? onDrop;

    /// <summary>The player can't pay for it.</summary>
    public event Action? onResolve;

    public bool canAfford => Cost?.canAfford() == true;

    VexmorMLNode? Cost => TypeSelect.Select("chance_drop_groups", _groupId)?.getVXM("cost", who: Game.Me);

    /// <summary>What can be won, in the order of the places.</summary>
    protected List<TypeRow> Drops => TypeSelect.Select("chance_drops")?.where("group", "=", _groupId).sort("sort_order", desc: false) ?? [];

    public void init(int groupId)
    {
        _groupId = groupId;
        fill();
    }

    public virtual void fill()
    {
        clear();
        fillWith(Drops);
    }

    /// <summary>Draws, if the player can pay for it.</summary>
    /// <param name="tryToResolve">Helps players who can't.</param>
    /// <param name="autoConvert">The server may exchange what the player has too much of.</param>
    public bool drop(bool tryToResolve, bool autoConvert)
    {
        if (!canAfford)
        {
            onResolve?.Invoke();
            if (tryToResolve && Cost is { } cost)
                IHelpsToPay.For(cost, null, null);
            return false;
        }
        sendingRequest?.Invoke();
        _ = new ServerBase.ChanceDropsPull(_groupId, afterDrop, checkAfford: true, Helpers.ServerAdditionalParameters(autoConvert));
        return true;
    }

    public void adjustPosition(float value) => Object.Offset = new Vector2(Object.Offset.X, value);

    protected virtual void afterDrop(ServerRequest request) => onDrop?.Invoke(request);
}
