namespace GameServer;

/// <summary>The player has opened a window that explains something.</summary>
sealed class EducationSeen : Command
{
    protected override void Run()
    {
        string window = Text("educationPrefabKey");
        if (!Design["prefabs"].Any(row => row.Text("key") == window))
            Refuse("there is no such window");
        Me["educations"][window]["seen"] = 1;
    }
}
