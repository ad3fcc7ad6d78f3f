namespace Engine;

/// <summary>Clips and state machines as bytes.</summary>
internal static class MotionCodec
{
    public static void Write(BinaryWriter to, PoseClip a)
    {
        to.Write(a.Length);
        to.Write(a.Loop);
        AssetCodec.WriteEach(to, a.Tracks, static (to, track) =>
        {
            to.Write(track.Path);
            to.Write(track.Property);
            to.Write((byte)track.Style);
            AssetCodec.WriteArray<PoseKey>(to, track.Keys);
        });
        AssetCodec.WriteEach(to, a.Marks, static (to, mark) =>
        {
            to.Write(mark.Time);
            to.Write(mark.Text);
        });
    }

    public static PoseClip Read(BinaryReader from) => new("", from.ReadSingle())
    {
        Loop = from.ReadBoolean(),
        Tracks = AssetCodec.ReadEach(from, static from =>
        {
            var (path, property, style) = (from.ReadString(), from.ReadString(), (KeyStyle)from.ReadByte());
            return new PoseTrack(path, property, AssetCodec.ReadArray<PoseKey>(from), style);
        }),
        Marks = AssetCodec.ReadEach(from, static from => new ClipMark(from.ReadSingle(), from.ReadString())),
    };

    public static void WriteMachine(BinaryWriter to, StateMachine a)
    {
        AssetCodec.WriteEach(to, a.States, static (to, state) =>
        {
            to.Write(state.Name);
            to.Write(state.Clip?.Name ?? "");
            to.Write(state.Speed);
        });
        AssetCodec.WriteEach(to, a.Ways, static (to, way) =>
        {
            to.Write(way.From);
            to.Write(way.To);
            to.Write(way.Trigger);
        });
    }

    public static StateMachine ReadMachine(BinaryReader from, Func<string, Type, Asset?> find)
    {
        var states = AssetCodec.ReadEach(from, from => new MachineState(
            from.ReadString(),
            from.ReadString() is { Length: > 0 } clip ? (PoseClip?)find(clip, typeof(PoseClip)) : null,
            from.ReadSingle()));
        return new StateMachine(states,
            AssetCodec.ReadEach(from, static from => new MachineWay(from.ReadString(), from.ReadString(), from.ReadString())));
    }
}
