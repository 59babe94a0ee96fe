/*
 * Opens the window for editing a field once for each edit type and names the state after the type,
 * so a new type is taken in without a change here.
 */
namespace GameTests;

static class SetFieldStops
{
    [Stop("modal_set_field")]
    static IEnumerable<string> Fields(Play play)
    {
        foreach (ModalSetField.EditType type in Enum.GetValues<ModalSetField.EditType>())
        {
            ModalSetField.Make(type == ModalSetField.EditType.Integer ? "12" : "The quick foxes", new("Your name"), static _ => { }, type, 100);
            play.Host.Run(2);
            yield return $"{type}";
            MonoModal.CloseModalsOfType<ModalSetField>();
            play.Host.Run(1);
        }
    }
}
