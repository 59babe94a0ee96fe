/*
 * Joins a tutorial's design row with the player's own row for it, and reports its start, steps and
 * end to the server. TutorialBegin stores the first callback through start,
 * TutorialBeginOrContinue may add more, and complete runs them together.
 */
namespace Ridar;

public static partial class ZEMBTutorials
{
    /// <summary>One tutorial: its row, and how far the player has come with it.</summary>
    public sealed class Tutorial(TypeRow typeRow)
    {
        /// <summary>Runs once, when it ends.</summary>
        public event Action? onComplete;

        public TypeRow typeRow { get; } = typeRow;
        public string key { get; } = typeRow.getString("key_name");
        /// <summary>
        /// Read at construction, so Game.Me must be set by then, and a cached tutorial keeps this
        /// row until the cache is cleared.
        /// </summary>
        public VexmorRow vexmorRow { get; } = Game.Me!.getRowSet("tutorials").getOrCreate(typeRow.getString("key_name"));
        public Map? data { get; } = typeRow.hasColumn("data") ? typeRow.getJsonDictionary("data") : null;

        /// <summary>The player should see it.</summary>
        public bool active => Helpers.TutorialAvailable(typeRow);

        /// <summary>
        /// Replaces instead of adding, so callbacks left over from a dropped run are not called by
        /// the next one.
        /// </summary>
        public void start(Action? callback) => onComplete = callback;

        public void logStart(Reply? handleAfterStart = null) => _ = new ServerBase.TutorialStart("", key, handleAfterStart);

        public void logSeen(Reply? handleAfterSeen = null)
        {
            Helpers.LogFacebookTutorialEvent(key);
            _ = new ServerBase.TutorialSeen2("", key, handleAfterSeen);
        }

        public void logStep(int step, Reply? handleAfterSeen = null, int variant = 0) => _ = new ServerBase.TutorialStep(key, step, variant, handleAfterSeen);

        public void complete()
        {
            // Emptied before the call, so a callback that starts this tutorial again doesn't lose
            // its new one.
            Action? waiting = onComplete;
            onComplete = null;
            waiting?.Invoke();
        }
    }
}
