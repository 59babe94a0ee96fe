namespace Ridar;

/// <summary>Takes a value that data binding has found for it.</summary>
public interface ITieInReceiver
{
    void process(object? value);
}
