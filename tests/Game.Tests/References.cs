/*
 * Finds which source folders of a project depend on each other by reading its assembly together
 * with the portable PDB beside it. Of opens both, and the constructor does all the work: it walks
 * base types, interfaces, fields, method signatures and method bodies, and hands each handle to
 * Refer. Refer follows a handle down to a class of this assembly, and Note records the link if the
 * two folders differ. The Folder methods get a folder from the source paths in the PDB. The class
 * is also its own signature decoder, turning a signature into a flat list of the classes named in
 * it.
 */
using System.Collections.Immutable;
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace GameTests;

/// <summary>Which folder of a project refers to which, and where: read from what the compiler has made of it.</summary>
sealed class References : ISignatureTypeProvider<ImmutableArray<EntityHandle>, object?>
{
    /// <summary>
    /// The kind of debug note that the PDB keeps for types whose documents cannot be told from
    /// method bodies.
    /// </summary>
    static readonly Guid DocumentsOfType = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");
    /// <summary>
    /// Gives the kind of operand for each instruction. The value is a signed short, so two-byte
    /// codes are negative: ceq is -511, and the mask turns it into 0xFE01, the form in which Tokens
    /// looks it up.
    /// </summary>
    static readonly Dictionary<int, OperandType> Operands = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!)
        .ToDictionary(code => code.Value & 0xFFFF, code => code.OperandType);

    readonly MetadataReader _reader, _symbols;
    readonly string _root;
    readonly Dictionary<(string From, string To), SortedSet<string>> _links = [];

    References(PEReader assembly, MetadataReader symbols, string root)
    {
        _reader = assembly.GetMetadataReader();
        _symbols = symbols;
        // The slashes on both sides keep "src/Game" from matching a neighbour such as
        // "src/GameTools".
        _root = $"/{root}/";
        foreach (TypeDefinitionHandle handle in _reader.TypeDefinitions)
        {
            TypeDefinition type = _reader.GetTypeDefinition(handle);
            // Without a folder for the type, its bases and fields are passed over, but its methods
            // are still tried below, each by its own document.
            if (Folder(handle) is { } home)
            {
                foreach (EntityHandle above in type.GetInterfaceImplementations().Select(each => _reader.GetInterfaceImplementation(each).Interface).Append(type.BaseType))
                    Refer(home, handle, above);
                foreach (FieldDefinitionHandle field in type.GetFields())
                    Refer(home, handle, _reader.GetFieldDefinition(field).DecodeSignature(this, null));
            }
            foreach (MethodDefinitionHandle each in type.GetMethods())
            {
                MethodDefinition method = _reader.GetMethodDefinition(each);
                // The method's own document comes first, since the parts of a partial class may
                // stand in different folders. The type's folder serves for methods without one.
                if ((Folder(each) ?? Folder(handle)) is not { } place)
                    continue;
                MethodSignature<ImmutableArray<EntityHandle>> signature = method.DecodeSignature(this, null);
                Refer(place, handle, [.. signature.ReturnType, .. signature.ParameterTypes.SelectMany(type => type)]);
                // Abstract and extern methods have address 0 and no body to read.
                if (method.RelativeVirtualAddress != 0)
                    foreach (EntityHandle token in Tokens(assembly.GetMethodBody(method.RelativeVirtualAddress).GetILReader()))
                        Refer(place, handle, token);
            }
        }
    }

    /// <summary>From one folder to another: each class that refers, and the class that it refers to.</summary>
    public IReadOnlyDictionary<(string From, string To), SortedSet<string>> Links => _links;

    /// <summary>Of the project whose sources stand in the folder <paramref name="root"/>, as "src/Game".</summary>
    public static References Of(Assembly project, string root)
    {
        using PEReader assembly = new(File.OpenRead(project.Location));
        using MetadataReaderProvider symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(project.Location, ".pdb")));
        // The constructor has read everything by the time it returns, so both files can be closed
        // here. Only the strings in Links may be used afterwards, not the readers.
        return new(assembly, symbols.GetMetadataReader(), root);
    }

    void Refer(string from, TypeDefinitionHandle user, ImmutableArray<EntityHandle> used)
    {
        foreach (EntityHandle each in used)
            Refer(from, user, each);
    }

    void Refer(string from, TypeDefinitionHandle user, EntityHandle used)
    {
        // Kinds without a case are dropped. Among them are type references, which point to other
        // assemblies, so the libraries in use leave no links.
        switch (used.Kind)
        {
            // A type without a base, such as an interface, hands in a nil handle of this kind.
            case HandleKind.TypeDefinition when !used.IsNil:
                Note(from, user, Folder((TypeDefinitionHandle)used), (TypeDefinitionHandle)used);
                break;
            case HandleKind.MethodDefinition:
                // The link goes to the folder where the method itself stands, which in a partial
                // class may differ from that of its owner, but it carries the owner's name.
                TypeDefinitionHandle owner = _reader.GetMethodDefinition((MethodDefinitionHandle)used).GetDeclaringType();
                Note(from, user, Folder((MethodDefinitionHandle)used) ?? Folder(owner), owner);
                break;
            case HandleKind.FieldDefinition:
                Refer(from, user, _reader.GetFieldDefinition((FieldDefinitionHandle)used).GetDeclaringType());
                break;
            case HandleKind.TypeSpecification:
                // A constructed type is taken apart: a List of Foo leads to Foo alone, as List
                // belongs to another assembly.
                Refer(from, user, _reader.GetTypeSpecification((TypeSpecificationHandle)used).DecodeSignature(this, null));
                break;
            case HandleKind.MemberReference:
                // Members of constructed generic types come this way. Their parent is a type
                // specification, which the next call takes apart; a parent in another assembly
                // ends there.
                Refer(from, user, _reader.GetMemberReference((MemberReferenceHandle)used).Parent);
                break;
            case HandleKind.MethodSpecification:
                // A generic call refers to two things, the method and the types given to it, so
                // Make<Foo>() counts for the owner of Make and for Foo.
                MethodSpecification made = _reader.GetMethodSpecification((MethodSpecificationHandle)used);
                Refer(from, user, made.Method);
                foreach (ImmutableArray<EntityHandle> argument in made.DecodeSignature(this, null))
                    Refer(from, user, argument);
                break;
        }
    }

    void Note(string from, TypeDefinitionHandle user, string? to, TypeDefinitionHandle used)
    {
        // Uses within one folder are no links, and neither are uses of classes whose folder is
        // unknown.
        if (to is null || to == from)
            return;
        if (!_links.TryGetValue((from, to), out SortedSet<string>? places))
            _links[(from, to)] = places = new(StringComparer.Ordinal);
        // The set keeps each pair once, however often the one class uses the other, and in ordinal
        // order, so the list is the same on each run.
        places.Add($"{Name(user)} → {Name(used)}");
    }

    /// <summary>Classes that the compiler makes, and nested ones, go by the name of the class around them.</summary>
    string Name(TypeDefinitionHandle handle)
    {
        TypeDefinition type = _reader.GetTypeDefinition(handle);
        return type.GetDeclaringType() is { IsNil: false } outer ? Name(outer) : _reader.GetString(type.Name);
    }

    string? Folder(MethodDefinitionHandle method)
    {
        DocumentHandle document = _symbols.GetMethodDebugInformation(method).Document;
        // The document is nil when a method has lines from several files, and then its first
        // sequence point decides. A method without sequence points stays without a folder.
        if (document.IsNil)
            document = _symbols.GetMethodDebugInformation(method).GetSequencePoints().Select(point => point.Document).FirstOrDefault();
        return document.IsNil ? null : Folder(document);
    }

    string? Folder(TypeDefinitionHandle handle)
    {
        TypeDefinition type = _reader.GetTypeDefinition(handle);
        // The first method with a known folder speaks for the whole type. Types without such
        // methods, as interfaces and enums, fall through to the debug note, and after that to the
        // class around them.
        foreach (MethodDefinitionHandle method in type.GetMethods())
            if (Folder(method) is { } folder)
                return folder;
        foreach (CustomDebugInformation note in _symbols.GetCustomDebugInformation(handle).Select(_symbols.GetCustomDebugInformation))
            if (_symbols.GetGuid(note.Kind) == DocumentsOfType)
                return Folder(MetadataTokens.DocumentHandle(_symbols.GetBlobReader(note.Value).ReadCompressedInteger()));
        return type.GetDeclaringType() is { IsNil: false } outer ? Folder(outer) : null;
    }

    /// <summary>Nothing for a file that stands in none, and for what the compiler has added.</summary>
    string? Folder(DocumentHandle document)
    {
        string path = _symbols.GetString(_symbols.GetDocument(document).Name).Replace('\\', '/');
        // With the root "/src/Game/" (10 characters), "/w/src/Game/Races/Way.cs" has it at 2, so
        // start is 12, the next slash is at 17 and the folder is "Races". If the root is missing,
        // IndexOf gives -1 and start falls below the root's length. Deeper folders count as their
        // topmost one.
        int start = path.IndexOf(_root, StringComparison.Ordinal) + _root.Length;
        return start < _root.Length || path.Contains("/obj/") || path.IndexOf('/', start) is var end && end < 0 ? null : path[start..end];
    }

    /// <summary>
    /// Steps through the instructions of a body and collects the metadata tokens in them. Each
    /// operand must be passed with its exact size, or all that follows is read out of step.
    /// </summary>
    static IEnumerable<EntityHandle> Tokens(BlobReader code)
    {
        List<EntityHandle> found = [];
        while (code.RemainingBytes > 0)
        {
            int operation = code.ReadByte();
            // 0xFE opens a two-byte code, whose second byte makes up the rest of the key.
            if (operation == 0xFE)
                operation = 0xFE00 | code.ReadByte();
            switch (Operands[operation])
            {
                case OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineType or OperandType.InlineTok:
                    found.Add(MetadataTokens.EntityHandle(code.ReadInt32()));
                    break;
                case OperandType.InlineSwitch:
                    // A switch holds a count and then that many four-byte targets: with 3 targets,
                    // 12 bytes are passed after the count.
                    int targets = code.ReadInt32();
                    code.Offset += 4 * targets;
                    break;
                case OperandType.InlineI8 or OperandType.InlineR:
                    code.Offset += 8;
                    break;
                case OperandType.InlineVar:
                    code.Offset += 2;
                    break;
                case OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar:
                    code.Offset++;
                    break;
                case OperandType.InlineNone:
                    break;
                default:
                    // The other operands take four bytes: long branches, int and float constants,
                    // strings and signatures.
                    code.Offset += 4;
                    break;
            }
        }
        return found;
    }

    /// <summary>
    /// From here on, each method answers with the classes of this assembly that a piece of a
    /// signature names. Primitive types and types of other assemblies name none.
    /// </summary>
    ImmutableArray<EntityHandle> ISimpleTypeProvider<ImmutableArray<EntityHandle>>.GetPrimitiveType(PrimitiveTypeCode typeCode) => [];
    ImmutableArray<EntityHandle> ISimpleTypeProvider<ImmutableArray<EntityHandle>>.GetTypeFromDefinition(
        MetadataReader reader, TypeDefinitionHandle handle, byte rawTypeKind) => [handle];
    ImmutableArray<EntityHandle> ISimpleTypeProvider<ImmutableArray<EntityHandle>>.GetTypeFromReference(MetadataReader reader, TypeReferenceHandle handle, byte rawTypeKind) => [];
    /// <summary>
    /// Arrays, references and pointers count as the type that they are made of, so Foo[] gives Foo.
    /// </summary>
    ImmutableArray<EntityHandle> ISZArrayTypeProvider<ImmutableArray<EntityHandle>>.GetSZArrayType(ImmutableArray<EntityHandle> elementType) => elementType;
    ImmutableArray<EntityHandle> IConstructedTypeProvider<ImmutableArray<EntityHandle>>.GetArrayType(ImmutableArray<EntityHandle> elementType, ArrayShape shape) => elementType;
    ImmutableArray<EntityHandle> IConstructedTypeProvider<ImmutableArray<EntityHandle>>.GetByReferenceType(ImmutableArray<EntityHandle> elementType) => elementType;
    ImmutableArray<EntityHandle> IConstructedTypeProvider<ImmutableArray<EntityHandle>>.GetPointerType(ImmutableArray<EntityHandle> elementType) => elementType;
    /// <summary>
    /// Joins the generic type and its arguments: a Dictionary from string to Foo gives nothing for
    /// the first two and Foo for the last.
    /// </summary>
    ImmutableArray<EntityHandle> IConstructedTypeProvider<ImmutableArray<EntityHandle>>.GetGenericInstantiation(
        ImmutableArray<EntityHandle> genericType, ImmutableArray<ImmutableArray<EntityHandle>> typeArguments) => [.. genericType, .. typeArguments.SelectMany(type => type)];
    ImmutableArray<EntityHandle> ISignatureTypeProvider<ImmutableArray<EntityHandle>, object?>.GetFunctionPointerType(
        MethodSignature<ImmutableArray<EntityHandle>> signature) => [];
    /// <summary>
    /// A type parameter names no class; the class put in its place is met where the type or method
    /// is constructed.
    /// </summary>
    ImmutableArray<EntityHandle> ISignatureTypeProvider<ImmutableArray<EntityHandle>, object?>.GetGenericMethodParameter(object? genericContext, int index) => [];
    ImmutableArray<EntityHandle> ISignatureTypeProvider<ImmutableArray<EntityHandle>, object?>.GetGenericTypeParameter(object? genericContext, int index) => [];
    ImmutableArray<EntityHandle> ISignatureTypeProvider<ImmutableArray<EntityHandle>, object?>.GetModifiedType(
        ImmutableArray<EntityHandle> modifier, ImmutableArray<EntityHandle> unmodifiedType, bool isRequired) => unmodifiedType;
    ImmutableArray<EntityHandle> ISignatureTypeProvider<ImmutableArray<EntityHandle>, object?>.GetPinnedType(ImmutableArray<EntityHandle> elementType) => elementType;
    ImmutableArray<EntityHandle> ISignatureTypeProvider<ImmutableArray<EntityHandle>, object?>.GetTypeFromSpecification(
        MetadataReader reader, object? genericContext, TypeSpecificationHandle handle, byte rawTypeKind) =>
        reader.GetTypeSpecification(handle).DecodeSignature(this, genericContext);
}
