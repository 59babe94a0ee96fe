namespace Ridar;

/// <summary>Something that can be written as a map and read from one.</summary>
public interface ISerialized
{
    Map Serialize();
    void Deserialize(Map serializedObject);
}
