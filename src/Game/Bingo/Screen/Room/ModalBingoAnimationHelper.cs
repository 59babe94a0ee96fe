using System.Numerics;

namespace Ridar;

/// <summary>Clears the room for the last shot: what stands around the cards leaves, and the cards move together.</summary>
public sealed class ModalBingoAnimationHelper : Component
{
    const float LeaveTime = 0.5f, Rest = 0.2f, ArcTime = 0.25f, Beyond = 1.2f;

    /// <summary>What leaves at the top, and what takes the shortest way.</summary>
    [Field] List<SceneObject> _top, _panels;
    [Field] Group _cgBalls, _cgLeaderboard;

    readonly List<Vector3> _basePositions = [];

    ModalBingo Room => Get<ModalBingo>()!;

    /// <param name="callback">Runs when the cards lie together.</param>
    /// <param name="below">Height that they leave free at the foot of the room.</param>
    public void concealUI(Action? callback, float below = 0) => Game.WaitTillEndOfFrame(() => Conceal(callback, below));

    void Conceal(Action? callback, float below)
    {
        if (!Exists(this))
            return;
        foreach (AnimatedBingoCard card in Room.animatedBingoCards)
            card.animateOutBottom();
        Sequence sequence = new Sequence().Owner(Room);
        foreach (SceneObject panel in _top)
            Leave(panel, new(0, 500));
        foreach (SceneObject panel in _panels)
            Leave(panel, WayOut(panel));
        sequence.AppendInterval(Rest).Append(() => Get<RoomCards>()!.GatherCards(below)).AppendInterval(ArcTime).Append(callback)
            .Append(_cgBalls.FadeTo(0, 0.25f)).Join(_cgLeaderboard.FadeTo(0, 0.25f));

        void Leave(SceneObject panel, Vector2 way) =>
            sequence.Insert(0, panel.OffsetTo(panel.Offset + way, LeaveTime).Ease(Ease.InCubic)).Insert(LeaveTime, () => panel.Active = false);
    }

    /// <summary>How far something has to go until it is out of sight: to a side or down, whichever is nearer.</summary>
    internal Vector2 WayOut(SceneObject panel)
    {
        (Rect room, Rect here) = (Object.WorldRect, panel.WorldRect);
        float left = here.Right - room.Left, right = room.Right - here.Left, down = here.Top - room.Bottom;
        Vector2 way = down < MathF.Min(left, right) ? new(0, -down) : left < right ? new(-left, 0) : new(right, 0);
        return way * Beyond / panel.Parent!.WorldScale;
    }

    public void cacheCards()
    {
        foreach (AnimatedBingoCard card in Room.animatedBingoCards)
            _basePositions.Add(card.Object.WorldPosition);
    }

    public void ResetCards()
    {
        for (int i = 0; i < _basePositions.Count && i < Room.animatedBingoCards.Count; i++)
            (Room.animatedBingoCards[i].Object.WorldPosition, Room.animatedBingoCards[i].Object.Scale) = (_basePositions[i], new(1));
    }
}
