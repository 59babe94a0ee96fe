/*
 * Gives access to one marked member of a class through small methods emitted as IL, so reflection
 * is needed only while setting up. Of chooses Stored for a field and Computed for a property, and
 * Make closes that form over the member's type. Each form emits its accessors on first use and
 * keeps them in its own fields. The owner arrives as a plain object and the IL does not cast it,
 * so callers must pass an instance of the class that has the member.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Engine;

/// <summary>A member marked with <see cref="FieldAttribute"/>, read and written without reflection.</summary>
abstract class Field(MemberInfo member, Type type)
{
    /// <summary>
    /// Looked up when Kind is first asked for, so creating a Field does not yet need a FieldType
    /// for its type.
    /// </summary>
    FieldType? _kind;

    public string Name => member.Name;
    public Type Type => type;
    public FieldType Kind => _kind ??= FieldType.Of(type);

    /// <summary>Never null by its declaration, and null unless a template sets it.</summary>
    public bool IsRequired { get; private set; }

    /// <summary>The same, but the class may still find the value itself: see <see cref="ITemplateDefaults"/>.</summary>
    public bool IsPromised { get; private set; }

    public abstract bool IsNull(object owner);

    /// <summary>
    /// The value is cast to the field's exact type: null fails for a value type that is not
    /// nullable, and nothing is converted, so a boxed int does not fit a float field.
    /// </summary>
    public abstract void Set(object owner, object? value);

    /// <summary>An <c>Action</c> of the owner and a value of the field's own type, for what writes every frame.</summary>
    public abstract Delegate Writer { get; }

    /// <summary>Gives the copy of an owner what its original has.</summary>
    public abstract void Copy(object from, object to);

    public static Field Of(MemberInfo member, object fresh, NullabilityInfoContext nullability)
    {
        if (member is FieldInfo stored)
            return Make(typeof(Stored<>), stored, stored.FieldType, () => nullability.Create(stored), () => stored.GetValue(fresh));
        var computed = (PropertyInfo)member;
        // Private accessors count here too, since GetMethod and SetMethod return them; only a
        // missing one is refused.
        if (computed.GetMethod == null || computed.SetMethod == null)
            throw new InvalidOperationException(
                $"{computed.DeclaringType!.Name}.{computed.Name} cannot be read and written: a property marked [Field] needs both, private ones will do.");
        return Make(typeof(Computed<>), computed, computed.PropertyType, () => nullability.Create(computed), () => computed.GetValue(fresh));
    }

    /// <summary>
    /// Both functions are passed unevaluated, so a value type runs neither, and nullability is
    /// examined only if a fresh object holds null. A string that starts as "" gets no flag; one
    /// declared non-null but starting as null! is required; with [AllowNull] added its WriteState
    /// differs from its ReadState, and it is promised instead.
    /// </summary>
    static Field Make(Type form, MemberInfo member, Type type, Func<NullabilityInfo> nullability, Func<object?> usual)
    {
        var field = (Field)Activator.CreateInstance(form.MakeGenericType(type), member)!;
        if (type.IsValueType || usual() != null || nullability() is not { ReadState: NullabilityState.NotNull } info)
            return field;
        field.IsRequired = info.WriteState is NullabilityState.NotNull;
        field.IsPromised = !field.IsRequired;
        return field;
    }

    /// <summary>
    /// Skipping visibility lets the emitted code reach private members and constructors. A null
    /// result means void.
    /// </summary>
    static DynamicMethod Method(Type? result, Type[] takes) => new("", result, takes, typeof(Field).Module, skipVisibility: true);

    /// <summary>Makes new objects of a class through its constructor without arguments.</summary>
    public static Func<object>? Maker(Type type)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // Null tells the caller that the class cannot be made this way; a private constructor is
        // good enough.
        if (type.IsAbstract || type.GetConstructor(any, []) is not { } constructor)
            return null;
        DynamicMethod method = Method(typeof(object), []);
        ILGenerator code = method.GetILGenerator();
        code.Emit(OpCodes.Newobj, constructor);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<object>>();
    }

    /// <summary>
    /// Func cannot return a reference; with this delegate one emitted method serves for reading,
    /// writing and copying.
    /// </summary>
    delegate ref T Place<T>(object owner);

    sealed class Stored<T>(FieldInfo field) : Field(field, typeof(T))
    {
        Place<T>? _place;

        Place<T> At => _place ??= Make();

        Place<T> Make()
        {
            DynamicMethod method = Method(typeof(T).MakeByRefType(), [typeof(object)]);
            ILGenerator code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            // Loads the address of the field, not its value, which is what makes At(owner)
            // assignable.
            code.Emit(OpCodes.Ldflda, field);
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Place<T>>();
        }

        public override bool IsNull(object owner) => At(owner) == null;

        public override void Set(object owner, object? value) => At(owner) = (T)value!;

        /// <summary>
        /// Its type is Action&lt;object, T&gt;, the same as in Computed, but a new delegate is made
        /// at each call, so keep the result when writing often.
        /// </summary>
        public override Delegate Writer => (object owner, T value) => { At(owner) = value; };

        public override void Copy(object from, object to)
        {
            // Shared values are assigned as they are, without boxing; others go through Kind.Copy
            // as objects.
            if (Kind.IsShared)
                At(to) = At(from);
            else
                At(to) = (T)Kind.Copy(At(from))!;
        }
    }

    sealed class Computed<T>(PropertyInfo property) : Field(property, typeof(T))
    {
        Func<object, T>? _get;
        Action<object, T>? _set;

        Func<object, T> Getter()
        {
            DynamicMethod method = Method(typeof(T), [typeof(object)]);
            ILGenerator code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            // A virtual call, so a property overridden in the owner's class runs the override.
            code.Emit(OpCodes.Callvirt, property.GetMethod!);
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Func<object, T>>();
        }

        Action<object, T> Setter()
        {
            DynamicMethod method = Method(null, [typeof(object), typeof(T)]);
            ILGenerator code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Ldarg_1);
            code.Emit(OpCodes.Callvirt, property.SetMethod!);
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Action<object, T>>();
        }

        public override bool IsNull(object owner) => (_get ??= Getter())(owner) == null;

        public override void Set(object owner, object? value) => (_set ??= Setter())(owner, (T)value!);

        public override Delegate Writer => _set ??= Setter();

        public override void Copy(object from, object to)
        {
            // The copy's setter runs with whatever else it does, so it sees the fields that were
            // copied before this one.
            T value = (_get ??= Getter())(from);
            (_set ??= Setter())(to, Kind.IsShared ? value : (T)Kind.Copy(value)!);
        }
    }
}
