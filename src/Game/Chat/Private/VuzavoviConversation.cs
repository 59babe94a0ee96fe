namespace Ridar;

/// <summary>One message of a conversation.</summary>
public sealed class VuzavoviConversation : MonoVuzavovi
{
    [Field] Text _textBody;

    public void setMessage(VexmorRow row) => _textBody.Value = row.getString("body");
}
