/*
 * Checks against a simulated server how the player's rows change: local copies that run ahead,
 * currencies that refill, things made of other things, and workers who take time. A test builds
 * its own Play, often with rows laid over the design through Design.With, and moves time with
 * Host.Run or Host.Step. Amount reads what the game holds, and Set changes the same rows through
 * the server. Commands go through play.Ask, whose callback must call done, and their reply codes
 * are compared at the end, 1 for accepted and 0 for refused.
 */
namespace GameTests;

/// <summary>What players own, and what becomes of it without a screen.</summary>
public class OwnedTests
{
    const int Coins = 1, Power = 4;

    static int Amount(string set, int key) => Game.Me!.getRowSet(set).getOrCreate(key).getInt("amount");

    /// <summary>
    /// Sets the amount outright and adds nothing to it. The change goes through the server, so
    /// local copies meet it as news from outside.
    /// </summary>
    static void Set(string set, int key, int amount) =>
        VexmorAuthorityServer.Singleton.update(new() { ["object"] = "user", ["object_id"] = Game.Me!.id, ["row_set"] = set, ["key"] = Values.Text(key) },
            new() { ["type"] = key, ["amount"] = amount });

    [Fact]
    public void A_copy_runs_ahead_of_the_server_until_it_is_reset()
    {
        using var play = new Play();
        SceneObject copies = Template.Create("inventory/LocalInventories", Scene.Root);
        (LocalCurrencyManager currencies, LocalInventoryManager things) = (LocalCurrencyManager.Instance!, LocalInventoryManager.Instance!);
        currencies.makeLocalCurrencyRow(Coins);
        // Made twice on purpose: the 30 added next must still count once.
        currencies.makeLocalCurrencyRow(Coins);
        currencies.addCurrency(Coins, 30);
        // The cell is written as a gain of 2, and subtracting it takes 2 from the local copy,
        // hence the delta of -2.
        things.subtractVxmFromLocal(VexmorML.Make($"[{Design.Cell("power_ups", Power, "+=", 2)}]"));
        Assert.Equal((30, -2), (currencies.getLocalCurrencyDelta(Coins, false), things.getLocalDelta("power_ups", false, Power)));

        Set("currencies", Coins, 1030);
        Set("power_ups", Power, 3);
        // With false the delta is local minus server, 1030 - 1030 = 0; with true it is the last
        // step of the server, 1030 - 1000 = 30.
        Assert.Equal((0, 30), (currencies.getLocalCurrencyDelta(Coins, false), currencies.getLocalCurrencyDelta(Coins, true)));
        // The player began with 6: the local copy stands at 4, so 4 - 3 = 1, while the server went
        // from 6 to 3, which is -3.
        Assert.Equal((1, -3), (things.getLocalDelta("power_ups", false, Power), things.getLocalDelta("power_ups", true, Power)));
        currencies.removeListener(Coins);
        Set("currencies", Coins, 1100);
        // Both readings outlive the listener: 1030 - 1100 = -70 locally, and a server step of 70.
        Assert.Equal((-70, 70), (currencies.getLocalCurrencyDelta(Coins, false), currencies.getLocalCurrencyDelta(Coins, true)));

        copies.Destroy(); // the next screen has its own
        play.Host.Step();
        Template.Create("inventory/LocalInventories", Scene.Root);
        // The old reference belongs to the destroyed copies, so Instance is read again. The new
        // copy starts level with the server, and the earlier difference of 1 is gone.
        things = LocalInventoryManager.Instance!;
        Assert.Equal(0, things.getLocalDelta("power_ups", false, Power));
        Set("power_ups", Power, 5);
        Set("power_ups", Power, 9);
        // The last step alone counts, 9 - 5 = 4, and not the 6 that have come since the value was
        // 3.
        Assert.Equal(4, things.getLocalDelta("power_ups", true, Power));
    }

    [Fact]
    public void Currencies_refill_step_by_step()
    {
        // The first line of a table names its columns and their types, the next ones are rows.
        // Hearts come one per 600 seconds up to 5, and the player starts with 2.
        using var play = new Play(Design.With(
            ("currencies", """
                {"name": "text", "sync_frequency": "int?", "sync_max": "int?"}
                {"id": 8, "name": "Hearts", "sync_frequency": 600, "sync_max": 5}
                """),
            ("new_player", """{"id": 90, "row_set": "currencies", "key": "8", "data": {"amount": 2}}""")));
        CurrencySync sync = Scene.Add("Sync").Add<CurrencySync>();
        play.Host.Run(1);
        // One sync is posted right at the start, and it brings nothing yet.
        Assert.Equal((2, 1), (Amount("currencies", 8), play.Posts.Count(static post => post == "CurrencySync")));
        Assert.InRange(sync.timeToNext(8), 598, 600);
        // With the first second this makes 1501 seconds, so refills fall due at 600 and 1200: 2 +
        // 2 hearts, and 1 + 2 posts.
        for (int minute = 0; minute < 25; minute++)
            play.Host.Run(60, step: 1);
        Assert.Equal((4, 3), (Amount("currencies", 8), play.Posts.Count(static post => post == "CurrencySync")));
        for (int minute = 0; minute < 60; minute++)
            play.Host.Run(60, step: 1);
        // The fifth heart fills the row, and the rest of the hour adds none. A full currency has 0
        // seconds to wait, and without a key the answer is -1, as nothing is refilling.
        Assert.Equal((5, -1, 0), (Amount("currencies", 8), sync.timeToNext(), sync.timeToNext(8)));
    }

    sealed class Kitchen : CraftingBase<Dish>
    {
        public override IReadOnlyList<Dish> RootNodes => [GetCraftingNodeById(1)!];

        /// <summary>
        /// The first request for an id makes its Dish and later ones get the same object, so
        /// RootNodes may build a new list at each read and still hand out the same root.
        /// </summary>
        public override Dish GetCraftingNodeById(int id) => _Cache.TryGetValue(id, out Dish? known) ? known : _Cache[id] = new(id, this);
    }

    sealed class Dish(int id, Kitchen kitchen) : CraftingNodeBase<Dish>(id, kitchen)
    {
        public override void addChildNodes(int nodeId)
        {
            foreach (TypeRow child in GetChildTypeRowsOfNode(nodeId))
                _childNodes.Add(new(child.id, kitchen));
        }
    }

    [Fact]
    public void Things_are_crafted_out_of_each_other()
    {
        // In this string double braces are filled in and single ones belong to the JSON. An empty
        // requires leaves req_ml as an empty list, a recipe without conditions.
        string Recipe(int id, int parent, int sequence, string requires) => $$"""
            {"id": {{id}}, "parent_node": {{parent}}, "node_sequence": {{sequence}}, "req_ml": [{{requires}}],
            "cost": [{{Design.Cell("currencies", Coins, ">=", 100)}}], "max_crafts": 1, "payout_ml": []}
            """;
        // Recipe 1 needs two crafted children. Recipes 2 and 3 are those children, with sequences
        // 2 and 1, so 3 comes before 2.
        using var play = new Play(Design.With(("crafting_recipes", string.Join('\n',
            Recipe(1, 0, 1, Design.Cell("crafting_recipes", 1, ">=", 2, "children_crafted")), Recipe(2, 1, 2, ""), Recipe(3, 1, 1, "")))));
        Dish soup = Scene.Add("Kitchen").Add<Kitchen>().RootNodes[0];
        Assert.Equal([3, 2], soup.childNodes.Select(static child => child.nodeId));
        Assert.Equal((2, null, 1), (soup.childNodes[0].getNextSibling()?.nodeId, soup.childNodes[0].getPreviousSibling()?.nodeId, soup.childNodes[1].getRootParent()!.nodeId));
        Assert.Equal((false, true), (soup.canCraft(), soup.hasCraftableChild()));
        List<int> codes = [];
        // The second try at the same child is refused because max_crafts is 1. The root goes last,
        // since it needs both children. Three crafts at 100 coins leave 700 of 1000.
        foreach (Dish dish in new[] { soup.childNodes[0], soup.childNodes[0], soup.childNodes[1], soup })
            play.Ask(done => dish.craftItem(reply =>
            {
                codes.Add(reply.code);
                done();
            }));
        Assert.Equal([1, 0, 1, 1], codes);
        int leaves = 0, crafted = 0;
        soup.countCompletedLeaves(ref leaves, ref crafted);
        Assert.Equal((2, 2, true, 700), (leaves, crafted, soup.isTreeFullyCrafted(), Amount("currencies", Coins)));
    }

    [Fact]
    public void Workers_are_busy_until_they_are_done()
    {
        using var play = new Play(Design.With(("new_player", """{"id": 90, "row_set": "workers", "key": "1", "data": {"type": 2, "work_start": 0, "duration": 120}}""")));
        List<int> codes = [];
        // Waits for the reply before returning, so the codes stand in the order of the calls.
        void Ask(Func<Action<ServerRequest>, ServerBase.ServerCommand> command) => play.Ask(done => _ = command(reply =>
        {
            codes.Add(reply.code);
            done();
        }));
        VexmorRow work = Game.Me!.getRowSet("power_ups").getOrCreate(4);
        Assert.True(WorkersSync.HasAvailableWorkerOfType(2));
        // The first target takes the free worker of type 2; the other two requests find none and
        // get 0.
        foreach (string target in new[] { "power_ups|4", "power_ups|3", "round|now" })
            Ask(reply => new ServerBase.WorkersBegin(ServerBase.WorkersBegin.Reference.Any, 2, target, reply));
        play.Host.Step(30);
        Assert.Equal((false, true, 90), (WorkersSync.HasAvailableWorkerOfType(2), WorkersSync.IsBeingWorkedOn(work), WorkersSync.TimeLeft(work)));
        // Progress is the share that is left, not the share that is done: 90 of 120 seconds are
        // 0.75.
        Assert.Equal(0.75, WorkersSync.TimeLeftProgress(work), 0.02);
        Ask(reply => new ServerBase.WorkersComplete(1, reply));
        // The try after 30 seconds came too early and got 0. Now 121 seconds have passed, more
        // than the 120 that the work takes.
        play.Host.Step(91);
        Ask(reply => new ServerBase.WorkersComplete(1, reply));
        Assert.Equal([1, 0, 0, 0, 1], codes);
        Assert.Equal((true, false, 0), (WorkersSync.HasAvailableWorkerOfType(2), WorkersSync.IsBeingWorkedOn(work), WorkersSync.TimeLeft(work)));
    }
}
