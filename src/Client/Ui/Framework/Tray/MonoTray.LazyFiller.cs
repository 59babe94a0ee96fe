using System.Collections;

namespace Ridar;

public partial class MonoTray
{
    /// <summary>Fills a tray as players scroll: <c>new MonoTray.LazyFiller(tray).fillWith(rows).fill()</c>.</summary>
    public sealed class LazyFiller : BlockFiller
    {
        /// <summary>The part of a frame that making items may take, in seconds, where they are made between frames.</summary>
        const double Slice = 1 / 64.0;

        readonly Queue<TieInDataSource> _dataSources = [];
        readonly MonoTray _tray;
        readonly int _blockSize;
        readonly bool _loadObjectsInCoroutine;
        readonly Action? _onFilled;
        Template? _prefab;
        bool _told;

        /// <summary>How often it was cleared: what was begun before has nothing to add any more.</summary>
        int _life;

        /// <param name="firstBlockSize">0 for one like the others.</param>
        /// <param name="loadObjectsInCoroutine">Spreads the making of a later block over as many frames as it takes.</param>
        /// <param name="onFilled">Comes when the last item is there.</param>
        public LazyFiller(MonoTray tray, int blockSize = 30, int firstBlockSize = 0, bool loadObjectsInCoroutine = false, Action? onFilled = null)
            : base(tray, blockSize, firstBlockSize == 0 ? blockSize : firstBlockSize) =>
            (_tray, _blockSize, _loadObjectsInCoroutine, _onFilled) = (tray, blockSize, loadObjectsInCoroutine, onFilled);

        /// <summary>An item was added.</summary>
        public event Action<SceneObject>? OnVuzavoviRendered;

        protected override int Left => _dataSources.Count;

        public LazyFiller usingVuzavovi(Template prefab)
        {
            _prefab = prefab;
            return this;
        }

        public LazyFiller fillWith(IEnumerable<TypeRow> rows) => fillWith(rows.Select(static row => new TieInDataSource(row)));

        public LazyFiller fillWith(IEnumerable<VexmorRow> rows) => fillWith(rows.Select(static row => new TieInDataSource(row)));

        public LazyFiller fillWith(List<object?> maps) => fillWith(maps.Select(static map => new TieInDataSource(map as Map)));

        public LazyFiller fillWith(IEnumerable<TieInDataSource> dataSources)
        {
            foreach (TieInDataSource source in dataSources)
                _dataSources.Enqueue(source);
            return this;
        }

        public LazyFiller addDataSource(TieInDataSource dataSource) => fillWith([dataSource]);

        /// <summary>Begins in the next frame.</summary>
        public void fill()
        {
            Begin();
            _told = false;
            _tray._filler = this;
            _tray._onClear -= Forget;
            _tray._onClear += Forget;
            _tray.filling = true;
            int life = _life;
            Game.WaitOneFrame(() =>
            {
                if (life == _life)
                    addFirstBlock();
            });
        }

        public override void addFirstBlock()
        {
            if (IsOver)
                return;
            base.addFirstBlock();
            _tray.filling = false;
        }

        public override void addBlock()
        {
            if (_loading)
                return;
            if (_loadObjectsInCoroutine)
            {
                _loading = true;
                CoroutineManager.Make().Run(doAddBlock());
                return;
            }
            base.addBlock();
        }

        /// <summary>Empties the tray, and forgets what it was still to show.</summary>
        public LazyFiller clear()
        {
            _tray.clear();
            Forget();
            return this;
        }

        protected override void AddNext()
        {
            TieInDataSource source = _dataSources.Dequeue();
            Added(_prefab == null ? _tray.addDefaultVuzavovi(source) : Helpers.CreateSceneObject(_prefab) is { } made ? _tray.addVuzavovi(made, datasource: source) : null);
        }

        protected override void Place(SceneObject holder) => _tray.addVuzavovi(holder);

        void Forget()
        {
            _life++;
            _loading = false;
            _dataSources.Clear();
            End();
            _tray._filling = false;
        }

        void Added(SceneObject? item)
        {
            if (item != null)
                OnVuzavoviRendered?.Invoke(item);
        }

        protected override void OnFilled()
        {
            if (_told)
                return;
            _told = true;
            _onFilled?.Invoke();
        }

        /// <summary>Makes the items outside of the list, which then takes them in together.</summary>
        IEnumerator doAddBlock()
        {
            List<(SceneObject Item, TieInDataSource Source)> made = [];
            int life = _life;
            long start = Clock.Provider.GetTimestamp();
            while (life == _life && made.Count < _blockSize && _dataSources.TryDequeue(out TieInDataSource? source))
            {
                if (made.Count > 0 && Clock.Provider.GetElapsedTime(start).TotalSeconds > Slice)
                {
                    yield return null;
                    start = Clock.Provider.GetTimestamp();
                }
                if ((_prefab == null ? _tray.getPrefab(null) : Helpers.CreateSceneObject(_prefab)) is { } item)
                    made.Add((item, source));
            }
            foreach ((SceneObject item, TieInDataSource source) in made)
                if (life != _life || IsOver)
                    item.Destroy();
                else
                    Added(_tray.addVuzavovi(item, datasource: source));
            if (life != _life)
                yield break;
            _loading = false;
            if (!IsOver)
                Mark();
        }
    }
}
