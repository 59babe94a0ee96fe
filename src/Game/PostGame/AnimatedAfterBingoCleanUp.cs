namespace Ridar;

/// <summary>The last step, also for players who skip others: what the round has brought goes to what the player has.</summary>
public sealed class AnimatedAfterBingoCleanUp : AnimatedAfterBingo
{
    const float CountTime = 0.5f, Rest = 0.7f, TitleTime = 0.35f;
    const int MostIcons = 8;

    /// <summary>How it went, in a word, in place of the board's headline.</summary>
    [Field] SceneObject _title;
    [Field] Text _headline;
    [Field] Text _titleText;
    [Field] Template _confetti;
    [Field] Image _tokens;
    [Field] SceneObject _tokenTweenTarget;
    [Field] Sound? _burstSfx, _tweenSfx;

    public override bool CanSkip => false;

    protected override void OnCreate() => _title.Scale = default;

    protected override async Task Show()
    {
        _modalPostGame.Settle();
        ShowTitle();
        if (_modalPostGame.totalTokensEarned > 0)
        {
            await Await.Callback(landed => animateCurrencies(_tokens, _tokens, _tokenTweenTarget, (int)MathF.Min(_modalPostGame.totalTokensEarned, MostIcons),
                _burstSfx, _tweenSfx, OnFirstAction: landed));
            _modalPostGame.FillPurse(CountTime);
        }
        await Seen(new Sequence().Owner(this).AppendInterval(Rest));
    }

    void ShowTitle()
    {
        int bingos = _bingoGameInfo.bingosClaimed.Count;
        _titleText.Value = new StringLocalized(bingos switch { 0 => "So close!", 1 => "Well played!", < 4 => "Great round!", _ => "Fantastic!" }).value;
        _headline.FadeTo(0, TitleTime / 2);
        _title.ScaleTo(1, TitleTime).Ease(Ease.OutBack);
        if (bingos == 0)
            return;
        SoundPlayer.PlaySound("kit/win");
        _confetti.Create(Object);
    }
}
