using System.Numerics;

namespace Engine;

/// <summary>How a rig stands at one moment, as differences to the way it was drawn.</summary>
sealed class RigPose
{
    record struct Bone(float Turn, Vector2 Move, Vector2 Scale);

    record struct Slot(Color Color, float Order, Picture? Art);

    Rig rig = null!;
    Bone[] bones = [];
    Slot[] slots = [];
    Matrix3x2[] places = [];
    int[] order = [];

    public void Set(Rig rig)
    {
        if (this.rig != rig)
        {
            this.rig = rig;
            bones = new Bone[rig.Bones.Length];
            slots = new Slot[rig.Slots.Length];
            places = new Matrix3x2[rig.Bones.Length];
            order = new int[rig.Slots.Length];
        }
        Array.Fill(bones, new(0, default, Vector2.One));
        for (int i = 0; i < slots.Length; i++)
            slots[i] = new(rig.Slots[i].Color, 0, rig.Slots[i].Art);
    }

    public void Set(RigPose other)
    {
        if (rig != other.rig)
            Set(other.rig);
        other.bones.CopyTo(bones, 0);
        other.slots.CopyTo(slots, 0);
    }

    /// <summary>Takes what an animation changes; the rest stays.</summary>
    public void Apply(RigAnimation animation, float time)
    {
        foreach ((int bone, Track track) in animation.Turns)
            bones[bone].Turn = track.At(time).X;
        foreach ((int bone, Track track) in animation.Moves)
            bones[bone].Move = track.At(time).AsVector2();
        foreach ((int bone, Track track) in animation.Scales)
            bones[bone].Scale = track.At(time).AsVector2();
        foreach ((int slot, Track track) in animation.Colors)
            slots[slot].Color = track.At(time) is var c ? new(c.X, c.Y, c.Z, c.W) : default;
        foreach ((int slot, Track track) in animation.Orders)
            slots[slot].Order = track.At(time).X;
        foreach ((int slot, (float Time, Picture? Art)[] keys) in animation.Arts)
        {
            int last = keys.Length - 1;
            while (last > 0 && keys[last].Time > time)
                last--;
            slots[slot].Art = keys[last].Art;
        }
    }

    /// <summary>Goes that part of the way to another pose.</summary>
    public void Blend(RigPose to, float share)
    {
        for (int i = 0; i < bones.Length; i++)
        {
            ref Bone bone = ref bones[i];
            ref readonly Bone other = ref to.bones[i];
            bone = new(float.Lerp(bone.Turn, other.Turn, share), Vector2.Lerp(bone.Move, other.Move, share), Vector2.Lerp(bone.Scale, other.Scale, share));
        }
        for (int i = 0; i < slots.Length; i++)
        {
            ref Slot slot = ref slots[i];
            ref readonly Slot other = ref to.slots[i];
            slot.Color = Color.Lerp(slot.Color, other.Color, share);
            if (share >= 0.5f)
                (slot.Art, slot.Order) = (other.Art, other.Order);
        }
    }

    /// <summary>Works out where everything stands, once the pose is complete.</summary>
    public void Finish()
    {
        for (int i = 0; i < bones.Length; i++)
        {
            ref readonly Rig.Bone bone = ref rig.Bones[i];
            // The drawing counts y downwards, animations count it upwards.
            Vector2 move = new(bones[i].Move.X, -bones[i].Move.Y);
            places[i] = Matrix3x2.CreateTranslation(-bone.Joint)
                * Matrix3x2.CreateScale(bones[i].Scale)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(-bones[i].Turn))
                * Matrix3x2.CreateTranslation(bone.Joint + move);
            if (bone.Parent >= 0)
                places[i] *= places[bone.Parent];
        }
        for (int i = 0; i < order.Length; i++)
        {
            int at = i;
            for (; at > 0 && order[at - 1] + slots[order[at - 1]].Order > i + slots[i].Order; at--)
                order[at] = order[at - 1];
            order[at] = i;
        }
    }

    /// <summary>The slots from back to front.</summary>
    public ReadOnlySpan<int> Order => order;

    public Picture? ArtOf(int slot) => slots[slot].Art;

    public Color ColorOf(int slot) => slots[slot].Color;

    /// <summary>From the drawing as it was made to the drawing as it stands.</summary>
    public Matrix3x2 PlaceOf(int bone) => bone < 0 ? Matrix3x2.Identity : places[bone];
}
