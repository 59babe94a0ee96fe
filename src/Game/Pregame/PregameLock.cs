namespace Ridar;

/// <summary>When something opens that the player can't have yet.</summary>
static class PregameLock
{
    public static StringLocalized NotYet => new("Not open yet");

    /// <summary>For players who want to go there all the same.</summary>
    public static Task Tell(string what, StringLocalized why, Action<ModalMessage>? initialization = null) =>
        ModalMessage.Refuse(new("{0}\n{1}", new StringLocalized(what), why), initialization);

    /// <summary>Null for a feature that is open. The lobby opens one after another, so that one which the player may have can still wait.</summary>
    public static StringLocalized? Reason(int feature) =>
        Helpers.IsFeatureUnlockClaimed(feature) ? null :
        TypeSelect.Select("feature_unlocks", feature)!.getVXM("req_ml") is var requirement && !requirement.canAfford() ? Reason(requirement) :
        Helpers.OpensLater(feature) ?? new("Opens in the lobby");

    public static StringLocalized Reason(VexmorML requirement) =>
        Helpers.GetFeatureUnlockLevel(requirement) is > 0 and var level ? new("Needs level {0}", level) :
        requirement.tokens is [VexmorMLExpression { mls: [var first, ..] }] ? Reason(first) :
        requirement.tokens is not [VexmorMLLeafCell cell, ..] ? NotYet :
        cell.rowSet == "bingo_episodes" && TypeSelect.Select("bingo_episodes", cell.rowKey) is { } episode
            ? new("Opens when {0} is complete", new StringLocalized(episode.getString("display_name"))) :
        (cell.rowSet, cell.rowKey) == ("stats", "first_missions")
            ? Reason(Constants.ExchangeNodeIds.FeatureUnlocks.FTUEMissions) ?? new("Complete your first missions!") :
        new("Needs level {0}", Values.Text(cell.targetHuman()));
}
