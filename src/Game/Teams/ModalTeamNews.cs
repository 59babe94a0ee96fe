/*
 * Shows the team's private description with its author and age, and offers editing to ranks that
 * may. Opening the window also reports the news as seen. An edit goes through save, which sends it
 * to the server and, unless refused, calls Show to draw from the team again.
 */
namespace Ridar;

/// <summary>What somebody who leads the team has written for its members.</summary>
public sealed class ModalTeamNews : MonoModalAnimated
{
    [Field] Text _teamNews, _teamNewsAuthorName, _teamNewsSetTime;
    [Field] SharedAvatar _teamNewsAuthorAvatar;
    [Field] SceneObject _byline;
    [Field] SceneObject? _editButton;

    /// <summary>
    /// Looked up at each use, so Show sees the team as it is now. The player must be in one.
    /// </summary>
    static Alliance Team => Game.Me!.alliance!;

    public static Task Make(Action<ModalTeamNews>? initialization = null, string prefabKey = "modal_team_news") => Make<ModalTeamNews>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _ = new ServerBase.AlliancesSeenNews();
        // A rank without a row gives null, which is not above 0, so the button is hidden.
        _editButton?.Active = TypeSelect.Select("alliance_ranks", Team.rank)?.getInt("edit_news") > 0;
        Show();
    }

    public void tapEdit() => ModalSetField.Make(Team.descriptionPrivate, new("modal_set_field_team_message"), save,
        ModalSetField.EditType.MultiLine, Helpers.settingInt("alliance_desc_private_max"), -1,
        static modal => modal.setLayer(CanvasManager.Layer.DoNotDestroy));

    async void save(string newDescriptionPrivate)
    {
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new ServerBase.AlliancesUpdateInfo(Team.name, Team.description, newDescriptionPrivate, Team.joinRules, "descriptionPrivate");
        // After a refusal the former text stays on display.
        if (!ModalMessage.TellsRefusal(reply) && !IsClosed)
            Show();
    }

    void Show()
    {
        _teamNews.Value = Team.descriptionPrivate;
        _byline.Active = Team.descriptionPrivateAuthor > 0;
        if (!_byline.Active)
            return; // nobody has written anything
        User author = VexmorAuthorityServer.Singleton.get<User>(Values.Text(Team.descriptionPrivateAuthor))!;
        _teamNewsAuthorAvatar.make(author.id);
        _teamNewsAuthorName.Value = new StringLocalized("modal_team_news_author", author.name).value;
        // At least 1, so that a timestamp equal to the server's clock or ahead of it, with a
        // difference of 0 or -3, still gives a positive age.
        _teamNewsSetTime.Value = new StringLocalized("{0} ago", Helpers.TimeLeft(Math.Max(1, ServerTime.Now - Team.descriptionPrivateTimestamp))).value;
    }
}
