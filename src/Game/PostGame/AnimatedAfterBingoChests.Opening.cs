/*
 * Plays the opening of the active chest for whatever comes out of it. Pop and AddPieces hand
 * Opening a sequence that makes the thing appear; Opening starts the chest animation that Tag
 * picks and inserts that sequence after a delay that suits the chest. Open and BringIn must have
 * set _activeChest and _chest before.
 */
namespace Ridar;

public sealed partial class AnimatedAfterBingoChests
{
    const string OpenTag = "open", OpenBump = "open_bump", OpenJackpot = "open_jackpot", OpenJackpotB = "open_jackpotB",
        OpenBumpJackpot = "open_bump_jackpot", OpenBumpJackpotB = "open_bump_jackpotB",
        OpenSuperJackpot = "open_jackpot_super";

    /// <summary>The chest opens, or opens wider, and the thing pops out of it at the right moment.</summary>
    /// <param name="isForced">Celebrates whatever it is.</param>
    Sequence Opening(VexmorMLLeaf? token, bool isForced, Sequence pop)
    {
        // _firstBurst stays true over later chests, so later is false for one opening. It is read
        // before the flag is set, because the callback that calls Tag runs after this method has
        // gone on.
        bool super = _activeChest!.IsSuperJackpot, later = _firstBurst;
        _firstBurst = true;
        Sequence sequence = new Sequence().Owner(this);
        if (super)
            sequence.AppendSound(_openSuperJackpotSfx).Append(static () => RidarVoice.Say("jackpot"));
        else if (!later)
            sequence.Append(() => SoundPlayer.PlaySoundFromKey(Values.Text(Helpers.GetPrefabData(_activeChest.prefabKey)?.GetValueOrDefault("sound"))));
        sequence.Insert(0, () => _chest!.skeleton.Play(Tag(token, isForced, later)))
            .Insert(super ? _superJackpotChestPopInsertPoint : later ? _followUpPopInsertPoint : _newPopInsertPoint, pop);
        return sequence;
    }

    string Tag(VexmorMLLeaf? token, bool isForced, bool later)
    {
        if (_activeChest!.IsSuperJackpot)
            return OpenSuperJackpot;
        TypeRow? drawn = Drawn(token);
        // A drawn row with both flags fails the last test here and gets the plain jackpot
        // animation below, unless the thing is forced or its data has the is_jackpot key.
        if (isForced || token?.data.ContainsKey("is_jackpot") == true || Has(drawn, "is_super_jackpot") && !Has(drawn, "is_jackpot"))
            return later ? OpenBumpJackpotB : OpenJackpotB;
        if (Has(drawn, "is_jackpot"))
            return later ? OpenBumpJackpot : OpenJackpot;
        return later ? OpenBump : OpenTag;
    }

    void Celebrate(VexmorMLLeaf? token)
    {
        // AddPieces passes null, so puzzle pieces get confetti without a drawn row.
        if (token == null || Has(Drawn(token), "is_jackpot"))
            _specialRewardConfettiEffect.Restart();
    }

    /// <summary>What the server drew for it, if that was a single thing.</summary>
    static TypeRow? Drawn(VexmorMLLeaf? token) =>
        token?.data.GetValueOrDefault("payouts_random_id") is { } id && token.data.GetValueOrDefault("payout_row_ids") is List<object?> { Count: 1 } rows &&
        TypeSelect.Select("payouts_random", id) is { } random ? TypeSelect.Select(random.getString("type_table"), rows[0]) : null;

    /// <summary>
    /// The row can come from different tables, so the column is checked before it is read.
    /// </summary>
    static bool Has(TypeRow? row, string flag) => row != null && row.hasColumn(flag) && row.getInt(flag) == 1;
}
