namespace Ridar;

/// <summary>The game's own ways to move, beside the engine's.</summary>
public enum AnimationEase
{
    EaseAntElastic1 = 0, EaseIn1 = 1, EaseInHoldOut1 = 2, EaseInOut1 = 3, EaseInOut2 = 4, EaseInOut3 = 5, EaseInOutElastic1 = 6,
    EaseInOutElastic2 = 7, EaseInOutElasticAggro = 8, EaseOut = 9, EaseOutElastic = 10, EaseOutElasticSoft = 11, BounceDiminish = 12, BounceDiminish2 = 13,
}
