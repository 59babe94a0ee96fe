namespace Ridar;

/// <summary>The flag at the finish, which says in which place the player's racer has come there. The winner's has the cup on it.</summary>
public sealed class SharedSkelpinPlacement : Component
{
    const float Before = 0.4f, Waves = 2.2f;

    [Field] SceneObject _flag;
    [Field] Image _cup;
    [Field] Text _placement;
    [Field] Sound _finishSfx;

    public async Task playRewardSequence(TypeRow cup, int rank)
    {
        _placement.Value = Helpers.Ordinal(rank);
        _cup.Object.Active = rank == 1;
        Helpers.SetContent(_cup, cup.getRaw("sprite"));
        await Await.Callback(done => new Sequence().Owner(Object).AppendInterval(Before)
            .AppendSound(_finishSfx).Append(() => _flag.Active = true).AppendInterval(Waves).Append(done));
        if (Exists(_flag))
            _flag.Active = false;
    }
}
