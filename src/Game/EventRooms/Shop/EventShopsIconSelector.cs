using System.Diagnostics.CodeAnalysis;

namespace Ridar;

/// <summary>Shows what the event shop that is open is paid with.</summary>
public sealed class EventShopsIconSelector : Component, ITemplateDefaults
{
    [Field, AllowNull] Image _icon;

    public void FillDefaults() => _icon ??= Get<Image>()!;

    protected override void OnCreate()
    {
        if (EventShops.ActiveShopTypeRow is { } shop)
            Helpers.SetContent(_icon, shop.getRaw("currency_sprite"));
    }
}
