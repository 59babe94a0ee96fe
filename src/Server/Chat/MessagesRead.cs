namespace GameServer;

/// <summary>The player has seen the messages of a folder and a sender; -1 stands for all.</summary>
sealed class MessagesRead : Command
{
    protected override void Run()
    {
        int folder = Int("folderId");
        string sender = Text("senderId");
        foreach (Row row in Me["messages"])
            if (row.Int("read_time") == 0 && (folder == -1 || row.Int("folder") == folder) && (sender == "-1" || row.Text("sender") == sender))
                row["read_time"] = Now;
    }
}
