/*
 * Shows a set's progress and raises it by one for each card that lands. `setNode` starts the count
 * without the cards still on their way, and each `hitBounce` adds one back. Its callback tells the
 * caller when the set has reacted, which takes longer for the card that completes the set.
 */
namespace Ridar;

/// <summary>How far a set is, while new cards fly into it.</summary>
public sealed class VuzavoviSeasonsCollectionToast : MonoVuzavovi
{
    const float BounceTime = 0.25f, ReadyTime = 0.8f;

    [Field] Text _title, _progressText;
    [Field] Image _image;
    [Field] SharedProgressBar _progressBar;
    [Field] SceneObject _contentTransform;

    /// <summary>When the last card is there.</summary>
    [Field] SceneObject _readyGlow, _readyText;
    [Field] Particles _readyEffect;

    Sequence _hitBounceSequence;
    int _total, _collected;
    bool _ready;

    public ExchangeNode set { get; private set; } = null!;

    /// <param name="coming">Cards that are still to fly here.</param>
    public void setNode(ExchangeNode node, int coming)
    {
        set = node;
        _title.Value = new StringLocalized(Seasons.NameOf(node.typeRow)).value;
        Helpers.SetContent(_image, Seasons.PictureOf(node.typeRow));
        (_collected, _total) = AlbumHelpers.Count(node);
        // The node's count has the coming cards in it already: 7 of 9 with 2 coming starts at 5/9
        // and ends at 7/9.
        _collected -= coming;
        _readyText.Active = false;
        _readyGlow.Scale = default;
        updateProgressDisplay();
    }

    void updateProgressDisplay()
    {
        _progressText.Value = $"{_collected}/{_total}";
        _ = _progressBar.DOFillAmount(_total == 0 ? 1 : (float)_collected / _total, BounceTime);
    }

    /// <summary>Counts one more card.</summary>
    /// <param name="onComplete">The set has reacted to it.</param>
    public void hitBounce(Action onComplete)
    {
        // Cards may land faster than a bounce lasts; the old one is finished first, so that two
        // don't move the content at once.
        _hitBounceSequence.Complete();
        _collected++;
        updateProgressDisplay();
        SoundPlayer.PlaySound("kit/count");
        _hitBounceSequence = new Sequence().Owner(this).Append(_contentTransform.MoveYTo(-15, BounceTime / 2)).Append(_contentTransform.MoveYTo(0, BounceTime).Ease(Ease.OutBack));
        // An ordinary card reports back after 0.5 s, when the bounce of 0.375 s is over. `_ready`
        // keeps the finale from playing twice.
        if (_collected < _total || _ready)
        {
            Helpers.DelayedCallback(this, onComplete, BounceTime * 2);
            return;
        }
        _ready = true;
        _readyEffect.Restart();
        _readyText.Active = true;
        _readyText.Scale = default;
        _ = new Sequence().Owner(this).AppendSound("kit/full").Append(_readyGlow.ScaleTo(1, 0.5f).Ease(Ease.OutBack)).Join(_readyText.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .AppendInterval(ReadyTime).Append(onComplete);
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
