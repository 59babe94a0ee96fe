namespace Ridar;

/// <summary>Makes any action something that follows the rewards. It has to lead on by itself.</summary>
public sealed class MIRDisplayRedirect(Action redirect) : IMIRDisplay
{
    public void initialize(VexmorML? payout, int dataId, Action onComplete) { }

    public Sequence animateIn()
    {
        redirect();
        return new Sequence().Owner(this);
    }
}
