namespace Ridar;

/// <summary>One of the bonuses that a streak earns, ticked off once it is there.</summary>
public sealed class VuzavoviLuckyShotPostgameBingoStreakBonus : MonoVuzavovi
{
    [Field] VuzavoviMLToken _display;
    [Field] LuckyShotTick _toggleOn;

    bool _isActive;

    public int streakNum { get; private set; }

    public void initialize(TypeRow row, int streak)
    {
        streakNum = streak;
        if (row.getVXM("payout").tokens is [VexmorMLLeaf first, ..])
            _display.setToken(first);
        _toggleOn.Object.Active = false;
    }

    public Sequence playToggleAnimation()
    {
        if (_isActive)
            return new();
        _isActive = true;
        return _toggleOn.Show();
    }
}
