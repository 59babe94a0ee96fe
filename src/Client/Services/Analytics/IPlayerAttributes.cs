namespace Ridar;

/// <summary>What the analytics services are told of a player by one feature, now and whenever it changes.</summary>
public interface IPlayerAttributes
{
    void Watch(User me);
}
