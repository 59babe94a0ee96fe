using System.Numerics;

namespace Ridar;

/// <summary>Clears the room for the last shot: what stands around the cards leaves, and the cards move together.</summary>
public sealed class ModalBingoAnimationHelper : Component
{
    const float LeaveTime = 0.5f, Rest = 0.2f, ArcTime = 0.25f;

    /// <summary>What leaves at the top, at the left and at the right.</summary>
    [Field] List<SceneObject> _top, _left, _right;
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
        Leave(_top, new(0, 500));
        Leave(_left, new(-Object.Size.X / 2, 0));
        Leave(_right, new(Object.Size.X / 2, 0));
        sequence.AppendInterval(Rest).Append(() => Get<RoomCards>()!.GatherCards(below)).AppendInterval(ArcTime).Append(callback)
            .Append(_cgBalls.FadeTo(0, 0.25f)).Join(_cgLeaderboard.FadeTo(0, 0.25f));

        void Leave(List<SceneObject> panels, Vector2 way)
        {
            foreach (SceneObject panel in panels)
                sequence.Insert(0, panel.OffsetTo(panel.Offset + way, LeaveTime).Ease(Ease.InCubic)).Insert(LeaveTime, () => panel.Active = false);
        }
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
