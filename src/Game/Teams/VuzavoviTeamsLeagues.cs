/*
 * Shows a league's name and icon, and marks it in two spots if the caller says it is the player's
 * own.
 */
namespace Ridar;

/// <summary>One of the leagues that teams play in.</summary>
public sealed class VuzavoviTeamsLeagues : MonoVuzavovi
{
    [Field] SceneObject _backgroundMe, _tierMe;
    [Field] Image _tierLogo;
    [Field] Text _textTierName;

    public void setTypeRow(TypeRow league, bool isMine)
    {
        _backgroundMe.Active = _tierMe.Active = isMine;
        _textTierName.Value = new StringLocalized(league.getString("name")).value;
        Helpers.SetContent(_tierLogo, ModalTeamsLeaderboards.IconOf(league));
    }
}
