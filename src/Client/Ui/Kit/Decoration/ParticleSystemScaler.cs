/*
 * Multiplies the size, speed, gravity and object size of the listed particle systems by one
 * factor.
 */
namespace Ridar;

/// <summary>Makes effects larger or smaller with all that belongs to them.</summary>
public sealed class ParticleSystemScaler : Component
{
    [Field] float _scaleMultiplier = 1;
    [Field] List<Particles> _systems = [];

    /// <summary>
    /// Works on the present values, so calls add up: with a factor of 2, the second makes four
    /// times the start.
    /// </summary>
    public void scale()
    {
        foreach (Particles system in _systems)
        {
            system.Size = Scaled(system.Size);
            system.Speed = Scaled(system.Speed);
            system.Gravity *= _scaleMultiplier;
            system.Object.Size *= _scaleMultiplier;
        }
    }

    Between Scaled(Between values) => new(values.Min * _scaleMultiplier, values.Max * _scaleMultiplier);
}
