using System.Reflection;
using System.Reflection.Emit;

namespace Engine;

/// <summary>A member marked with <see cref="FieldAttribute"/>, read and written without reflection.</summary>
abstract class Field(MemberInfo member, Type type)
{
    FieldType? kind;

    public string Name => member.Name;
    public Type Type => type;
    public FieldType Kind => kind ??= FieldType.Of(type);

    /// <summary>Never null by its declaration, and null unless a template sets it.</summary>
    public bool IsRequired { get; private set; }

    public abstract void Set(object owner, object? value);

    /// <summary>Gives the copy of an owner what its original has.</summary>
    public abstract void Copy(object from, object to);

    protected abstract object? Get(object owner);

    public static Field Of(MemberInfo member, object fresh, NullabilityInfoContext nullability)
    {
        Type type = member is FieldInfo f ? f.FieldType : ((PropertyInfo)member).PropertyType;
        Type form = member is FieldInfo ? typeof(Stored<>) : typeof(Computed<>);
        var field = (Field)Activator.CreateInstance(form.MakeGenericType(type), member)!;
        if (!type.IsValueType)
        {
            NullabilityInfo info = member is FieldInfo stored ? nullability.Create(stored) : nullability.Create((PropertyInfo)member);
            field.IsRequired = info.ReadState is NullabilityState.NotNull && field.Get(fresh) == null;
        }
        return field;
    }

    static DynamicMethod Method(Type? result, Type[] takes) => new("", result, takes, typeof(Field).Module, skipVisibility: true);

    /// <summary>Makes new objects of a class through its constructor without arguments.</summary>
    public static Func<object>? Maker(Type type)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        if (type.IsAbstract || type.GetConstructor(any, []) is not { } constructor)
            return null;
        DynamicMethod method = Method(typeof(object), []);
        ILGenerator code = method.GetILGenerator();
        code.Emit(OpCodes.Newobj, constructor);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<object>>();
    }

    delegate ref T Place<T>(object owner);

    sealed class Stored<T>(FieldInfo field) : Field(field, typeof(T))
    {
        readonly Place<T> place = Make(field);

        static Place<T> Make(FieldInfo field)
        {
            DynamicMethod method = Method(typeof(T).MakeByRefType(), [typeof(object)]);
            ILGenerator code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Ldflda, field);
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Place<T>>();
        }

        public override void Set(object owner, object? value) => place(owner) = (T)value!;

        protected override object? Get(object owner) => place(owner);

        public override void Copy(object from, object to)
        {
            if (Kind.IsShared)
                place(to) = place(from);
            else
                place(to) = (T)Kind.Copy(place(from))!;
        }
    }

    sealed class Computed<T>(PropertyInfo property) : Field(property, typeof(T))
    {
        readonly Func<object, T> get = Getter(property);
        readonly Action<object, T> set = Setter(property);

        static Func<object, T> Getter(PropertyInfo property)
        {
            DynamicMethod method = Method(typeof(T), [typeof(object)]);
            ILGenerator code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Callvirt, property.GetMethod ?? throw Incomplete(property, "get"));
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Func<object, T>>();
        }

        static Action<object, T> Setter(PropertyInfo property)
        {
            DynamicMethod method = Method(null, [typeof(object), typeof(T)]);
            ILGenerator code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Ldarg_1);
            code.Emit(OpCodes.Callvirt, property.SetMethod ?? throw Incomplete(property, "set"));
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<Action<object, T>>();
        }

        static InvalidOperationException Incomplete(PropertyInfo property, string lacks) =>
            new($"{property.DeclaringType!.Name}.{property.Name} has no '{lacks}': a property marked [Field] needs both, private ones will do.");

        public override void Set(object owner, object? value) => set(owner, (T)value!);

        protected override object? Get(object owner) => get(owner);

        public override void Copy(object from, object to)
        {
            if (Kind.IsShared)
                set(to, get(from));
            else
                set(to, (T)Kind.Copy(get(from))!);
        }
    }
}
