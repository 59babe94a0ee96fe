/*
 * Handles arrays and the common list types through one generic class, made by reflection for the
 * type of the items. Each item is read, made and copied by the FieldType of that type, so lists
 * may hold lists, classes or references. Reading gives a Value per item, and Items turns these
 * into a new array or list for every instance.
 */
namespace Engine;

/// <summary>A list or array: texts with commas between them, or an element for each item.</summary>
abstract class ListType : FieldType
{
    public static FieldType? For(Type type)
    {
        // An array gives its element type and List<float> gives float; for other types null lets
        // FieldType.Of try the next kind.
        Type? item = type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.GetGenericTypeDefinition() is var g && (g == typeof(List<>) || g == typeof(IReadOnlyList<>) || g == typeof(IList<>))
                ? type.GetGenericArguments()[0] : null;
        return item == null ? null : (FieldType)Activator.CreateInstance(typeof(Of<>).MakeGenericType(item), [type.IsArray])!;
    }

    sealed class Of<T>(bool array) : ListType
    {
        readonly FieldType _item = FieldType.Of(typeof(T));

        public override Value Read(Planner planner, Given text)
        {
            List<Value> items = [];
            foreach (string part in text.Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                if (_item is ReferenceType references && (part == "*" || part.EndsWith("/*", StringComparison.Ordinal)))
                    items.AddRange(references.ReadAll(planner, text with { Text = part }));
                else
                    items.Add(_item.Read(planner, text with { Text = part }));
            return new Items([.. items], array);
        }

        public override Value Read(Planner planner, ValueNode element)
        {
            if (element.Content != null)
                return Read(planner, element.Content);
            return new Items([.. element.Children.Select(child => _item.Read(planner, child))], array);
        }

        public override object? Copy(object? value)
        {
            // Arrays and lists both pass this test; null does not, and stays null.
            if (value is not IReadOnlyList<T> from)
                return null;
            var to = new T[from.Count];
            // Shared items are taken over as they are, others are copied one by one, so a
            // reference inside the list can move to its twin.
            for (int i = 0; i < to.Length; i++)
                to[i] = _item.IsShared ? from[i] : (T)_item.Copy(from[i])!;
            return array ? to : new List<T>(to);
        }

        sealed class Items(Value[] items, bool array) : Value
        {
            public override object Make(in Instance instance)
            {
                var made = new T[items.Length];
                for (int i = 0; i < made.Length; i++)
                    made[i] = (T)items[i].Make(instance)!;
                return array ? made : new List<T>(made);
            }
        }
    }
}
