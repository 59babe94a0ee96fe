/*
 * Keeps turn, move and scale for each bone and colour, order and picture for each slot, and works
 * out matrices and a drawing order from them. Set comes first, since it sizes the arrays; Apply
 * and Blend then alter the pose, and Finish comes last, because Order and PlaceOf show only what
 * its latest run worked out. Bones and slots are matched by index, so animations and blended poses
 * must belong to the same rig.
 */
using System.Numerics;

namespace Engine;

/// <summary>How a rig stands at one moment, as differences to the way it was drawn.</summary>
sealed class RigPose
{
    record struct Bone(float Turn, Vector2 Move, Vector2 Scale);

    record struct Slot(Color Color, float Order, Picture? Art);

    Rig _rig = null!;
    Bone[] _bones = [];
    Slot[] _slots = [];
    Matrix3x2[] _places = [];
    int[] _order = [];

    public void Set(Rig rig)
    {
        // The arrays are kept while the rig stays the same, so going back to its drawn pose
        // allocates nothing new.
        if (this._rig != rig)
        {
            this._rig = rig;
            _bones = new Bone[rig.Bones.Length];
            _slots = new Slot[rig.Slots.Length];
            _places = new Matrix3x2[rig.Bones.Length];
            _order = new int[rig.Slots.Length];
        }
        // Scale rests at one: a default Bone would have scale zero and collapse onto its joint.
        Array.Fill(_bones, new(0, default, Vector2.One));
        for (int i = 0; i < _slots.Length; i++)
            _slots[i] = new(rig.Slots[i].Color, 0, rig.Slots[i].Art);
    }

    public void Set(RigPose other)
    {
        if (_rig != other._rig)
            Set(other._rig);
        // Matrices and drawing order are not copied, so this pose needs its own Finish.
        other._bones.CopyTo(_bones, 0);
        other._slots.CopyTo(_slots, 0);
    }

    /// <summary>Takes what an animation changes; the rest stays.</summary>
    public void Apply(RigAnimation animation, float time)
    {
        foreach ((int bone, Track track) in animation.Turns)
            _bones[bone].Turn = track.At(time).X;
        foreach ((int bone, Track track) in animation.Moves)
            _bones[bone].Move = track.At(time).AsVector2();
        foreach ((int bone, Track track) in animation.Scales)
            _bones[bone].Scale = track.At(time).AsVector2();
        foreach ((int slot, Track track) in animation.Colors)
            _slots[slot].Color = track.At(time) is var c ? new(c.X, c.Y, c.Z, c.W) : default;
        foreach ((int slot, Track track) in animation.Orders)
            _slots[slot].Order = track.At(time).X;
        foreach ((int slot, (float Time, Picture? Art)[] keys) in animation.Arts)
        {
            // Searches backwards for the last key reached: with keys at 0, 0.4 and 1, time 0.5
            // gives the one at 0.4. Before the first key, its picture already counts.
            int last = keys.Length - 1;
            while (last > 0 && keys[last].Time > time)
                last--;
            _slots[slot].Art = keys[last].Art;
        }
    }

    /// <summary>Goes that part of the way to another pose.</summary>
    public void Blend(RigPose to, float share)
    {
        for (int i = 0; i < _bones.Length; i++)
        {
            ref Bone bone = ref _bones[i];
            ref readonly Bone other = ref to._bones[i];
            // Turns mix as plain numbers, not the short way round: half way from 350 to 10 is 180.
            bone = new(float.Lerp(bone.Turn, other.Turn, share), Vector2.Lerp(bone.Move, other.Move, share), Vector2.Lerp(bone.Scale, other.Scale, share));
        }
        for (int i = 0; i < _slots.Length; i++)
        {
            ref Slot slot = ref _slots[i];
            ref readonly Slot other = ref to._slots[i];
            slot.Color = Color.Lerp(slot.Color, other.Color, share);
            if (share >= 0.5f)
                (slot.Art, slot.Order) = (other.Art, other.Order);
        }
    }

    /// <summary>Works out where everything stands, once the pose is complete.</summary>
    public void Finish()
    {
        for (int i = 0; i < _bones.Length; i++)
        {
            ref readonly Rig.Bone bone = ref _rig.Bones[i];
            // The drawing counts y downwards, animations count it upwards.
            Vector2 move = new(_bones[i].Move.X, -_bones[i].Move.Y);
            // Factors apply from left to right: the joint goes to the origin, so that scale and
            // turn happen around it, then back with the move added.
            _places[i] = Matrix3x2.CreateTranslation(-bone.Joint)
                * Matrix3x2.CreateScale(_bones[i].Scale)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(-_bones[i].Turn))
                * Matrix3x2.CreateTranslation(bone.Joint + move);
            // The parent's matrix must be complete by now, so parents have to stand before their
            // children in the rig.
            if (bone.Parent >= 0)
                _places[i] *= _places[bone.Parent];
        }
        for (int i = 0; i < _order.Length; i++)
        {
            // Insertion sort by slot index plus Order; equal sums keep the order of the slots.
            // With three slots, an Order of 1 on slot 0 only ties with slot 1 and changes nothing,
            // while 1.5 gives 1, 0, 2.
            int at = i;
            for (; at > 0 && _order[at - 1] + _slots[_order[at - 1]].Order > i + _slots[i].Order; at--)
                _order[at] = _order[at - 1];
            _order[at] = i;
        }
    }

    /// <summary>The slots from back to front.</summary>
    public ReadOnlySpan<int> Order => _order;

    public Picture? ArtOf(int slot) => _slots[slot].Art;

    public Color ColorOf(int slot) => _slots[slot].Color;

    /// <summary>From the drawing as it was made to the drawing as it stands.</summary>
    public Matrix3x2 PlaceOf(int bone) => bone < 0 ? Matrix3x2.Identity : _places[bone];
}
