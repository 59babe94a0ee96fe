namespace Ridar;

/// <summary>Has something to prepare when a feature opens.</summary>
public interface IFeatureOpened
{
    Task Opened(int feature);
}
