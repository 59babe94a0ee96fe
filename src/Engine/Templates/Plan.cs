namespace Engine;

/// <summary>A template ready to be made again and again: every name looked up, every text read.</summary>
sealed class Plan(Plan.ObjectPlan[] objects, Plan.ComponentPlan[] components)
{
    public readonly record struct ObjectPlan(string Name, int Parent, Action<SceneObject> Place);

    public readonly record struct ComponentPlan(int Object, Func<object> Make, Assignment[] Assignments, bool Enabled);

    /// <summary>The whole tree, not yet hung anywhere, so none of its components were told anything.</summary>
    public SceneObject Build() => Make().Objects[0];

    public Instance Make()
    {
        var made = new Instance(new SceneObject[objects.Length], new Component[components.Length]);
        for (int i = 0; i < objects.Length; i++)
        {
            made.Objects[i] = new SceneObject(objects[i].Name, i == 0 ? null : made.Objects[objects[i].Parent]);
            objects[i].Place(made.Objects[i]);
        }
        for (int i = 0; i < components.Length; i++)
            made.Components[i] = made.Objects[components[i].Object].Add((Component)components[i].Make());
        for (int i = 0; i < components.Length; i++)
        {
            Assignment.All(components[i].Assignments, made.Components[i], made);
            if (!components[i].Enabled)
                made.Components[i].Enabled = false;
        }
        foreach (Component component in made.Components)
            (component as ITemplateDefaults)?.FillDefaults();
        return made;
    }
}
