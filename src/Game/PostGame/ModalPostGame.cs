namespace Ridar;

/// <summary>Shows after a round what it brought.</summary>
public sealed class ModalPostGame : MonoModal
{
    const float CountTime = 0.9f;

    [Field] Text _title, _bingos, _tokens, _xp;
    [Field] RigPlayer _mascot;
    [Field] Template _confetti;

    BingoGameInfo _bingoGameInfo = null!;
    Action _done = null!;

    public static void Make(BingoGameInfo info, Action done) => Make<ModalPostGame>(modal => (modal._bingoGameInfo, modal._done) = (info, done), "modal_post_game");

    public override void make()
    {
        base.make();
        int bingos = _bingoGameInfo.bingosClaimed.Count;
        _title.Value = new StringLocalized(bingos switch { 0 => "So close!", 1 => "Well played!", < 4 => "Great round!", _ => "Fantastic!" }).value;
        if (bingos > 0)
        {
            _mascot.PlayAndReturn("cheer");
            SoundPlayer.PlaySound("kit/win");
            _confetti.Create(Object);
        }
        Count(_bingos, bingos, 0.3f);
        Count(_tokens, (int)Math.Round(_bingoGameInfo.totalPostGamePayout().target()), 0.7f);
        Count(_xp, _bingoGameInfo.xpPaid, 1.1f);
    }

    void Count(Text text, int amount, float delay)
    {
        int shown = 0;
        text.Value = "0";
        Tween.To(() => shown, value => text.Value = $"{shown = value:N0}", amount, CountTime).Delay(delay).Owner(this).OnComplete(() =>
        {
            text.Object.PunchScale(new(0.2f), 0.3f, 3);
            SoundPlayer.PlaySound("kit/coin");
        });
    }

    public void tapContinue()
    {
        close();
        _done();
    }

    protected override void processInput() => tapContinue();
}
