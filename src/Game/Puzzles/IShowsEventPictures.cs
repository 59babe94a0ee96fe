namespace Ridar;

/// <summary>Shows the pictures of an event, and celebrates one that is complete.</summary>
public interface IShowsEventPictures
{
    Task Show(ExchangeNode eventGroup);

    Task Celebrate(ExchangeNode eventGroup);
}
