/*
 * Gives an object its fields: each value is made for the instance and set, in array order.
 */
namespace Engine;

/// <summary>One field and what it gets.</summary>
readonly record struct Assignment(Field Field, Value Value)
{
    public static void All(Assignment[] assignments, object owner, in Instance instance)
    {
        foreach (Assignment a in assignments)
            a.Field.Set(owner, a.Value.Make(instance));
    }
}
