/*
 * Fills the pool with the room and its card templates, one step at a time with a pause between.
 * Start does this by itself only if _createOnStart is set, and waits for the type data if need be;
 * others can call createBingoPrefabs directly.
 */
namespace Ridar;

/// <summary>Makes a room and its cards for later, so that the way to the first round is short. One thing at a time, that nobody notices.</summary>
public sealed class BingoPrefabCreator : Component
{
    const float Pause = 0.1f;
    const int Cards = 4;

    [Field] float _delay;
    [Field] bool _createOnStart;

    bool _listening;

    protected override void Start()
    {
        if (!_createOnStart)
            return;
        if (TypeDataLoader.LoadComplete)
            CreateLater();
        else
        {
            _listening = true;
            TypeDataLoader.OnTypeDataLoaded += CreateLater;
        }
    }

    void CreateLater()
    {
        // Unsubscribes first, so another load of the data doesn't start the work again.
        StopListening();
        Helpers.DelayedCallback(this, createBingoPrefabs, _delay);
    }

    public void createBingoPrefabs()
    {
        if (Helpers.GetPrefabRow(ModalBingo.Key) is not { } room || Helpers.GetPrefabData(ModalBingo.Key) is not { } data)
            return;
        Sequence sequence = new Sequence().Owner(this);
        Warm(room.getString("path"), 1);
        for (int i = 1; i <= Cards; i++)
        {
            Warm(Values.Text(data[ModalBingo.CardKey]), i);
            Warm(Values.Text(data[ModalBingo.CardNavKey]), i);
        }

        // The amount is a size to reach, not a number to add. With 2 copies pooled, the steps for
        // 1 and 2 do nothing, and those for 3 and 4 create one each.
        void Warm(string path, int amount) => sequence.Append(() =>
        {
            if (MonoPooler.PoolSize(path) < amount)
                MonoPooler.Create(path);
        }).AppendInterval(Pause);
    }

    void StopListening()
    {
        if (!_listening)
            return;
        _listening = false;
        TypeDataLoader.OnTypeDataLoaded -= CreateLater;
    }

    protected override void OnDestroy() => StopListening();
}
