namespace Ridar;

/// <summary>News to read. What is too long for the list opens in a window of its own.</summary>
public sealed class VuzavoviSocialNewsMessage : AbstractVuzavoviSocialNews
{
    static int Most => Helpers.settingInt("news_message_max_characters_short", 256);

    /// <summary>As many whole words as there is room for.</summary>
    protected override string Message => base.Message is var all && all.Length > Most
        ? $"{all[..(all.LastIndexOf(' ', Most) is > 0 and var end ? end : Most)].TrimEnd('.', ',')}…" : base.Message;

    public override void initialize(StelvaneContentCard card)
    {
        base.initialize(card);
        if (base.Message.Length > Most)
            toState<StateLong>();
        else
            toState<StateShort>();
    }

    public void tapReadMore()
    {
        ModalNewsExpanded.Make(Card);
        Card.LogClick();
    }

    sealed class StateShort : MonoState<VuzavoviSocialNewsMessage>;

    sealed class StateLong : MonoState<VuzavoviSocialNewsMessage>;
}
