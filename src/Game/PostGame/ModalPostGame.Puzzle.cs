using System.Numerics;

namespace Ridar;

/// <summary>The puzzle that the room belongs to. It begins as it was before the round, and steps let the pieces fly into it.</summary>
public sealed partial class ModalPostGame
{
    const float NextPiece = 0.55f, FlightTime = 0.85f, FitTime = 0.55f, Rest = 0.025f;

    /// <summary>After the first round there is nothing else to see: it stands in the middle, until Ridar has something to say.</summary>
    const float FirstScale = 1.35f;
    static readonly Vector2 _alone = new(0, 10), _besideGuide = new(470, 10);

    [Field] PuzzleDisplay _puzzle;

    /// <summary>Around the puzzle.</summary>
    [Field] SceneObject _puzzleFrame;
    [Field] float _puzzleCurveHeight = 1.25f;

    /// <summary>For pieces that the player didn't have, one after the other; and for all others.</summary>
    [Field] List<Sound> _newPuzzleTweenSounds = [];
    [Field] Sound? _gainedPuzzleTweenSounds;

    int _puzzleTweenSoundIndex;

    public PuzzleDisplay puzzleDisplay => _puzzle;

    bool HasPuzzle => _puzzle.puzzleData != null;

    /// <summary>What opens in the chests of the round, by the kind of chest: the items of the cards that it stands for.</summary>
    public Map ChestData => data?.GetValueOrDefault("chest_data") as Map ?? [];

    void InitializePuzzle()
    {
        ExchangeNode room = _bingoGameInfo.bingoRoomExchange.parent!;
        ExchangeNode? puzzle = room.typeTableName == "event_bingo_groups" ? EventPuzzles.Current(room) : room;
        if (puzzle != null && PuzzleData.Of(puzzle) != null)
            _puzzle.setPuzzle(puzzle, [.. PiecesOfCards(), .. PiecesOfChests()]);
        _puzzleFrame.Active = HasPuzzle;
        if (IsMainFtue)
            (_puzzleFrame.Offset, _puzzleFrame.Scale) = (_alone, new(FirstScale));
    }

    IEnumerable<PuzzlePiece> PiecesOfCards() => _bingoGameInfo.Get<BingoCards>()!.bingoCards.SelectMany(static card => card.puzzleItems).Where(static piece => piece.unlocked);

    IEnumerable<PuzzlePiece> PiecesOfChests() => ChestData.Values.SelectMany(static items => items as List<object?> ?? [])
        .SelectMany(item => _bingoGameInfo.cardItemPayouts.GetValueOrDefault(Values.Int(item))?.tokens ?? []).SelectMany(PuzzlePiece.Of);

    Sound? playPuzzleTweenSound() => _puzzleTweenSoundIndex < _newPuzzleTweenSounds.Count ? _newPuzzleTweenSounds[_puzzleTweenSoundIndex++] : null;

    /// <summary>The pieces fly into the puzzle one after the other.</summary>
    public void animateAddPiecesToPuzzle(IReadOnlyList<VuzavoviPuzzlePiece> pieces, Action? callback)
    {
        Sequence all = new Sequence().Owner(this);
        if (HasPuzzle)
        {
            for (int i = 0; i < pieces.Count; i++)
                all.Insert(i * NextPiece, AddPiece(pieces[i], pieces, isLast: i == pieces.Count - 1));
            all.Append(_puzzle.updateToCurrentProgress);
        }
        all.Append(callback);
    }

    Sequence AddPiece(VuzavoviPuzzlePiece piece, IReadOnlyList<VuzavoviPuzzlePiece> all, bool isLast)
    {
        SceneObject o = piece.Object;
        return new Sequence().Append(() =>
        {
            o.SetParent(_puzzle.animationLayer!, keepPlace: true);
            _ = ABAnimation.bezierTweenTransformParabola(o, FlightTime, _puzzle.puzzleTransform, _puzzleCurveHeight).Ease(Ease.InOutSine);
            piece.animateToPuzzleOffset(_puzzle, FitTime);
            _ = o.ScaleTo(1, FitTime);
            _ = o.TurnTo(Vector3.Zero, FitTime);
        }).AppendInterval(FlightTime).Append(() => o.SetParent(_puzzle.animationLayerBase!, keepPlace: true))
            .Append(() => _puzzle.animatePuzzleRecieved(() => piece.puzzlePlacedParticleSystem?.Restart()))
            .Append(() => SoundPlayer.PlaySoundClip(piece.newPiece ? playPuzzleTweenSound() : _gainedPuzzleTweenSounds)).AppendInterval(Rest).Append(() =>
            {
                _puzzle.addEarnedPiece(piece.puzzlePiece, updateTexture: isLast, animateNewTag: piece.newPiece);
                foreach (VuzavoviPuzzlePiece done in isLast ? all : [])
                    done.Object.Active = false;
            });
    }
}
