using System.Numerics;

namespace Ridar;

/// <summary>One of the mascot's speech bubbles.</summary>
public sealed class BlurbObject : Component
{
    [Field] Typewriter _typewriter;

    /// <summary>Points to the mouth.</summary>
    [Field] SceneObject _blurbBackground;

    /// <summary>What it grows around, from its left side to its right, when the mascot looks to the left or to the right.</summary>
    [Field] float _leftPivot, _rightPivot = 1;

    /// <summary>There while a tap shows the rest.</summary>
    [Field] SceneObject _skip;
    [Field] SceneObject _iconArea;
    [Field] Image _icon;

    Action? _tapped;
    int _waitsSince;

    public Typewriter typewriter => _typewriter;
    public SceneObject iconArea => _iconArea;
    public Image icon => _icon;
    public Group fade => field ??= Object.GetOrAdd<Group>();

    /// <summary>Who speaks in it.</summary>
    internal Blurb? Speaker { get; set; }

    public void showSkip(bool shown) => _skip.Active = shown;

    /// <summary>An empty one, as data may have it, takes the picture away.</summary>
    public void showIcon(object? content)
    {
        _iconArea.Active = content is not (null or "");
        if (_iconArea.Active)
            Helpers.SetContent(_icon, content);
    }

    /// <summary>Calls that once, with the next tap that is meant for nothing else.</summary>
    internal void OnNextTap(Action? tapped) => (_tapped, _waitsSince) = (tapped, Clock.Frame);

    protected override void Update()
    {
        if (_tapped == null || Clock.Frame == _waitsSince)
            return;
        foreach (Pointer pointer in Input.Pointers)
            if (pointer.WentDown && !Hurry.IsButton(Input.ObjectAt(pointer.Position)))
            {
                Action tapped = _tapped;
                _tapped = null;
                tapped();
                return;
            }
    }

    public void flip(SharedMascot.Facing facing)
    {
        float x = Object.Position.X;
        _blurbBackground.Scale *= new Vector3(-1, 1, 1);
        Object.Pivot = Object.Pivot with { X = facing == SharedMascot.Facing.Right ? _rightPivot : _leftPivot };
        Object.Position = Object.Position with { X = -x };
    }
}
