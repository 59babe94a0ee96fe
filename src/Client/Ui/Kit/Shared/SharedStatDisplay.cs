/*
 * Shows column "c" of one row in a player's "stats". Each initialize moves the subscription to the
 * row of the given player and writes its number at once; later changes arrive through updateStat
 * until OnDestroy, even while the component is disabled.
 */
namespace Ridar;

/// <summary>One number of a player's statistics.</summary>
public sealed class SharedStatDisplay : MonoStateMachine
{
    [Field] Text _textAmount;
    [Field] string _statKey = "";
    [Field] bool _initForMe;

    VexmorRow? _stat;

    /// <param name="who">Without anybody, the signed-in player.</param>
    public void initialize(User? who = null) => setUpListeners(who ?? Game.Me);

    public void updateStat(VexmorRow row) => _textAmount.SetTextProperties(Helpers.Number(row.getInt("c")));

    void setUpListeners(User? who)
    {
        // Must come first: otherwise a second call would leave the handler on the earlier row, and
        // both would write to the same text.
        StopListening();
        if (who == null || _statKey.Length == 0)
            return;
        _stat = who.getRowSet("stats").getOrCreate(_statKey);
        _stat.OnFrameAfterChange += updateStat;
        updateStat(_stat);
    }

    void StopListening()
    {
        if (_stat != null)
            _stat.OnFrameAfterChange -= updateStat;
        _stat = null;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_initForMe)
            initialize();
    }

    protected override void OnDestroy()
    {
        StopListening();
        base.OnDestroy();
    }
}
