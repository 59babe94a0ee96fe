namespace Ridar;

/// <summary>Shows the pictures of an event.</summary>
public interface IShowsEventPictures
{
    Task Show(ExchangeNode eventGroup);
}
