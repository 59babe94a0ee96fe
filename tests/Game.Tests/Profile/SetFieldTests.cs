/*
 * Puts a refused and then an accepted text into the same field window, for each edit type and with
 * various limits. The refused one must bring a message and stay in the field, and the accepted one
 * must reach the callback and close the window.
 */
namespace GameTests;

public class SetFieldTests
{
    [Fact]
    public void What_will_not_do_is_said_and_stays_to_be_mended()
    {
        using var play = new Play();
        play.MakeLayers();
        string? saved = null;
        (ModalSetField.EditType Type, int Most, int Least, string Refused, string Taken)[] cases =
        [
            (ModalSetField.EditType.SingleLine, 8, 3, "ab", "Foxes 👍"),
            (ModalSetField.EditType.SingleLine, 0, 3, "ab", "a name as long as one likes"),
            (ModalSetField.EditType.SingleLine, -1, -1, "A r s c h l o c h", ""),
            (ModalSetField.EditType.MultiLine, 30, -1, "sh1t", "One line\nand another"),
            (ModalSetField.EditType.Integer, 50, 0, "51", "7"),
            (ModalSetField.EditType.Integer, -1, 5, "many", "5"),
        ];
        // The limits bound the length of a text but the value of an integer: "ab" is too short for
        // 3, and 51 is above 50. A most of 0 lets 27 characters through, and 5 is taken where the
        // least is 5.
        foreach ((ModalSetField.EditType type, int most, int least, string refused, string taken) in cases)
        {
            saved = null;
            ModalSetField.Make("", new("Team name"), text => saved = text, type, most, least);
            play.Host.Run(1);
            SceneObject window = MonoModal.OpenModals[^1].Object;
            TextField field = window.Find($"panel/paper/State{type}")!.Get<TextField>()!;
            Save(refused);
            Assert.Null(saved);
            Assert.IsType<ModalMessage>(MonoModal.OpenModals[^1]);
            MonoModal.OpenModals[^1].close();
            play.Host.Run(1);
            Assert.Equal(refused, field.Value);
            Save(taken);
            Assert.Equal(taken, saved);
            Assert.Empty(MonoModal.OpenModals);

            // Uses the window found at the start and not the topmost one, so both calls go to the
            // same field.
            void Save(string text)
            {
                field.Value = text;
                play.Host.Tap(window.Find("panel/paper/save")!);
                play.Host.Run(1);
            }
        }
    }
}
