/*
 * Teaches the piggy bank in the lobby by opening its window.
 */
namespace Ridar;

sealed class PiggyBankLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.PiggyBank.Key;

    public override Task Play() => ModalPiggyBank.Make();
}
