/*
 * Handles dictionaries through a generic class made for the types of key and item, each with a
 * FieldType of its own. Both ways of writing a map end in pairs of Values, from which Entries
 * fills a new Dictionary for every instance. Fields declared as one of the interfaces get a
 * Dictionary too.
 */
namespace Engine;

/// <summary>A map: "coin=10, gem=2", or an element with a key="…" for each entry.</summary>
abstract class MapType : FieldType
{
    public static FieldType? For(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var g && (g == typeof(Dictionary<,>) || g == typeof(IReadOnlyDictionary<,>) || g == typeof(IDictionary<,>))
            ? (FieldType)Activator.CreateInstance(typeof(Of<,>).MakeGenericType(type.GetGenericArguments()))! : null;

    sealed class Of<TKey, TValue> : MapType where TKey : notnull
    {
        readonly FieldType _key = FieldType.Of(typeof(TKey)), _item = FieldType.Of(typeof(TValue));

        public override Value Read(Planner planner, Given text)
        {
            List<(Value, Value)> entries = [];
            // Commas split first, so an item that has a comma itself needs the element form:
            // "a=1,2" becomes "a=1" and "2", and the second part is refused.
            foreach (string part in text.Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                int sign = part.IndexOf('=');
                // This refuses a part without a sign (-1) and one with an empty key (0). Only the
                // first sign splits: "a=b=c" gives the key "a" and the item "b=c".
                if (sign < 1)
                    throw planner.Wrong(text, $"'{part}' should look like 'key=value'");
                entries.Add((_key.Read(planner, text with { Text = part[..sign].TrimEnd() }), _item.Read(planner, text with { Text = part[(sign + 1)..].TrimStart() })));
            }
            return new Entries([.. entries]);
        }

        public override Value Read(Planner planner, ValueNode element)
        {
            if (element.Content != null)
                return Read(planner, element.Content);
            List<(Value, Value)> entries = [];
            foreach (ValueNode child in element.Children)
            {
                // The key is taken out of the attributes before the item is read, or the item's
                // type would meet it as a value of its own.
                if (!child.Attributes.Remove("key", out Given? name))
                    throw planner.Wrong(child.Name, "an entry of a map needs a key=\"…\"");
                entries.Add((_key.Read(planner, name), _item.Read(planner, child)));
            }
            return new Entries([.. entries]);
        }

        public override object? Copy(object? value)
        {
            if (value is not IEnumerable<KeyValuePair<TKey, TValue>> from)
                return null;
            var to = new Dictionary<TKey, TValue>();
            // Keys are copied like items, so an object used as a key is replaced by its twin if it
            // has one.
            foreach ((TKey k, TValue v) in from)
                to[(TKey)_key.Copy(k)!] = (TValue)_item.Copy(v)!;
            return to;
        }

        sealed class Entries((Value Key, Value Item)[] entries) : Value
        {
            public override object Make(in Instance instance)
            {
                var made = new Dictionary<TKey, TValue>(entries.Length);
                // Setting by index lets the last of two equal keys win: "coin=1, coin=2" gives 2.
                foreach ((Value key, Value item) in entries)
                    made[(TKey)key.Make(instance)!] = (TValue)item.Make(instance)!;
                return made;
            }
        }
    }
}
