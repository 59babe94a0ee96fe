namespace Ridar;

/// <summary>Explains something. The server remembers who has seen it.</summary>
public sealed class ModalLesson : MonoModalAnimated
{
    public override void make()
    {
        base.make();
        if (type?.getString("key") is { } key && Game.Me!.getRowSet("educations").getOrCreate(key).getInt("seen") == 0)
            _ = new Server.EducationSeen(key);
    }
}
