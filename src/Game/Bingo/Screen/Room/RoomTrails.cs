using System.Numerics;

namespace Ridar;

/// <summary>Flights of light. Each gives back a sequence that lasts until the light is there.</summary>
public sealed class RoomTrails : RoomPart
{
    const int Mythic = 6;

    [Field] float _trailDuration = 0.5f;

    /// <summary>The colours of the highest boost, and of the greatest chest.</summary>
    [Field] Fill _mythicBoostTrailGradient, _superJackpotChestTrailGradient;

    /// <param name="customTrailDuration">0 is the room's own pace.</param>
    public Sequence animateTrail(SceneObject start, SceneObject target, Color colour, float customTrailDuration = 0, bool isSuperJackpotChest = false)
    {
        if (gameState.state is BingoState.StateAdditionalDaubs)
            return new(); // the last shot has flights of its own
        float d = TrailTime(customTrailDuration);
        return new Sequence().Owner(this).Append(() => SharedParticleTrailBingoRoom.Make(start, target, colour, true, topMost: true,
            lifeTimeGradient: isSuperJackpotChest ? _superJackpotChestTrailGradient : BoostGradient).animateTrail(d)).AppendInterval(d);
    }

    /// <summary>On a curve whose handles are given as shares of the way.</summary>
    public Sequence animateCustomTrail(Vector3 startPos, SceneObject target, SceneObject parent, float x1, float x2, float y1, float y2,
        Color colour, float customTrailDuration = 0)
    {
        float d = TrailTime(customTrailDuration);
        return new Sequence().Owner(this).Append(() => SharedParticleTrailBingoRoom.Make(startPos, target, colour, parent, true, topMost: true, lifeTimeGradient: BoostGradient)
            .animateTrailCustom(x1, x2, y1, y2, d)).AppendInterval(d);
    }

    /// <summary>With a ribbon, as diamonds fly.</summary>
    public Sequence animateTrailRenederTrail(SceneObject start, SceneObject target, Template? trailPrefab, float customTrailDuration = 0)
    {
        float d = TrailTime(customTrailDuration);
        return new Sequence().Owner(this).Append(() => SharedTrailRendererTrailBingoRoom.Make(start, target, trailPrefab, hasOffset: true).animateTrail(d)).AppendInterval(d);
    }

    Fill? BoostGradient => bingoGameInfo.boostLevel == Mythic ? _mythicBoostTrailGradient : null;

    float TrailTime(float custom) => custom > 0 ? custom : _trailDuration;
}
