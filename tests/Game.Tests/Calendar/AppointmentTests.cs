/*
 * Checks that AppointmentSync reports each job that ends while it watches, again after a restart,
 * and no deleted job.
 */
namespace GameTests;

public class AppointmentTests
{
    [Fact]
    public void Each_job_is_told_of_once_when_its_time_is_over_and_again_when_it_got_more()
    {
        using Play play = new();
        TypeSelect.Select("settings")!.where("name", "=", "appointment_sync_freq").first!.columns["value"] = 1;
        VexmorRowSet jobs = Game.Me!.getRowSet("appointments");
        // Its ten seconds were over before the sync existed, so it is not reported.
        Begin(1, -20);
        List<string> ready = [];
        AppointmentSync sync = new SceneObject("sync", Scene.Root).Add<AppointmentSync>();
        sync.onAppointmentReady += job => ready.Add(job.storedKey!);
        VexmorRow second = Begin(2, 0);
        VexmorRow third = Begin(3, 0);
        play.Host.Run(8);
        Assert.Empty(ready);
        jobs.delete(third);
        play.Host.Run(5);
        Assert.Equal(["2"], ready);
        // Restarted after about 13 seconds, the job ends at 23: silent at 18, told again by 25.
        second["start_time"] = ServerTime.Now;
        play.Host.Run(5);
        Assert.Equal(["2"], ready);
        play.Host.Run(7);
        Assert.Equal(["2", "2"], ready);
        sync.Object.Destroy();
        // Ends one second from now, when the sync is already destroyed.
        Begin(4, -9);
        play.Host.Run(3);
        Assert.Equal(["2", "2"], ready);

        VexmorRow Begin(int id, int start) => jobs.create(new() { ["start_time"] = ServerTime.Now + start, ["duration"] = 10 }, id);
    }
}
