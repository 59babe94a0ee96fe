using System.Numerics;

namespace Ridar;

/// <summary>A background of tiles behind something that is scrolled, which moves by a part of the way.</summary>
public sealed class PolishingScrollParallaxTray : Component
{
    [Field] ScrollView _followRect;

    /// <summary>What is scrolled.</summary>
    [Field] SceneObject _targetRect;

    /// <summary>Has the tile.</summary>
    [Field] MonoTray _tray;
    [Field] float _parallaxSpeed = 1;

    /// <summary>Lays out as many tiles as it takes.</summary>
    public void init(SceneObject? targetRect = null)
    {
        _targetRect = targetRect ?? _targetRect;
        SceneObject? tile = _tray.addDefaultVuzavovi();
        for (int left = tile == null ? 0 : getNumLoops(tile) - 1; left > 0; left--)
            _tray.addDefaultVuzavovi();
        trayPositionUpdate();
        _followRect.Scrolled -= trayPositionUpdate;
        _followRect.Scrolled += trayPositionUpdate;
    }

    int getNumLoops(SceneObject tile) => (int)MathF.Ceiling(_targetRect.Size.X / tile.Size.X) + 1;

    void trayPositionUpdate() => Object.Offset = Object.Offset with { X = _targetRect.Offset.X * _parallaxSpeed };

    protected override void OnDestroy() => _followRect.Scrolled -= trayPositionUpdate;
}
