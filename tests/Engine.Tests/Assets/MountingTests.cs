/*
 * Checks that a mounted folder overrides a template of the same name and adds new ones, and that
 * unmounting takes both back. The same name is asked for before, during and after the mount, so a
 * template remembered from an earlier state would show.
 */
namespace EngineTests;

public class MountingTests
{
    [Fact]
    public void A_mounted_folder_is_found_first_and_goes_again_with_all_that_came_from_it()
    {
        using var files = new TemplateFiles();
        files.Write("plate", "<template><object name='own'/></template>");
        string Made() => Template.Create("plate").Name;
        Assert.Equal("own", Made());

        string other = Directory.CreateTempSubdirectory("mounted").FullName;
        Directory.CreateDirectory(Path.Combine(other, "templates", "party"));
        File.WriteAllText(Path.Combine(other, "templates", "plate.xml"), "<template><object name='mounted'/></template>");
        File.WriteAllText(Path.Combine(other, "templates", "party", "hat.xml"), "<template><object name='hat'/></template>");

        Task preload = Assets.Mount(other, preload: true);
        files.Host.Until(() => preload.IsCompleted);
        // Gone before either template is asked for, so both must come from what the preload has
        // already read.
        Directory.Delete(other, recursive: true);
        Assert.Equal("mounted", Made());
        Assert.Equal("hat", Template.Create("party/hat").Name);
        Assert.True(Assets.Has<Template>("party/hat"));

        Assets.Unmount(other);
        Assert.Equal("own", Made());
        Assert.False(Assets.Has<Template>("party/hat"));
    }
}
