/*
 * Plays a rank-up from start to end by itself. make asks Behind to clear away other windows and to
 * find the pregame window or lobby item of the same event. Badge, rays and title then appear, and
 * after a pause the badge flies to the place found while the rest fades. Last, that place is told
 * to show the new rank, and this window closes.
 */
namespace Ridar;

/// <summary>An event has a new rank: its badge comes up, and flies to where the rank is seen from now on.</summary>
public sealed class ModalPuzzlePrestigeUp : MonoModal
{
    const float Rise = 0.5f, Look = 1, FlightTime = 0.7f, LeaveTime = 0.5f, TitleWay = 50;

    [Field] PregamePuzzlePiece _prestigeDisplay;
    [Field] Image _circle, _godRay, _spinningBurst;
    [Field] Particles _sparkleBurst;
    [Field] SharedVXMProgressText _progressText;
    [Field] Group _titleCanvasGroup;
    [Field] Sound _prestigeUpSound;

    ExchangeNode _room = null!;

    public static Task Make(ExchangeNode eventGroup) => Make<ModalPuzzlePrestigeUp>(modal => modal._room = eventGroup, "modal_puzzle_prestige_up");

    public override async void make()
    {
        base.make();
        ExchangeNode puzzle = EventPuzzles.Current(_room)!;
        _progressText.initialize(puzzle.getReq());
        _prestigeDisplay.showRank(puzzle.sequenceNumber);
        (ModalPregame1? rooms, VuzavoviEventRoom? item) = Behind();
        SceneObject badge = _prestigeDisplay.Object, title = _titleCanvasGroup.Object;
        // Kept before the title is moved by TitleWay, as the animation brings it back to this
        // offset.
        float place = title.Offset.Y;
        foreach (SceneObject hidden in (SceneObject[])[badge, _circle.Object, _godRay.Object, _spinningBurst.Object])
            hidden.Scale = default;
        _titleCanvasGroup.Alpha = 0;
        title.Offset = title.Offset with { Y = place + TitleWay };
        await new Sequence().Owner(this).AppendInterval(0.5f).AppendSound(_prestigeUpSound).Append(_sparkleBurst.Restart)
            .Append(badge.ScaleTo(1, Rise).Ease(Ease.OutElastic)).Join(_circle.Object.ScaleTo(1, Rise).Ease(Ease.OutCubic))
            .Join(_godRay.Object.ScaleTo(1, 0.1f)).Join(_spinningBurst.Object.ScaleTo(1, Rise).Ease(Ease.OutCubic))
            .Join(_titleCanvasGroup.FadeTo(1, 0.2f)).Join(title.OffsetYTo(place, FlightTime).Ease(Ease.OutBack))
            .Join(_circle.FadeTo(0, LeaveTime)).AppendInterval(Look);
        if (IsClosed)
            return;
        // The pregame window comes before the lobby item; with neither, target is null and the
        // badge stays put while the rest fades.
        SceneObject? target = Exists(rooms) ? rooms.pregamePuzzlePiece?.Object : Exists(item) ? item.puzzleDisplayParent : null;
        Sequence leave = new Sequence().Owner(this).Append(_titleCanvasGroup.FadeTo(0, LeaveTime)).Join(_spinningBurst.FadeTo(0, LeaveTime)).Join(_godRay.FadeTo(0, LeaveTime));
        // Insert at 0 starts flight and scaling together with the fades. The badge stands at scale
        // 1 here, so the width ratio is its final scale: a target 60 wide and a badge of 120 give
        // 0.5.
        if (target is { IsLive: true })
            _ = leave.Insert(0, badge.FlyTo(target.WorldPosition, FlightTime).Ease(Ease.InOutCubic))
                .Insert(0, badge.ScaleTo(target.WorldRect.Width / badge.WorldRect.Width, FlightTime));
        await leave;
        // Checked again, since either may have gone during the flight.
        if (Exists(rooms))
            rooms.showNewRank();
        if (Exists(item))
            _ = item.puzzlePrestigeUpReaction();
        if (!IsClosed)
            close();
    }

    /// <summary>Where the rank is seen; everything else is out of the way.</summary>
    (ModalPregame1?, VuzavoviEventRoom?) Behind()
    {
        ModalPregame1? rooms = null;
        VuzavoviEventRoom? item = null;
        // Walks over a copy, as closing a window may change OpenModals. A pregame window of
        // another event stays open but gives no target.
        foreach (MonoModal open in OpenModals.ToArray())
            if (open is ModalPregame1 pregame)
                rooms = pregame.bingoRoomParent == _room ? pregame : null;
            else if (open is ModalLobby lobby)
                item = lobby.Object.GetAllBelow<VuzavoviEventRoom>().Find(one => one.pRow == _room.vexmorRow);
            else if (open != this)
                open.close();
        return (rooms, item);
    }

    protected override void processInput() { }
}
