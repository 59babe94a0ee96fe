namespace Engine;

/// <summary>
/// How something goes from start to end. "In" begins gently, "Out" ends gently. Back overshoots its end, Elastic swings
/// around it and Bounce falls onto it. A tween that says nothing uses <see cref="OutQuad"/>, a sequence <see cref="Linear"/>.
/// </summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}
