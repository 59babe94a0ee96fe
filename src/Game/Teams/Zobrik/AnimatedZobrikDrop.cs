using System.Numerics;

namespace Ridar;

/// <summary>A chip whose prize the server has drawn. It falls from peg to peg, and nobody sees that its way is known.</summary>
public sealed class AnimatedZobrikDrop
{
    const float ToTop = 0.5f, Shrinks = 0.78f;

    /// <summary>Of the table "haptics".</summary>
    const int HitHaptic = 3;

    readonly ZobrikBoard _board;
    readonly int[] _targetPegNodeIndices;
    SceneObject? _chip;

    /// <param name="payoutId">Of the table "teams_zobrik_payouts".</param>
    public AnimatedZobrikDrop(int payoutId, ZobrikBoard board)
    {
        _board = board;
        this.payoutId = payoutId;
        TypeTable table = TypeSelect.Select("teams_zobrik_payouts")!;
        TypeRow payout = TypeSelect.Select("teams_zobrik_payouts", payoutId)!;
        gotJackpot = payout.getInt("jackpot") == 1;
        _targetPegNodeIndices = gotJackpot ? [payout.getInt("index")] : [.. table.where("group", "=", payout.getInt("group")).Select(static row => row.getInt("index"))];
    }

    public event Action<AnimatedZobrikDrop>? onDropComplete;

    public int payoutId { get; }
    public bool gotJackpot { get; }

    /// <summary>The prize that it fell to, from the left.</summary>
    public int prize { get; private set; }

    /// <summary>Lets a copy of the chip fall from there.</summary>
    public void startChipAnimation(int column, SceneObject chip)
    {
        List<VuzavoviZobrikPeg> way = _board.FindWay(column, _targetPegNodeIndices) ?? _board.FindWay(_board.columns / 2, _targetPegNodeIndices)!;
        prize = Array.IndexOf(_board.finalPegNodes, way[^1]);
        _chip = chip.Copy(chip.Parent);
        _chip.SetParent(_board.Object, keepPlace: true);
        _chip.Active = true;
        _chip.Find("times")?.Destroy(); // one of several is one
        float angle = 0, at = ToTop;
        Vector2 from = On(way[0]);
        Sequence fall = new Sequence().Owner(_chip).Append(_chip.OffsetTo(from, ToTop).Ease(Ease.InQuad)).Join(_chip.ScaleTo(Shrinks, ToTop));
        for (int i = 1; i < way.Count; i++)
        {
            VuzavoviZobrikPeg hit = way[i - 1];
            bool isLast = i == way.Count - 1, isRight = way[i] == hit.rightChildPeg;
            Vector2 to = isLast ? way[i].Object.Offset : On(way[i]) + new Vector2(Rng.Float(-7, 7), 0);
            float time = Rng.Float(0.29f, 0.39f), up = time * 0.3f, height = Rng.Float(8, 20);
            angle += (isRight ? -1 : 1) * Rng.Float(40, 79);
            fall.Insert(at, () =>
                {
                    hit.Hit();
                    Haptics.Vibrate(HitHaptic);
                })
                .Insert(at, _chip.OffsetXTo(to.X, time))
                .Insert(at, _chip.OffsetYTo(from.Y + height, up).Ease(Ease.OutQuad))
                .Insert(at + up, _chip.OffsetYTo(to.Y, time - up).Ease(Ease.InQuad))
                .Insert(at, _chip.TurnTo(angle, time));
            at += time;
            from = to;
        }
        fall.OnComplete(() => onDropComplete?.Invoke(this));
    }

    /// <summary>Chips lie on a peg, not in it.</summary>
    static Vector2 On(VuzavoviZobrikPeg peg) => peg.Object.Offset + new Vector2(0, 20);

    public void dispose() => _chip?.Destroy();
}
