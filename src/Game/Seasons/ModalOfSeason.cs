/*
 * Takes music and opening sound from the season's row before the base class makes the window; a
 * subclass can override Theme to use another row.
 */
namespace Ridar;

/// <summary>A window that sounds like its season.</summary>
public abstract class ModalOfSeason : MonoModalAnimated
{
    protected virtual TypeRow Theme => Seasons.SeasonsTheme!;

    public override void make()
    {
        _music = Helpers.Create<MusicPlayListDefinition>(Theme.getString("season_music"));
        _introSFX = Helpers.Create<Sound>(Theme.getString("modal_open_sfx"));
        base.make();
    }
}
