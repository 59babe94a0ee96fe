namespace Ridar;

/// <summary>Calls the page about the event shop by the name of the one that is open. What that has of its own for a step takes the place of the template's.</summary>
public sealed class EventShopsEducationTheme : Component
{
    [Field] Text _educationTitle, _educationSubtitle;
    [Field] Image _logo;

    /// <summary>By step.</summary>
    [Field] List<Image> _images;
    [Field] List<Text> _texts;

    protected override void OnCreate()
    {
        if (EventShops.ActiveShopTypeRow is not { } shop)
            return;
        _educationTitle.Value = new StringLocalized(shop.getString("name")).value;
        Helpers.SetContent(_logo, shop.getString("logo"));
        Map own = shop.getJsonDictionary("education_data") ?? [];
        if (own.TryGetValue("education_subtitle", out object? subtitle))
            _educationSubtitle.Value = new StringLocalized(Values.Text(subtitle)).value;
        for (int i = 0; i < _images.Count; i++)
        {
            if (own.TryGetValue($"education_panel_{i + 1}", out object? picture))
                Helpers.SetContent(_images[i], Values.Text(picture));
            if (own.TryGetValue($"education_panel_{i + 1}_text", out object? words))
                _texts[i].Value = new StringLocalized(Values.Text(words)).value;
        }
    }
}
