/*
 * Picks the template for a row's item: MonoTray.getPrefab takes the first filter whose conditions
 * the row meets, and the tray's default template where none matches or the match names no
 * template.
 */
namespace Ridar;

public partial class MonoTray
{
    /// <summary>Which template the items of some rows are made from.</summary>
    public sealed class Filter
    {
        [Field] Template? _prefabOverride;
        [Field] List<Condition> _conditions = [];

        public Template? prefabOverride => _prefabOverride;

        /// <summary>
        /// TrueForAll holds for an empty list, so a filter without conditions accepts every row and
        /// filters after it are not reached.
        /// </summary>
        public bool checkFilter(TypeRow row) => _conditions.TrueForAll(condition => condition.IsMet(row));

        public sealed class Condition
        {
            [Field] string _column = "", _oper = "=", _value = "";

            /// <summary>A row without the column never meets it.</summary>
            internal bool IsMet(TypeRow row) => row.hasColumn(_column) && _oper switch
            {
                "=" => row.getString(_column) == _value,
                "!=" => row.getString(_column) != _value,
                ">" or ">=" or "<" or "<=" => Comparison.Test((double)row.getInt(_column), _oper, Values.Int(_value)),
                _ => false,
            };
        }
    }
}
