namespace Ridar;

public static class TutorialHelpers
{
    extension(Helpers)
    {
        /// <summary>
        /// The row of a tutorial. Several may share a key: then it is the first whose requirement is met, or else the first of all.
        /// Without a key it is found by its asset.
        /// </summary>
        public static TypeRow? TutorialRow(string keyName, string assetName = "")
        {
            if (TypeSelect.Select("tutorials") is not { } tutorials)
                return null;
            if (keyName.Length == 0)
                return assetName.Length == 0 ? null : tutorials.firstWith("asset_name", assetName);
            return tutorials.where("key_name", "=", keyName).where("active", "=", 1).sort("id", false).Find(static row => row.getVXM("req_ml").canAfford())
                ?? tutorials.firstWith("key_name", keyName);
        }

        /// <summary>Whether the player should see that tutorial: it is in use, new to them, not begun too often, and its time has come.</summary>
        public static bool TutorialAvailable(TypeRow? tutorial) => tutorial?.getInt("active") == 1 &&
            Game.Me!.getRowSet("tutorials").getOrCreate(tutorial.getString("key_name")) is var mine && mine.getInt("seen") == 0 &&
            tutorial.getInt("max_starts") is var most && (most == -1 || mine.getInt("starts") < most) && tutorial.getVXM("req_ml").canAfford();

        public static bool TutorialAvailable(string keyName, string assetName = "") => TutorialAvailable(TutorialRow(keyName, assetName));

        public static bool TutorialAvailable(int id) => TutorialAvailable(TypeSelect.Select("tutorials", id));

        /// <summary>Whether any of these is one, by its asset.</summary>
        public static bool TutorialsAvailable(IEnumerable<string> assetNames) => assetNames.Any(static name => TutorialAvailable("", name));

        /// <summary>
        /// Makes a tutorial, in the variant of the player's test if there is one. Null when there is no such template.
        /// </summary>
        /// <param name="variant">-1 leaves it to the test.</param>
        /// <param name="autoCreatePath">Whether only its name is given, and not where it is.</param>
        public static Tutorial? TutorialCreate(string tutorialName, int variant = -1, bool autoCreatePath = true)
        {
            if (variant == -1 && TypeSelect.Select("bucket_test_buckets", Game.Me!.personal.getInt("bucket_id")) is { } bucket && bucket.hasColumn("tutorial_variants"))
                variant = bucket.getJsonDictionary("tutorial_variants")?.GetValueForKey(tutorialName, -1) ?? -1;
            string path = autoCreatePath && !tutorialName.Contains('[') ? $"tutorials/{tutorialName}" : tutorialName;
            return Helpers.CreateSceneObject(variant == -1 ? path : $"{path}_v{variant}")?.Get<Tutorial>();
        }

        /// <summary>Plays the tutorial of that key, or runs the first action when it isn't due. The other one gets whether it was played.</summary>
        public static void TriggerTutorialWithKey(string tutorialKey, Action? onNoTutorialAvailable = null, Action<bool>? afterTutorialCallback = null) =>
            Trigger(TutorialRow(tutorialKey), onNoTutorialAvailable, afterTutorialCallback);

        /// <summary>Plays the first of these, named by their assets, that is due.</summary>
        public static void TriggerTutorials(IEnumerable<string> assetNames, Action? onNoTutorialAvailable = null, Action<bool>? afterTutorialCallback = null) =>
            Trigger(assetNames.Select(static name => TutorialRow("", name)).FirstOrDefault(TutorialAvailable), onNoTutorialAvailable, afterTutorialCallback);

        static void Trigger(TypeRow? row, Action? onNoTutorialAvailable, Action<bool>? afterTutorialCallback)
        {
            if (TutorialAvailable(row) && TutorialCreate(row!.getString("asset_name")) is { } tutorial)
                tutorial.play(afterTutorialCallback, logStart: true);
            else
                onNoTutorialAvailable?.Invoke();
        }
    }
}
