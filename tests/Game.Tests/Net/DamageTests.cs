/*
 * Spoils replies, disk, signature or session on purpose and checks two things: which code the
 * caller gets, and how often the work was really done. The options' AlterReply and Refuses hooks
 * do the damage on the server's side, and LogSession is the probe, as it raises a counter by one
 * for each time it takes effect. Most damage is switched on after the Play is built, because its
 * start also needs replies. Several tests run with and without batches, since one spoiled reply
 * then concerns one command or all of them.
 */
using Microsoft.Data.Sqlite;

namespace GameTests;

/// <summary>Whatever is damaged or wrong on the way between game and server: somebody says so, and nothing is lost or done by halves.</summary>
public class DamageTests
{
    /// <summary>
    /// Shows how often LogSession took effect: 0 for a new player, 1 if it was done once, however
    /// often it was sent.
    /// </summary>
    static int Sessions => Game.Me!["stats"]!.getOrCreate("sessions").getInt("c");

    /// <summary>Steps until then; gives the errors that the game has logged meanwhile.</summary>
    static string Errors(Play play, Func<bool> until)
    {
        string errors = "";
        // Until throws when the game logs an error, so the loop collects the message and steps on.
        // If the condition already holds, nothing is stepped and the text is empty.
        while (!until())
            try { play.Host.Until(until); }
            catch (InvalidOperationException error) { errors += error.Message; }
        return errors;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_reply_that_cannot_be_read_is_asked_for_again(bool batch)
    {
        Queue<Func<string, string>> damages = [];
        // Each damage in the queue spoils one reply; when the queue is empty, replies pass
        // unchanged.
        using var play = new Play(options => options with { AlterReply = (_, reply) => damages.TryDequeue(out var damage) ? damage(reply) : reply });
        // Half a text, a list where an object belongs, and nothing at all. They are queued after
        // the start, so that the login is answered properly.
        damages.Enqueue(reply => reply[..(reply.Length / 2)]);
        damages.Enqueue(_ => "[1]");
        damages.Enqueue(_ => "");
        Config.BatchServerRequests = batch;
        List<int> codes = [];
        _ = new ServerBase.LogSession(0, request => codes.Add(request.code));
        _ = new ServerBase.Null(request => codes.Add(request.code));
        play.Host.Until(() => codes.Count == 2);
        Assert.Equal([1, 1], codes);
        // The command was sent more than once, because its reply was lost, but counted once.
        Assert.Equal(1, Sessions);
    }

    [Fact]
    public void A_full_disk_is_told_and_what_was_asked_is_done_when_there_is_room()
    {
        // Error 13 is SQLite's own code for a full disk. It is thrown for as long as this is true.
        bool isFull = true;
        using var play = new Play(options => options with
        {
            Refuses = command => command == "LogSession" && isFull ? throw new SqliteException("database or disk is full", 13) : false,
        });
        play.MakeLayers();
        ServerRequest.OnSocketError += static again => ModalConnectionError.Make(again);
        int before = Sessions;
        bool? done = null;
        _ = new ServerBase.LogSession(0, request => done = request.wasSuccessful);
        play.Host.Until(static () => Play.Retry != null);
        Assert.Contains("disk is full", Play.Retry!.GetAbove<ModalConnectionError>()!.Object.Find("panel/message")!.Get<Text>()!.Value);
        // Waiting alone changes nothing; the command is sent again by the tap on retry, when there
        // is room.
        play.Host.Run(1);
        isFull = false;
        play.Host.Tap(Play.Retry);
        play.Host.Until(() => done != null);
        Assert.True(done);
        Assert.Equal(before + 1, Sessions);
    }

    [Fact]
    public void An_endless_reply_is_not_read()
    {
        bool endless = false;
        // The assignment inside the condition switches the flag off and gives false, so its
        // negation is true: one reply grows by 65 MiB of spaces, and the next is normal.
        using var play = new Play(options => options with { AlterReply = (_, reply) => endless && !(endless = false) ? reply + new string(' ', 65 << 20) : reply });
        endless = true;
        play.Posts.Clear();
        play.Ask(done => _ = new ServerBase.Null(_ => done()));
        // Posted twice: the long reply was given up, and the command asked for again.
        Assert.Equal(["Null", "Null"], play.Posts);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void While_no_reply_can_be_read_the_player_is_asked(bool batch)
    {
        bool login = false;
        // Imitates a network that answers every request with its own login page.
        using var play = new Play(options => options with { AlterReply = (_, reply) => login ? "<html>Please log in to this network</html>" : reply });
        login = true;
        Config.BatchServerRequests = batch;
        List<int> codes = [];
        Action? retry = null;
        // Keeps the action that the game offers for trying again, instead of showing a window.
        ServerRequest.OnSocketError += again => retry = again;
        _ = new ServerBase.LogSession(0, request => codes.Add(request.code));
        _ = new ServerBase.Null(request => codes.Add(request.code));
        play.Host.Until(() => retry != null);
        // The callers hear nothing yet: their commands are still waiting and have not failed.
        Assert.Empty(codes);
        login = false;
        retry!();
        play.Host.Until(() => codes.Count == 2);
        Assert.Equal([1, 1], codes);
        Assert.Equal(1, Sessions);
    }

    /// <summary>
    /// Each case keeps the reply readable as JSON but puts something wrong into one part. The third
    /// text is the error expected in the log; it is empty for the time, which is passed over
    /// silently.
    /// </summary>
    [Theory]
    [InlineData("\"ins\":[", "\"ins\":[{\"0\":\"update\"}, 7, {\"0\":\"new in 2030\"},", "Instruction")]
    [InlineData("\"ins\":", "\"rowSets\":[[\"user\"],[\"user\",\"1\",\"cats\"]],\"ins\":", "Row set to resync")]
    [InlineData("\"time\":", "\"time\":\"soon\",\"other\":", "")]
    public void What_a_reply_lacks_costs_only_itself(string part, string damaged, string error)
    {
        using var play = new Play(options => options with { AlterReply = (command, reply) => command == "LogSession" ? reply.Replace(part, damaged) : reply });
        ServerRequest? ended = null;
        _ = new ServerBase.LogSession(0, request => ended = request);
        string errors = Errors(play, () => ended != null);
        // With an error named, it must be among those logged; without one, nothing may be logged.
        Assert.True(error.Length > 0 ? errors.Contains(error) : errors.Length == 0, errors);
        Assert.Equal((1, 1), (ended!.code, Sessions));
    }

    [Fact]
    public void A_batch_without_results_changes_the_rows_all_the_same()
    {
        // Renames the part with the single results, so each command gets code 0, while the changes
        // to the rows are still in the reply and are applied.
        using var play = new Play(options => options with { AlterReply = (_, reply) => reply.Replace("\"batches\"", "\"other\"") });
        Config.BatchServerRequests = true;
        List<int> codes = [];
        _ = new ServerBase.LogSession(0, request => codes.Add(request.code));
        _ = new ServerBase.Null(request => codes.Add(request.code));
        play.Host.Until(() => codes.Count == 2);
        Assert.Equal([0, 0], codes);
        Assert.Equal(1, Sessions);
    }

    [Theory]
    [InlineData(ReplyCode.WrongSignature)]
    [InlineData(ReplyCode.NoSession)]
    [InlineData(ReplyCode.UnknownCommand)]
    [InlineData(ReplyCode.TooLarge)]
    public void What_the_server_refuses_changes_nothing(int code)
    {
        // The limit of 10,000 bytes lies between the small note of the other cases and the 20,000
        // characters sent for TooLarge.
        using var play = new Play(options => options with { MostBytes = 10_000 });
        VexmorAuthority authority = VexmorAuthorityServer.Singleton;
        // Kept so that the session can be put back at the end, and to search the log for it.
        string key = authority.auth;
        if (code == ReplyCode.WrongSignature)
            Config.Signature = new("other", "texts");
        if (code == ReplyCode.NoSession)
            authority.auth = new('0', key.Length);
        ServerRequest? ended = null;
        // Uses the plain request, because it takes a command name that no class stands for.
        _ = new ServerRequest(code == ReplyCode.UnknownCommand ? "Teleport" : "LogSession", null, request => ended = request,
            new() { ["note"] = new('x', code == ReplyCode.TooLarge ? 20_000 : 1) });
        play.Host.Until(() => ended != null);
        Assert.Equal((code, 0), (ended!.code, Sessions));
        Assert.Contains(play.Lines, line => line.Contains($"code {code}"));
        // The refusal is logged with its code, but the session's key must not appear in the log.
        Assert.DoesNotContain(play.Lines, line => line.Contains(key));

        (Config.Signature, authority.auth) = (Signature.Default, key);
        // With signature and key restored the same session goes on, so the refusal has not ended
        // it.
        play.Ask(done => _ = new ServerBase.LogSession(0, _ => done()));
        Assert.Equal(1, Sessions);
    }
}
