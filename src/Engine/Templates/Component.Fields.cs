namespace Engine;

public abstract partial class Component
{
    /// <summary>
    /// Sets a field by the name and text that a template would use; false when the class has no such field or the text is
    /// not for it. For values that arrive as data.
    /// </summary>
    public bool SetField(string name, string text)
    {
        if (Fields.Of(GetType()).Find(name) is not { } field)
            return false;
        var problems = new Problems();
        try
        {
            Value value = field.Kind.Read(new Planner(problems), new Given(text, Object.Path, 0));
            if (problems.All.Count == 0)
                field.Set(this, value.Make(default));
        }
        catch (AssetException)
        {
            return false;
        }
        return problems.All.Count == 0;
    }
}
