/*
 * Teaches the bingo pass by opening its window, which plays the steps itself while the lesson is
 * active.
 */
namespace Ridar;

sealed class BingoPassLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.BingoPass.Key;

    public override Task Play() => ModalBingoPass.Make();
}
