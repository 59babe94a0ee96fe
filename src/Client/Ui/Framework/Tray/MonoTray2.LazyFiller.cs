/*
 * Queues the entries and lets the BlockFiller base draw them out block by block, each becoming an
 * item through the tray's addVuzavovi.
 */
namespace Ridar;

public sealed partial class MonoTray2
{
    /// <summary>Fills the list as players scroll.</summary>
    public sealed class LazyFiller<C, T> : BlockFiller where C : MonoVuzavovi
    {
        /// <summary>
        /// Copied from the data when the filler is made, so later changes to that collection don't
        /// reach the list.
        /// </summary>
        readonly Queue<T> _data;
        readonly Action<C, T>? _initialization;
        readonly Func<T, C?>? _overrideGameObject;
        readonly MonoTray2 _tray;

        public LazyFiller(MonoTray2 tray, IEnumerable<T> data, Action<C, T>? initialization, Func<T, C?>? overrideGameObject, int blockSize, int firstBlockSize)
            : base(tray, blockSize, firstBlockSize)
        {
            (_tray, _data, _initialization, _overrideGameObject) = (tray, new(data), initialization, overrideGameObject);
            // Runs a frame later, when fillWithLazy has already stored this filler and hooked up
            // its clear.
            Game.WaitOneFrame(addFirstBlock);
        }

        protected override int Left => _data.Count;

        public void clear()
        {
            _data.Clear();
            End();
        }

        protected override void AddNext() => _tray.addVuzavovi(_data.Dequeue(), _initialization, _overrideGameObject);

        protected override void Place(SceneObject holder) => holder.SetParent(_tray.Object);
    }
}
