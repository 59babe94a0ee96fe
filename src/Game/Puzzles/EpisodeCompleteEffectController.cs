/*
 * Covers a picture with one tinted piece for each outline and fades them out to show it.
 * effectMaterial must be set before resetAnimation, which builds the pieces that triggerEffect
 * then fades.
 */
using System.Numerics;

namespace Ridar;

/// <summary>White pieces over a picture, which give it free one by one or together.</summary>
public sealed class EpisodeCompleteEffectController : Component
{
    [Field] float _pieceFadeTime = 0.3f, _pieceDelay = 0.1f;
    [Field] Curve? _fadeCurve;
    [Field] Color _color = Color.White;

    readonly List<Image> _pieces = [];

    /// <summary>How the picture is cut.</summary>
    public PuzzleOutlines? effectMaterial { get; set; }

    /// <summary>Covers all of it.</summary>
    public void resetAnimation()
    {
        Object.DestroyChildren();
        _pieces.Clear();
        // Without outlines the comparison with null is false, so no piece is made.
        for (int i = 0; i < effectMaterial?.Pieces.Count; i++)
        {
            Rect place = effectMaterial.Places[i];
            // Anchors at the corners of its place and no extra size let the piece scale with its
            // parent.
            SceneObject piece = new($"piece{i}", Object) { AnchorMin = place.Min, AnchorMax = place.Max, SizeDelta = Vector2.Zero };
            _pieces.Add(piece.Add<Image>(image => (image.Picture, image.Blend) = (effectMaterial.Pieces[i], _color)));
        }
    }

    public Sequence triggerEffect(int sizeX, int sizeY)
    {
        Sequence sequence = new Sequence().Owner(this);
        // The smaller number keeps the index in range: 4 by 5 asks for 20, but with 16 pieces only
        // 16 fade.
        for (int i = 0; i < Math.Min(sizeX * sizeY, _pieces.Count); i++)
            sequence.Insert(_pieceDelay, _fadeCurve != null ? _pieces[i].FadeTo(0, _pieceFadeTime).Ease(_fadeCurve) : _pieces[i].FadeTo(0, _pieceFadeTime));
        return sequence;
    }
}
