/*
 * Lets the game's makers add or refresh localized texts and register prefabs from inside the
 * client. The commands derive from EditorCommand, whose constructor builds the form and sends it
 * through syncEditorRequest instead of the usual player request.
 */
namespace Ridar;

public partial class ServerBase
{
    /// <summary>A command of the people who make the game, signed with their own key.</summary>
    public abstract class EditorCommand : ServerCommand
    {
        /// <summary>
        /// The fields arrive as a span, which a lambda can't capture, so the form has to be built
        /// here, before the constructor returns.
        /// </summary>
        protected EditorCommand(string method, Reply? callback, params ReadOnlySpan<(string Name, object? Value)> fields) =>
            syncEditorRequest(method, callback, Form(null, fields));
    }

    public sealed class EditorLocalizeDialog(string key, string text, Reply? callback = null)
        : EditorCommand("EditorLocalizeDialog", callback, ("localized_key", key), ("localized_text", text));

    /// <summary>
    /// The lists run in parallel: the text for keys[0] is texts[0]. Their lengths aren't compared
    /// here, so the caller must keep them equal.
    /// </summary>
    public sealed class EditorLocalizationsAdd(List<string> keys, List<string> texts, Reply? callback = null)
        : EditorCommand("EditorLocalizationsAdd", callback, ("keys", keys), ("texts", texts))
    {
        /// <summary>
        /// Wraps the pair in lists of one, so the server gets the same form for one text as for
        /// many.
        /// </summary>
        public EditorLocalizationsAdd(string key, string text, Reply? callback = null) : this([key], [text], callback) { }
    }

    public sealed class EditorLocalizationsRefresh(List<string> keys, Reply? callback = null)
        : EditorCommand("EditorLocalizationsRefresh", callback, ("keys", keys))
    {
        public EditorLocalizationsRefresh(string key, Reply? callback = null) : this([key], callback) { }
    }

    public sealed class EditorPrefabsAdd(string key, string path, Reply? callback = null)
        : EditorCommand("EditorPrefabsAdd", callback, ("key", key), ("path", path));
}
