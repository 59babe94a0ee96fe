namespace GameTests;

/// <summary>
/// On a static method that brings the player to where a tutorial begins, and lets it begin. It takes the <see cref="Play"/>. Every
/// tutorial of the design has one: it is then followed from its first step to its last, and left at each. Where it is about one of several
/// things, it returns a <see cref="Predicate{T}"/> that tells it among what is lit, and the windows that open.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class LessonAttribute(string tutorial) : Attribute
{
    public string Tutorial => tutorial;
}
