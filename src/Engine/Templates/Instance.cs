namespace Engine;

/// <summary>The objects and components of a plan that is being made, by their numbers.</summary>
readonly record struct Instance(SceneObject[] Objects, Component[] Components);
