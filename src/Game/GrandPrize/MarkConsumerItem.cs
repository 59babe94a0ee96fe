/*
 * Hangs the star template on a picture and fills it by the item's id, with no cost given.
 */
namespace Ridar;

/// <summary>How rare it is.</summary>
sealed class MarkConsumerItem : IMarksThing
{
    public string RowSet => Constants.TypeTables.PaviloQuorventConsumerItems;

    public SceneObject Mark(int id, SceneObject picture)
    {
        SceneObject item = Template.Create("grandprize/ItemStars", picture);
        item.Get<VuzavoviConsumerItem>()!.initialize(id);
        return item;
    }
}
