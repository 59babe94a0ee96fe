using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>A slot of the power-up bar: how far it is charged, and the power-up that it offers.</summary>
public abstract class VuzavoviPowerUpProgress : MonoVuzavovi
{
    protected PowerupSlot _slot = null!;

    /// <summary>Where its power-up lies, and where what that one does flies from.</summary>
    [Field] public SceneObject powerUpParent { get; set; }

    public AnimatedPowerup? powerup { get => Exists(field) ? field : null; private set; }

    public virtual void initialize(PowerupSlot slot) => _slot = slot;

    /// <param name="fraction">From 0 to 1.</param>
    public abstract Sequence animateProgress(float fraction);

    public abstract Sequence animatePowerupAvailable(Powerup powerup);

    /// <param name="cooldown">Seconds until it charges again.</param>
    public abstract Sequence animatePowerupUsed(float cooldown);

    protected AnimatedPowerup? Offer(Powerup made)
    {
        powerup?.Object.Destroy();
        powerup = Helpers.CreatePrefab<AnimatedPowerup>(made.prefab, powerUpParent);
        powerup?.setup(made, powerUpParent);
        return powerup;
    }
}
