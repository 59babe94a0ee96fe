/*
 * Ties a roll call type to the player's row for it, to its requirement and to the entry and dot
 * that display it. The constructor subscribes to the requirement and the row, whose changes lead
 * to a new pass over the carousel one frame later; dispose undoes this. UpdateAvailability stores
 * the state that Changed compares with. An entry has to be set with setVuzavovi before Show can
 * fill it.
 */
namespace Ridar;

public sealed partial class RollCallCarousel
{
    /// <summary>One offer of the carousel.</summary>
    public sealed class RollCallItem
    {
        readonly RollCallCarousel _carousel;
        readonly VexmorRow _vexmorRow;
        readonly VexmorMLNode _reqML;
        readonly TypeRow? _template;

        internal RollCallItem(TypeRow row, RollCallCarousel carousel)
        {
            (typeRow, _carousel) = (row, carousel);
            _vexmorRow = Game.Me!.getRowSet("roll_calls").getOrCreate(row.id);
            data = row.getJsonDictionary("roll_call_data") ?? [];
            _template = RollCallTypesZEMB.IsOffer(row.getString("roll_call_type")) ? TypeSelect.Select("lto_templates", data.GetValueForKey("lto_template_id", 0)) : null;
            prefabKey = data.GetValueForKey("prefab_key", _template?.getString("prefab_key") ?? "");
            // A "carousel_req" in the data replaces "req_ml" altogether; the two are not combined.
            _reqML = data.TryGetValue("carousel_req", out object? required) ? VexmorML.Make(required) : row.getVXM("req_ml");
            _reqML.activateEvents(0);
            _reqML.onProgress += Changed;
            _vexmorRow.onUpdate += Renewed;
        }

        public TypeRow typeRow { get; }
        public Map data { get; }

        /// <summary>The window that sells it.</summary>
        public string prefabKey { get; }

        /// <summary>As it was when somebody last looked.</summary>
        public bool available { get; private set; }

        public VuzavoviCarouselItem vuzavovi { get; private set; } = null!;
        public VuzavoviCarouselDot dot { get; private set; } = null!;

        public bool isAvailable() => _reqML.canAfford() && typeRow.getInt("active") != 0 && RollCallLocation.IsInTime(typeRow) && RollCallLocation.IsModalAvailable(typeRow);

        internal bool UpdateAvailability()
        {
            // Add is true only for an end not yet watched, so items that share an end set one
            // timer. The pass runs a second after it, at 1001 for an end of 1000.
            if (RollCallOffer.EndOf(_vexmorRow) is var end && end >= ServerTime.Now && _watched.Add(end))
                ServerTime.At(end + 1, IterateThroughActiveRollCalls);
            return available = isAvailable();
        }

        internal VuzavoviCarouselItem? CreateOverride(SceneObject tray) =>
            data.GetValueForKey("vuzavovi_override", "") is { Length: > 0 } key ? Helpers.CreatePrefab<VuzavoviCarouselItem>(key, tray) : null;

        internal void setVuzavovi(VuzavoviCarouselItem shown)
        {
            vuzavovi = shown;
            shown.onTapped += _ => _carousel.Open(this);
        }

        internal void setDot(VuzavoviCarouselDot shown) => dot = shown;

        internal void Show(bool shows)
        {
            vuzavovi.Object.Active = shows;
            if (!shows)
                return;
            vuzavovi.initialize(Sprite());
            // Either the data or the template can turn the timer on; otherwise 0 is passed instead
            // of the end.
            vuzavovi.setEndTime(data.GetValueForKey("carousel_timer", 0) == 1 || _template?.getBool("carousel_timer") == true ? RollCallOffer.EndOf(_vexmorRow) : 0);
        }

        /// <summary>The event's own picture goes before the one that the roll call names, and that before the theme's.</summary>
        object? Sprite()
        {
            // Any missing link, from the group to its theme to a picture that isn't empty, falls
            // through to the next source.
            if (data.TryGetValue("event_bingo_group", out object? id) && TypeSelect.Select("event_bingo_groups", id) is { } group &&
                TypeSelect.Select(group.getString("theme_table"), Game.Me!.getRowSet("event_bingo_groups").getOrCreate(group.id).getInt("theme")) is { } eventTheme &&
                eventTheme.hasColumn("lto_lobby_sprite") && eventTheme.getString("lto_lobby_sprite") is { Length: > 0 } picture)
                return picture;
            // A "sprite" key ends the search even if its value is null. Without a template there
            // is no theme to ask, so the result is then null.
            if (data.TryGetValue("sprite", out object? own) || _template == null)
                return own;
            // The theme in the player's row goes first unless it is 0, then the data's, then the
            // default: 0, 5 and 2 give 5.
            int theme = _vexmorRow.getInt("theme_id") is not 0 and var mine ? mine : data.GetValueForKey("theme_id", _template.getInt("default_theme_id"));
            return TypeSelect.Select(_template.getString("theme_table"), theme)?.getRaw("carousel_sprite");
        }

        /// <summary>Another offer has taken the place of the last one.</summary>
        void Renewed(VexmorRow row) => Game.WaitOneFrame(IterateThroughActiveRollCalls);

        void Changed(VexmorML rule)
        {
            // Progress that leaves the stored answer as it was needs no new pass.
            if (isAvailable() != available)
                Game.WaitOneFrame(IterateThroughActiveRollCalls);
        }

        internal void dispose()
        {
            _reqML.onProgress -= Changed;
            _reqML.dispose();
            // The row comes from the player's row set and would otherwise keep calling this item,
            // and keep it alive, after it is dropped.
            _vexmorRow.onUpdate -= Renewed;
        }
    }
}
