namespace Ridar;

/// <summary>Keeps a whirl of space moving. It is only drawn anew for that, never laid out.</summary>
public sealed class SpaceWoobleController : Component
{
    [Field] Effect _effect;

    float _woobleValue = 0.5f, _rotateValue = 90;

    protected override void Start()
    {
        Tween.To(this, static o => o._woobleValue, static (o, value) => o._woobleValue = value, 0.9f, 1).Ease(Ease.OutCirc).Loops(-1, LoopKind.YoYo);
        Tween.To(this, static o => o._rotateValue, static (o, value) => o._rotateValue = value, 120, 0.5f).Ease(Ease.InOutBounce).Loops(-1, LoopKind.YoYo);
    }

    protected override void Update()
    {
        _effect.Set("wobble", _woobleValue);
        _effect.Set("turn", _rotateValue);
    }
}
