/*
 * Shows one dot as hidden, active or inactive, as RollCallCarousel tells it.
 */
namespace Ridar;

/// <summary>Stands for an offer whose turn comes.</summary>
public sealed class VuzavoviCarouselDot : MonoVuzavovi
{
    public void disable() => Object.Active = false;

    public void activate() => Show<StateActive>();

    public void deactivate() => Show<StateInActive>();

    void Show<T>() where T : MonoState
    {
        // Needed after disable, which turns off the whole object and leaves the state as it was.
        Object.Active = true;
        if (state is not T)
            toState<T>();
    }

    sealed class StateActive : MonoState;

    sealed class StateInActive : MonoState;
}
