namespace Ridar;

/// <summary>Shows after a round what it brought. The coins fly to where the room counts them.</summary>
public sealed class ModalPostGame : MonoModal
{
    const float FirstRow = 0.3f, NextRow = 0.4f, CountTime = 0.5f;

    [Field] Text _title;
    [Field] PolishingTextTween _bingos, _coins, _xp;
    [Field] SceneObject _coinPicture;
    [Field] RigPlayer _mascot;
    [Field] Template _confetti;
    [Field] MusicPlayListDefinition _postGameMusic;

    BingoGameInfo _bingoGameInfo = null!;
    Action _done = null!;

    public static Task Make(BingoGameInfo info, Action done) => Make<ModalPostGame>(modal => (modal._bingoGameInfo, modal._done) = (info, done), "modal_post_game");

    public override void make()
    {
        base.make();
        Context.Get<ContextMusic>()?.pushContextOverride(_postGameMusic);
        int bingos = _bingoGameInfo.bingosClaimed.Count;
        VexmorMLNode payout = _bingoGameInfo.totalPostGamePayout();
        _title.Value = new StringLocalized(bingos switch { 0 => "So close!", 1 => "Well played!", < 4 => "Great round!", _ => "Fantastic!" }).value;
        if (bingos > 0)
            Cheer();
        Count(_bingos, bingos, FirstRow);
        Count(_xp, _bingoGameInfo.xpPaid, FirstRow + NextRow);
        Count(_coins, (int)Math.Round(payout.target()), FirstRow + 2 * NextRow).OnComplete(() => Helpers.AnimatePayout(payout, _coinPicture));
    }

    void Cheer()
    {
        _mascot.PlayAndReturn("cheer");
        SoundPlayer.PlaySound("kit/win");
        _confetti.Create(Object);
    }

    Sequence Count(PolishingTextTween counter, int amount, float delay)
    {
        counter.setValue(0);
        return new Sequence().Owner(this).AppendInterval(delay)
            .Append(counter.setValue(amount, CountTime))
            .AppendSound("kit/count")
            .Append(counter.Object.PunchScale(new(0.2f), 0.3f, 3));
    }

    public void tapContinue()
    {
        close();
        _done();
    }

    protected override void processInput() => tapContinue();
}
