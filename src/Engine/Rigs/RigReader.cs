/*
 * Turns the parsed JSON of a rig into a Rig, replacing the names of bones and slots by indexes.
 * Read goes through bones, slots, skins and animations in that order, and the two name tables
 * filled on the way let later sections find what earlier ones declared. Mistakes are thrown as
 * errors tied to the part they concern, except missing pictures, which are logged and replaced by
 * a placeholder. The tables are not cleared, so a reader is meant for a single Read.
 */
using System.Numerics;

namespace Engine;

/// <summary>Reads the file of a rig, and says precisely what is wrong with it.</summary>
sealed class RigReader(JsonPart file)
{
    /// <summary>
    /// Ends in exactly one slash, whether or not the file wrote one, so that a picture's name can
    /// simply be appended.
    /// </summary>
    readonly string _folder = file.Get("folder") is { } given ? given.Text.TrimEnd('/') + "/" : "";
    readonly Dictionary<string, int> _bones = [], _slots = [];

    public Rig Read(string name)
    {
        file.Allow("size", "folder", "bones", "slots", "skins", "animations");
        Vector2 size = (file.Get("size") ?? throw file.Wrong("a rig needs the size of its drawing: \"size\": [512, 620]")).Point;
        // Written as a negated test so that NaN is refused as well.
        if (!(size.X > 0 && size.Y > 0))
            throw file.Get("size")!.Wrong("both sizes should be above 0");
        // The order of these initialisers matters: ReadSlot looks up names that ReadBone added,
        // and ReadAnimation needs both tables full.
        return new(name)
        {
            Size = size,
            Bones = [.. Members("bones").Select(ReadBone)],
            Slots = [.. Members("slots").Select(ReadSlot)],
            Skins = Members("skins").ToDictionary(static skin => skin.Name,
                skin => skin.Members.ToDictionary(art => ReadPicture(art, art.Name), art => ReadPicture(art, art.Text))),
            Animations = Members("animations").ToDictionary(static animation => animation.Name, ReadAnimation),
        };
    }

    IReadOnlyList<JsonPart> Members(string name) => file.Get(name)?.Members ?? [];

    Rig.Bone ReadBone(JsonPart bone)
    {
        // Animations address a bone as 'head turn', split at the space, so a name with a space
        // could not be found there.
        if (bone.Name.Contains(' '))
            throw bone.Wrong($"a name is one word, so '{bone.Name}' could be '{bone.Name.Replace(' ', '-')}'");
        bone.Allow("joint", "parent");
        // Only bones read earlier are in the table, so a parent's index is always lower than its
        // child's and no bone can be above itself. RigPose.Finish relies on this. A bone without a
        // parent gets -1.
        int parent = bone.Get("parent") is { } above ? Find(above, above.Text, _bones, "bone above this one") : -1;
        Vector2 joint = (bone.Get("joint") ?? throw bone.Wrong($"'{bone.Name}' needs the point it turns around: \"joint\": [120, 80]")).Point;
        // The count before adding is the bone's position in the Bones array. A name used twice
        // makes Add throw.
        _bones.Add(bone.Name, _bones.Count);
        return new(bone.Name, parent, joint);
    }

    Rig.Slot ReadSlot(JsonPart slot)
    {
        slot.Allow("bone", "art", "shift", "mirror", "color");
        // Without a 'bone' entry the slot hangs on the bone that shares its name, and it is an
        // error if there is none.
        int bone = slot.Get("bone") is { } named ? Find(named, named.Text, _bones, "bone") : Find(slot, slot.Name, _bones, "bone");
        Matrix3x2 place = Matrix3x2.Identity;
        if (slot.Get("mirror") is { } mirror)
            place = new(-1, 0, 0, 1, 2 * mirror.Number, 0);
        if (slot.Get("shift") is { } shift)
            place *= Matrix3x2.CreateTranslation(shift.Point);
        Color color = Color.White;
        if (slot.Get("color") is { } tint && !Color.TryParse(tint.Text, out color))
            throw tint.Wrong($"'{tint.Text}' is no colour; expected one such as #ff8800");
        _slots.Add(slot.Name, _slots.Count);
        // Without 'art' the slot's own name is the picture. That way skips ReadArt, so a slot
        // named 'none' looks for a picture of that name.
        return new(slot.Name, bone, slot.Get("art") is { } art ? ReadArt(art, art.Text) : ReadPicture(slot, slot.Name), place, color);
    }

    /// <summary>
    /// Null stands for showing no picture, which is different from the placeholder for a missing
    /// one.
    /// </summary>
    Picture? ReadArt(JsonPart part, string name) => name is "" or "none" ? null : ReadPicture(part, name);

    /// <summary>One that is missing is reported and shown as such; the others are still worth seeing.</summary>
    Picture ReadPicture(JsonPart part, string name)
    {
        if (Assets.Has<Picture>(_folder + name))
            return Assets.Get<Picture>(_folder + name);
        // The folder is cut off so that the hint compares names as they are written in the file.
        IEnumerable<string> there = Assets.Names<Picture>().Where(n => n.StartsWith(_folder)).Select(n => n[_folder.Length..]);
        Log.Error(part.Wrong($"there is no picture '{_folder}{name}'{Hint.Closest(name, there)}").Message);
        return Picture.Placeholder;
    }

    /// <summary>
    /// The part serves only to say where the unknown name was written.
    /// </summary>
    static int Find(JsonPart part, string name, Dictionary<string, int> all, string what) => all.TryGetValue(name, out int index) ? index
        : throw part.Wrong($"there is no {what} called '{name}'{Hint.Closest(name, all.Keys)}");

    RigAnimation ReadAnimation(JsonPart animation)
    {
        List<(int, Track)> turns = [], moves = [], scales = [], colors = [], orders = [];
        List<(int, (float, Picture?)[])> arts = [];
        (float Time, string Name)[] events = [];
        // Grows to the latest key or event. Ends at 0.8 and 1.2 with an event at 1.5 make it 1.5.
        float end = 0;
        foreach (JsonPart part in animation.Members)
        {
            // Left for Track.Length below, which can check it only once the end of everything is
            // known.
            if (part.Name is "length")
                continue;
            if (part.Name is "events")
            {
                events = Track.Events(part);
                // Moments throws rather than return nothing, and its times go up, so the last
                // event exists and is the latest.
                end = Math.Max(end, events[^1].Time);
                continue;
            }
            // Empty pieces are kept, so two spaces in a row make three words and are refused.
            string[] words = part.Name.Split(' ');
            if (words.Length != 2)
                throw part.Wrong($"'{part.Name}' should be 'length', 'events', or a bone or slot and what changes, such as 'head turn'");
            switch (words[1])
            {
                case "turn": Add(turns, _bones, "bone", Track.OfNumbers(part, 1)); break;
                case "move": Add(moves, _bones, "bone", Track.OfNumbers(part, 2)); break;
                // One number serves for both directions here: '2' means '2 2'.
                case "scale": Add(scales, _bones, "bone", Track.OfNumbers(part, 2, alike: true)); break;
                case "color": Add(colors, _slots, "slot", Track.OfColors(part)); break;
                case "order": Add(orders, _slots, "slot", Track.OfNumbers(part, 1)); break;
                case "art":
                    (float Time, Picture?)[] keys = Array.ConvertAll(Track.Moments(part), m => m.Words.Length == 1 ? (m.Time, ReadArt(part, m.Words[0]))
                        : throw part.Wrong($"'{string.Join(' ', m.Words)}' should be the name of one picture, or 'none'"));
                    arts.Add((Find(part, words[0], _slots, "slot"), keys));
                    end = Math.Max(end, keys[^1].Time);
                    break;
                default:
                    string[] kinds = ["turn", "move", "scale", "art", "color", "order"];
                    throw part.Wrong($"'{words[1]}' is nothing that changes{Hint.Closest(words[1], kinds)}; expected {string.Join(", ", kinds)}");
            }

            void Add(List<(int, Track)> to, Dictionary<string, int> owners, string what, Track track)
            {
                to.Add((Find(part, words[0], owners, what), track));
                end = Math.Max(end, track.End);
            }
        }
        // A written length may go beyond the end but not fall short of it; without one, the end is
        // the length.
        return new(animation.Name)
        {
            Length = Track.Length(animation, end), Turns = [.. turns], Moves = [.. moves], Scales = [.. scales],
            Colors = [.. colors], Orders = [.. orders], Arts = [.. arts], Events = events,
        };
    }
}
