namespace GameServer;

/// <summary>The bingo passes of a player, from their beginning to their end. Points count for the one that <see cref="PassTrack.Running"/> names.</summary>
/// <param name="rules">As they are at another time than the present.</param>
sealed class BingoPasses(Call call, RuleWorld? rules = null)
{
    public const int Feature = Unlocks.BingoPass, First = 47, ThreeInARow = 45, Points = Currencies.BingoPassPoints;

    /// <summary>Passes that are paid for and still to come.</summary>
    const string Ahead = "paid_ahead";

    /// <summary>What the shop sells of them: the pass, all three in a row, and the first one.</summary>
    const int Pass = 5, Bundle = 77, FirstPass = 122;

    RuleWorld Rules => rules ?? call.Rules;
    int Now => Rules.Now;

    Row Of(int premium) => call.Me["payouts_milestones"][premium];

    public void Begin(int premium, int start, int end, int schedulerId = 0)
    {
        EndAllThatAreOver();
        Row pass = Of(premium);
        (pass["end_time"], pass["scheduler_id"], pass["runs"]) = (end, schedulerId, 1);
        if (premium == ThreeInARow)
        {
            pass["current_pass"] = 1;
            int length = (end - start) / RunningSeason.Passes;
            for (int number = 1; number <= RunningSeason.Passes; number++)
            {
                pass[$"pass_{number}_start_time"] = start + (number - 1) * length;
                pass[$"pass_{number}_end_time"] = number == RunningSeason.Passes ? end : start + number * length;
            }
            pass["current_pass"] = Math.Max(1, PassTrack.NextInARow(Rules));
        }
        Offer();
    }

    /// <summary>The player has paid for the one that runs, or for all three in a row. What they have already, or what ended meanwhile, comes later.</summary>
    public void Own(bool isBundle)
    {
        Update();
        int passes = isBundle ? RunningSeason.Passes : 1;
        if (isBundle && PassTrack.Running(Rules).Premium == ThreeInARow && Of(ThreeInARow).Int("has_bundle_pass") == 0)
        {
            Of(ThreeInARow)["has_bundle_pass"] = 1; // which brings those that follow in the row
            passes = Of(ThreeInARow).Int("current_pass");
        }
        call.Me.Personal.Add(Ahead, passes);
        Offer();
    }

    /// <summary>Ends what is over, and goes on to what follows it.</summary>
    public void Update()
    {
        EndAllThatAreOver();
        if (PassTrack.NextInARow(Rules) is > 0 and var next)
            GoOn(next);
    }

    /// <summary>The next of three in a row. Who has bought all three has it already.</summary>
    public void GoOn(int number)
    {
        Row pass = Of(ThreeInARow);
        Settle(ThreeInARow, hadPoints: PassTrack.Running(Rules).Premium == ThreeInARow);
        (pass["current_pass"], pass["premium_active"]) = (number, pass.Int("has_bundle_pass"));
        Offer();
    }

    /// <summary>The one that ended first was the player's first, if that was among them.</summary>
    public void EndAllThatAreOver()
    {
        foreach ((int premium, _) in PassTrack.Pairs.Where(pair => Of(pair.Premium).Int("runs") == 1 && Of(pair.Premium).Int("end_time") <= Now)
                     .OrderBy(pair => Of(pair.Premium).Int("end_time")).ToList())
        {
            Row pass = Of(premium);
            Settle(premium, hadPoints: premium == First || Of(First).Int("end_time") <= pass.Int("end_time")); // until then they counted for the first one
            (pass["runs"], pass["premium_active"], pass["has_bundle_pass"]) = (0, 0, 0);
        }
        Offer();
    }

    void Settle(int premium, bool hadPoints)
    {
        if (Of(premium).Int("premium_active") == 1)
            new MissionBook(call).EndPass();
        List<object?> paid = League.EndPass(call);
        if (hadPoints)
            paid.AddRange(new PassTracks(call, premium, PassTrack.Pairs.First(pair => pair.Premium == premium).Basic, Points).End());
        if (paid.Count > 0)
            Of(premium)["left_over"] = (Of(premium)["left_over"] as List<object?> ?? []).Concat(paid).ToList(); // which the lobby shows
    }

    /// <summary>
    /// The pass that runs now is the player's when one is paid for, unless the next in a row is due, which has it then. If not, the shop sells it
    /// until its end; all three in a row only while the first of them runs.
    /// </summary>
    void Offer()
    {
        int running = PassTrack.Running(call.Rules).Premium;
        if (running > 0 && Of(running).Int("premium_active") == 0 && call.Me.Personal.Int(Ahead) > 0 && PassTrack.NextInARow(call.Rules) == 0)
        {
            call.Me.Personal.Add(Ahead, -1);
            Of(running)["premium_active"] = 1;
        }
        int end = running > 0 && Of(running).Int("premium_active") == 0 ? Of(running).Int("end_time") : 0;
        RowSet offers = call.Me["shop_items"];
        offers[FirstPass]["offer_end"] = running == First ? end : 0;
        offers[Pass]["offer_end"] = running == First ? 0 : end;
        offers[Bundle]["offer_end"] = running == ThreeInARow ? Math.Min(end, Of(running).Int("pass_1_end_time")) : 0;
    }
}
