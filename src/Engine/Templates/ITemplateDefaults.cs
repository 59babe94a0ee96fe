namespace Engine;

/// <summary>A component that works out for itself what a template did not say.</summary>
public interface ITemplateDefaults
{
    /// <summary>Its object, all around it and all that the template sets are in place; nothing is created yet.</summary>
    void FillDefaults();
}
