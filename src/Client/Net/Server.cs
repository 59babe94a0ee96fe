namespace Ridar;

/// <summary>The commands of the game's own features, beside those of the general services.</summary>
public partial class Server : ServerBase
{
}
