/*
 * Builds the animation for a level gained, using the level bar, the star and a banner, and leaves
 * it to the caller to place the returned sequence among its own.
 */
namespace Ridar;

/// <summary>The player's level, which experience flies to.</summary>
public sealed partial class ModalPostGame
{
    const float Swell = 1.25f, SwellTime = 0.15f, LightTime = 0.5f, BannerTime = 0.25f, BannerRest = 0.9f;

    [Field] SharedPlayerLevel _playerLevel;
    [Field] Image _levelIcon;

    /// <summary>Says that there is a new one.</summary>
    [Field] Group _levelUpBanner;
    [Field] Group _levelUpBurst;
    [Field] Particles _levelUpStars;

    public SharedPlayerLevel playerLevel => _playerLevel;
    public Image levelIcon => _levelIcon;

    /// <summary>The bar is full, and the next level stands on the star.</summary>
    public Sequence RaiseLevel(int level)
    {
        SceneObject star = _levelIcon.Object, banner = _levelUpBanner.Object;
        return new Sequence().Append(_playerLevel.setProgressCustom(level, 1)).Join(_playerLevel.flashBarWhite()).Append(() =>
        {
            _levelUpStars.Restart();
            banner.GetBelow<Text>()!.Value = new StringLocalized("Level {0}!", level).value;
            // The banner runs in a sequence of its own, owned by the window, so the returned one
            // doesn't wait for it. It takes 0.25 + 0.9 + 0.25 = 1.4, while the star is done 0.15 +
            // 0.5 + 0.15 = 0.8 after the same moment.
            _ = new Sequence().Owner(this).Append(banner.ScaleTo(0, BannerTime).From().Ease(Ease.OutBack)).Join(_levelUpBanner.FadeTo(1, BannerTime))
                .AppendInterval(BannerRest).Append(_levelUpBanner.FadeTo(0, BannerTime));
        })
            .Append(star.ScaleTo(Swell, SwellTime)).Join(_levelUpBurst.FadeTo(1, SwellTime))
            .Append(_levelIcon.DOFlashWhite(LightTime)).Join(_levelUpBurst.FadeTo(0, LightTime))
            .Append(star.ScaleTo(1, SwellTime));
    }
}
