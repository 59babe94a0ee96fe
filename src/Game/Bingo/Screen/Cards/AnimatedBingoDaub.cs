namespace Ridar;

/// <summary>
/// The mark on a daubed cell. It is a figure only while it moves, and a picture from then on: a round has a hundred of them.
/// </summary>
public sealed class AnimatedBingoDaub : Component
{
    /// <summary>Cells that are daubed from the start: the free one in the middle, where a path begins, and others.</summary>
    public enum Given { Middle, Start, Other }

    const string DiamondDaub = "daub_full";
    const float Faint = 0.5f;

    static readonly string[] _cheeses = ["chedder_cheese", "blue_cheese", "gouda_cheese", "brie_cheese"];

    [Field] Image _still;
    [Field] Template _daubAnimations, _diamondDaubAnimations, _daubGlint, _skelpinSkeleton, _skelpinAmount;

    /// <summary>The mark of a cell that is part of a bingo, of the card's middle, and of others that are daubed from the start.</summary>
    [Field] Picture _won, _middle, _start, _given, _diamond;
    [Field] Sound? _cheeseBallDaubSFX;

    AnimationSequenceSkeleton? _figure;
    float _timeScale = 1;

    public void setTimeScale(float speed) => _timeScale = speed;

    /// <summary>What lies on a cell that is daubed from the start.</summary>
    public void ShowGiven(Given kind)
    {
        _still.Object.Active = true;
        _still.Picture = kind switch { Given.Middle => _middle, Given.Start => _start, _ => _given };
    }

    /// <summary>For a moment, where no daub belongs.</summary>
    public void ShowFaint(bool on)
    {
        _still.Object.Active = on;
        _still.Color = _still.Color.WithAlpha(on ? Faint : 1);
        Object.Scale = new(1);
    }

    public Sequence animateDaub(string animation) => Stamp(_daubAnimations, animation);

    public Sequence animateDiamondDaub()
    {
        _still.Picture = _diamond;
        return Stamp(_diamondDaubAnimations, DiamondDaub);
    }

    Sequence Stamp(Template template, string animation)
    {
        (_still.Object.Active, _still.Color) = (false, Color.White);
        if (Exists(_figure))
            _figure.Object.Destroy();
        _figure = template.Create(Object).Get<AnimationSequenceSkeleton>()!;
        _figure.setTimeScale(_timeScale);
        AnimationSequenceSkeleton figure = _figure;
        return new Sequence().Owner(this).Append(figure.play(animation)).Append(() =>
        {
            _still.Object.Active = true;
            figure.Object.Destroy();
        });
    }

    /// <summary>It turns golden.</summary>
    public void Win()
    {
        _still.Picture = _won;
        _still.DOFlashWhite(0.4f);
    }

    public Sequence animateGlint() => PlayOnce(_daubGlint, "glint");

    /// <summary>A ball that counts more in the race brings cheese.</summary>
    public Sequence animateSkelpinDaub(string animation, int raceMultiplier)
    {
        Sequence daub = animateDaub(animation);
        if (Skelpin.Cup is not { } cup)
            return daub;
        daub.Append(() => _skelpinAmount.Create(Object).Get<Text>()!.Value = $"+{Helpers.Number(cup.getVXM("payout_bonus_cheese").target() * raceMultiplier)}")
            .AppendInterval(0.5f).AppendSound(_cheeseBallDaubSFX);
        return cup.id >= 1 && cup.id <= _cheeses.Length ? daub.Join(PlayOnce(_skelpinSkeleton, _cheeses[cup.id - 1])) : daub;
    }

    Sequence PlayOnce(Template template, string animation)
    {
        AnimationSequenceSkeleton figure = template.Create(Object).Get<AnimationSequenceSkeleton>()!;
        return new Sequence().Owner(this).Append(figure.play(animation)).Append(figure.Object.Destroy);
    }
}
