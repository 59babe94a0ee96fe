/*
 * Turns a tree of nodes into a Plan in passes whose order matters. Number first settles the class
 * and number of every object and component, adding what styles and click attributes bring; only
 * then are texts read, since a reference may point anywhere in the tree. Place and Component turn
 * each node into ready values, and CheckPromises tries the finished plan once. Errors in the
 * template are gathered in the shared Problems while the work goes on, so a plan comes back even
 * when they are fatal and the caller must look at them.
 */
using System.Numerics;

namespace Engine;

/// <summary>Makes a plan of a template's tree of nodes, and collects everything that is wrong with it.</summary>
sealed class Planner(Problems problems)
{
    /// <summary>
    /// A node's Index is its position here, and parents come before their children, which Plan.Make
    /// relies on when it looks up a parent already made. The lists are not cleared, so one planner
    /// serves one tree.
    /// </summary>
    readonly List<ObjectNode> _objects = [];
    readonly List<(ObjectNode Object, ValueNode Node)> _components = [];

    public Problems Problems => problems;

    public Plan Make(ObjectNode root)
    {
        Number(root);
        if (Loop.IsRunningHere) // other threads have time
            ReadPictures();
        // The root gets parent -1, which Plan.Make does not use for object 0. Both lists keep
        // their order, so numbers in the plan equal those given by Number.
        var plan = new Plan(
            [.. _objects.Select(o => new Plan.ObjectPlan(o.Name, o.Parent?.Index ?? -1, Place(o)))],
            [.. _components.Select(c => Component(c.Object, c.Node))]);
        // A trial instance makes sense only if everything could be read; a missing picture does
        // not prevent it.
        if (!problems.AreFatal)
            CheckPromises(plan);
        return plan;
    }

    /// <summary>They take longer than all the rest of a template, so they are read at the same time.</summary>
    void ReadPictures()
    {
        // A set, so a picture named by ten components is prepared once.
        HashSet<(FieldType Kind, string Name)> all = [];
        foreach ((_, ValueNode component) in _components)
            foreach ((string name, Given text) in component.Attributes)
                if (Fields.Of(component.Type!).Find(name) is { } field && (field.Type == typeof(Picture) || field.Type == typeof(Rig)))
                    all.Add((field.Kind, text.Text));
        Parallel.ForEach(all, static picture => picture.Kind.Prepare(picture.Name));
    }

    /// <summary>Looks at a first instance for references that the components should have found themselves.</summary>
    void CheckPromises(Plan plan)
    {
        // Making an instance runs constructors and FillDefaults, so it is avoided when no class
        // has a promised field.
        if (!_components.Exists(static c => Array.Exists(Fields.Of(c.Node.Type!).All, static f => f.IsPromised)))
            return;
        // FillDefaults has run by the end of Make, so a promised field that is still null was
        // found by nobody. The instance is only looked at, never placed in a scene.
        Instance first = plan.Make();
        for (int i = 0; i < _components.Count; i++)
            foreach (Field field in Fields.Of(_components[i].Node.Type!).All)
                if (field.IsPromised && field.IsNull(first.Components[i]))
                    problems.Add(_components[i].Node.Name, $"{_components[i].Node.Name} finds no {field.Name} ({field.Type.Name}) here; give it one");
    }

    /// <summary>Settles which components there are, so that references can be resolved in any direction.</summary>
    void Number(ObjectNode node)
    {
        node.Index = _objects.Count;
        _objects.Add(node);
        // Sets the class of each component and drops those without one, which ClassOf has
        // reported; later steps rely on Type not being null.
        node.Components.RemoveAll(component => (component.Type = ClassOf(component)) == null);
        // Styles come before the click, as a style may bring the component that can be clicked,
        // and both come before numbering, so that what they add is numbered too.
        if (node.Attributes.TryGetValue("style", out Given? style))
            Dress(node, style);
        if (node.Attributes.TryGetValue("click", out Given? click) && click.Text.Length > 0)
            Click(node, click);
        foreach (ValueNode component in node.Components)
        {
            component.Index = _components.Count;
            _components.Add((node, component));
        }
        foreach (ObjectNode child in node.Children)
            Number(child);
    }

    /// <summary>Puts what the styles give under what the object itself says. Components that only the style has are drawn first.</summary>
    void Dress(ObjectNode node, Given style)
    {
        try
        {
            int added = 0;
            foreach (ValueNode given in Styles.Merged(style, node))
                if ((given.Type = ClassOf(given)) is not { } type)
                    continue;
                else if (node.Components.Find(c => type.IsAssignableFrom(c.Type)) is { } own)
                    own.Underlay(given);
                else
                    node.Components.Insert(added++, given);
        }
        catch (AssetException error)
        {
            problems.Add(error);
        }
    }

    void Click(ObjectNode node, Given method)
    {
        // Reported without returning, so a wrong method name shows up in the same run.
        if (!node.Components.Exists(static c => c.Type!.IsAssignableTo(typeof(IClickable))))
            problems.Add(method, "nothing here can be clicked; add a <Button/>");
        // Number works from the root down, so the components of all objects above already have
        // their classes.
        IEnumerable<Type> above = AndAbove(node).SelectMany(static o => o.Components).Select(static c => c.Type!);
        // An item of a list may call whoever owns the list, which no template of its own shows.
        if (!above.Any(c => Call.Has(c, method.Text)) && !Call.TryParse(method.Text, null, out _))
        {
            problems.Add(method, $"no component has a public method '{method}' without arguments{Hint.Closest(method.Text, above.SelectMany(Call.Methods))}");
            return;
        }
        // The new element keeps the file and line of the click attribute, so messages about it
        // point there. Its class is set by hand because ClassOf has already gone over this list.
        node.Components.Add(new(method with { Text = nameof(ClickCall) }) { Type = typeof(ClickCall), Attributes = { ["method"] = method } });
    }

    static IEnumerable<ObjectNode> AndAbove(ObjectNode node)
    {
        for (ObjectNode? at = node; at != null; at = at.Parent)
            yield return at;
    }

    /// <summary>
    /// Null means that a problem has been added and the caller must leave the component out.
    /// </summary>
    Type? ClassOf(ValueNode component)
    {
        string name = component.Name.Text;
        Type? type = Classes.Find(name, typeof(Component));
        if (type != null && Fields.Of(type).Make != null)
            return type;
        problems.Add(component.Name, type is { IsAbstract: true } ? $"{name} is abstract; name one of its kinds" :
            type != null ? $"{name} cannot be made: give it a constructor without arguments" :
            $"there is no component '{name}'{Hint.Closest(name, Classes.All(typeof(Component)).Select(static c => c.Name))}");
        return null;
    }

    Plan.ComponentPlan Component(ObjectNode node, ValueNode component)
    {
        bool enabled = true;
        // Taken out of the attributes, or Assign would look for a field of that name. An
        // unreadable value is reported and counts as true.
        if (component.Attributes.Remove("enabled", out Given? given))
            enabled = (bool)Constant(given, typeof(bool), true)!;
        Assignment[] assignments = Assign(component, component.Type!);
        return new(node.Index, Fields.Of(component.Type!).Make!, assignments, enabled);
    }

    /// <summary>What an element gives to the fields of a class.</summary>
    public Assignment[] Assign(ValueNode element, Type type)
    {
        Fields fields = Fields.Of(type);
        List<Assignment> all = [];
        foreach ((string name, Given text) in element.Attributes)
            Try(name, text, field => field.Kind.Read(this, text));
        // Child elements set fields by their own name, as attributes do. Should both name one
        // field, both assignments stay, the attribute's first, since the sorting below is stable.
        foreach (ValueNode child in element.Children)
            Try(child.Name.Text, child.Name, field => field.Kind.Read(this, child));
        // A field whose attribute is present but faulty is not also reported as missing.
        foreach (Field field in fields.All)
            if (field.IsRequired && !all.Exists(a => a.Field == field) && element.Attributes.Keys.All(n => fields.Find(n) != field))
                problems.Add(element.Name, $"{type.Name} needs a value for {field.Name} ({field.Type.Name})");
        // In the order of the class, whatever the order of the text.
        return [.. all.OrderBy(a => Array.IndexOf(fields.All, a.Field))];

        // One bad value costs only its own assignment; an exception other than AssetException
        // still passes through.
        void Try(string name, Given at, Func<Field, Value> read)
        {
            try
            {
                Field field = fields.Find(name) ?? throw Wrong(at, $"{type.Name} has no field '{name}'{Hint.Closest(name, fields.Names)}");
                all.Add(new(field, read(field)));
            }
            catch (AssetException error)
            {
                problems.Add(error);
            }
        }
    }

    /// <summary>The object, and the component if an id names one, that a text refers to.</summary>
    public (ObjectNode, ValueNode?) Find(Given text)
    {
        ReadOnlySpan<char> path = text.Text;
        ObjectNode? from = text.From;
        // The text must not be empty here. "#list" returns what the id names, perhaps with its
        // component; "#list/row" searches for row from the object of that id and yields no
        // component.
        if (path[0] == '#')
        {
            int end = path.IndexOf('/');
            string id = path[1..(end < 0 ? path.Length : end)].ToString();
            if (text.Ids == null || !text.Ids.TryGetValue(id, out (ObjectNode Object, ValueNode? Component) known))
                throw Wrong(text, $"there is no id '{id}'{Hint.Closest(id, text.Ids?.Keys.AsEnumerable() ?? [])}");
            if (end < 0)
                return known;
            from = known.Object;
            path = path[(end + 1)..];
        }
        return from?.Find(path) is { } found ? (found, null) :
            throw Wrong(text, $"there is no object '{path}' below '{from?.Name}'{Hint.Closest(path.ToString(), from?.Paths() ?? [])}");
    }

    public AssetException Wrong(Given at, string what) => new(at.File, at.Line, what);

    Action<SceneObject> Place(ObjectNode node)
    {
        // Without a rect, or with one that cannot be read, the object fills its parent.
        Placement place = Placement.Fill;
        if (node.Attributes.TryGetValue("rect", out Given? rect))
            try { place = Placement.Parse(rect.Text); }
            catch (FormatException error) { problems.Add(rect, error.Message); }
        // Applied after the rect, because Around starts from the pivot that the form gave: "center
        // 200 100" with pivot 0 0 gets offset (-100, -50) and covers the same area.
        if (Constant(node, "pivot", typeof(Vector2)) is Vector2 pivot)
            place = place.Around(pivot);
        // Only a readable false switches the object off; a missing or faulty value leaves it on.
        bool active = Constant(node, "active", typeof(bool)) is not false;
        Vector3 scale = Constant(node, "scale", typeof(Vector3)) is Vector3 s ? s : Vector3.One;
        float angle = Constant(node, "angle", typeof(float)) is float a ? a : 0;
        // Everything is read by now; the function only assigns finished values each time the plan
        // is made.
        return o =>
        {
            o.AnchorMin = place.AnchorMin;
            o.AnchorMax = place.AnchorMax;
            o.Pivot = place.Pivot;
            o.Offset = place.Offset;
            o.SizeDelta = place.SizeDelta;
            o.Scale = scale;
            o.Angle = angle;
            o.Active = active;
        };
    }

    object? Constant(ObjectNode node, string attribute, Type type) =>
        node.Attributes.TryGetValue(attribute, out Given? text) ? Constant(text, type, null) : null;

    object? Constant(Given text, Type type, object? otherwise)
    {
        try
        {
            // Made with a default Instance, whose arrays are null, so this suits only types whose
            // values need no object or component of the plan.
            return FieldType.Of(type).Read(this, text).Make(default);
        }
        catch (AssetException error)
        {
            problems.Add(error);
            return otherwise;
        }
    }
}
