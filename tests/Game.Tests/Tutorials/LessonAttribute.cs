namespace GameTests;

/// <summary>
/// On a static method that brings the player to where a tutorial begins, and lets it begin. It takes the <see cref="Play"/>. Every
/// tutorial of the design has one: it is then followed from its first step to its last, and left at each.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class LessonAttribute(string tutorial) : Attribute
{
    public string Tutorial => tutorial;
}
