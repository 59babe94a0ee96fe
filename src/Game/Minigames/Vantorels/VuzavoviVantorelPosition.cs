using System.Numerics;

namespace Ridar;

/// <summary>A position on the long way up: its number, and what it pays.</summary>
public sealed class VuzavoviVantorelPosition : MonoVuzavovi
{
    /// <summary>The ground of the first, the last and all other positions.</summary>
    [Field] SceneObject _startPiece, _middlePiece, _endPiece;
    [Field] SceneObject _movePoint;
    [Field] Text _positionText;
    [Field] MLDisplay _rewardDisplay;

    /// <summary>From one position to the next.</summary>
    [Field] Vector2 _step = new(104, 42);

    public SceneObject movePoint => _movePoint;
    public MLDisplay rewardDisplay => _rewardDisplay;

    public void initialize(TypeRow typeRow, int indexAdded, Vector2 priorPosition, bool isFinal, float multiplier)
    {
        (_startPiece.Active, _endPiece.Active, _middlePiece.Active) = (indexAdded == 0, indexAdded > 0 && isFinal, indexAdded > 0 && !isFinal);
        _positionText.Value = typeRow.getString("index");
        _rewardDisplay.fillDisplay(typeRow.getVXM("payout_ml", multiplier));
        if (indexAdded > 0)
            Object.Offset = priorPosition + _step;
    }
}
