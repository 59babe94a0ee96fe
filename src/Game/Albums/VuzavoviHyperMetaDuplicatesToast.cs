/*
 * Shows the balance of duplicate stars as progress to the next star pack. `initialize` remembers
 * the balance in `_stars` and has to run before the new stars are booked, or there is nothing to
 * count up. `animateOnScreen` then slides the toast in, and `animateProgressUpdate` reads the
 * balance anew, counts from the old to the new through `Show`, and slides out.
 */
namespace Ridar;

/// <summary>Counts the stars that cards bring which the player has already, on the way to another pack.</summary>
public sealed class VuzavoviHyperMetaDuplicatesToast : MonoVuzavovi
{
    const float SlideTime = 0.4f, FillTime = 0.5f, AfterAnimationDelay = 0.6f;

    [Field] SharedProgressBar _progressBar;
    [Field] Image _cardImage;
    [Field] SceneObject _contentTransform, _onScreenAnchor, _offScreenAnchor;
    [Field] SceneObject _packsReadyNotif;
    [Field] Text _packsReadyNotifText;
    [Field] Particles _packReadyEffect;
    [Field] Group _canvasGroup;

    int _stars;

    /// <summary>While it counts up.</summary>
    float _shown;

    public SceneObject tweenTarget => _cardImage.Object;

    static int Stars => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.DuplicatePackCurrency).getInt("amount");

    /// <summary>Begins at what the player has now.</summary>
    public void initialize()
    {
        Helpers.SetContent(_cardImage, StarPack.Picture);
        _stars = Stars;
        (_contentTransform.Offset, _canvasGroup.Alpha) = (_offScreenAnchor.Offset, 0);
        Show(_stars);
    }

    void Show(double stars)
    {
        // With a price of 50, 120.5 stars fill the bar to 0.41, read 20/50 and announce 2 packs.
        // The bar keeps the fraction to move smoothly. The price can't be zero, as the
        // whole-number division would throw.
        int price = StarPack.Price, shown = (int)stars;
        _progressBar.fillAmount = (float)(stars % price / price);
        _progressBar.setText($"{shown % price}/{price}");
        _packsReadyNotif.Active = shown >= price;
        _packsReadyNotifText.Value = Values.Text(shown / price);
    }

    public Tween animateOnScreen()
    {
        _canvasGroup.Alpha = 1;
        return _contentTransform.OffsetTo(_onScreenAnchor.Offset, SlideTime).Ease(Ease.OutCubic);
    }

    /// <summary>Counts up to what the player has now, and leaves.</summary>
    public Sequence animateProgressUpdate()
    {
        int before = _stars, price = StarPack.Price;
        _stars = Stars;
        Sequence sequence = new Sequence().Owner(this).AppendSound("kit/fill").Append(Tween.To(this, static toast => toast._shown, static (toast, stars) =>
        {
            toast._shown = stars;
            toast.Show(stars);
        }, _stars, FillTime));
        // The count sets out from `_shown`, which `initialize` doesn't set.
        _shown = before;
        // Compares whole packs, so only a crossed price is celebrated: at 50, going from 90 to 110
        // is (1 to 2), from 110 to 140 isn't.
        if (_stars / price > before / price)
            sequence.Append(() =>
            {
                _packReadyEffect.Restart();
                _packsReadyNotif.PunchScale(new(0.3f), 0.5f);
                _cardImage.DOFlashWhite(0.5f);
            }).AppendSound("kit/full").AppendInterval(0.4f);
        return sequence.AppendInterval(AfterAnimationDelay).Append(_contentTransform.OffsetTo(_offScreenAnchor.Offset, SlideTime).Ease(Ease.InCubic))
            .Append(_canvasGroup.FadeTo(0, 0.05f));
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
