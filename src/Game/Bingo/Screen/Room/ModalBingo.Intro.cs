/*
 * Plays the opening of a round: the room's name, the cards coming in one after another, then a
 * countdown that calls complete to start the play.
 */
using System.Collections;

namespace Ridar;

public sealed partial class ModalBingo
{
    const float CardInterval = 0.1f, CountInterval = 0.55f;

    static readonly string[] _countdown = ["3", "2", "1", "Go!"];

    [Field] Template _count;

    public void animatePregame(Action complete)
    {
        (Context.Get<Context>()?.contextData as ContextBingo.BingoContextData)?.endTransitionAudio(0.5f);
        ShowBanner(_bingoGameInfo.bingoRoomExchange.name);
        _cards.Active = true;
        Layout.Now();
        // Cards are staggered by number: cardNum 0 starts at once, cardNum 3 after 0.3.
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
            card.animateIn(CardInterval * card.bingoCard.cardNum);
        Run(CountDown(complete));
    }

    IEnumerator CountDown(Action complete)
    {
        foreach (string word in _countdown)
        {
            // The wait comes before each word, so "Go!" appears after 4 × 0.55 = 2.2 seconds and
            // complete follows without another wait.
            yield return Wait.Seconds(CountInterval);
            _count.Create(Object).Get<Text>()!.Value = new StringLocalized(word).value;
            SoundPlayer.PlaySound(word == _countdown[^1] ? "bingo/go" : "kit/tick");
        }
        RidarVoice.Say("go");
        _banner.Active = false;
        complete();
    }
}
