using System.Numerics;

namespace Client;

/// <summary>How many soldiers a crowd has, and where each stands.</summary>
public static class ImposterFormation
{
    internal const float WallHeight = 15.9f;

    /// <summary>Where along x the wall's outer side stands.</summary>
    internal const float WallFace = 0.5f;

    /// <summary>Larger than life, as the engines of war are, to be made out from the far camera.</summary>
    internal const float SoldierScale = 1.9f;

    // A troop fills its stretch of the line, and grows in depth.
    private const int Files = 9;
    private const int HorseFiles = 7;
    private const int FilesAtGate = 5;
    private const int MostRanksOnWall = 5;

    // Along z, and along x.
    private static readonly float[] _gates = [0, -122, 122];
    private static readonly (float Inner, float Outer) _gateway = (-13, 5);
    private const float HalfGate = 24;
    private const float HalfGateway = 5.4f;

    private const float WallMiddle = -6;
    private const float HalfWall = 5;

    // How far a crowd reaches from its middle.
    private const float HalfFront = 8.4f;
    private const float HalfDepth = 4.6f;

    // Side by side, and from rank to rank.
    private static readonly Vector3 _footSpacing = new(2.1f, 0, 2.3f);
    private static readonly Vector3 _horseSpacing = new(2.7f, 0, 4.2f);

    // A formation has three ranks, and one more for each of these power levels that it exceeds.
    private static readonly int[] _levels = [36, 39, 42, 45, 48, 51];

    private enum Place { Ground, Gate, Wall }

    // Soldiers by ranks. The gate is narrow, and the wall holds only so many.
    private static readonly Dictionary<(CCMiliType Arm, Place Place), Func<int, int>> _counts = new()
    {
        [(CCMiliType.CC_DllMT_QiangBing, Place.Ground)] = ranks => (ranks + 1) * Files,
        [(CCMiliType.CC_DllMT_QiangBing, Place.Gate)] = ranks => ranks * FilesAtGate,
        [(CCMiliType.CC_DllMT_QiangBing, Place.Wall)] = OnWall,
        [(CCMiliType.CC_DllMT_GongBing, Place.Ground)] = ranks => (ranks + 1) * Files,
        [(CCMiliType.CC_DllMT_GongBing, Place.Gate)] = ranks => ranks * FilesAtGate,
        [(CCMiliType.CC_DllMT_GongBing, Place.Wall)] = OnWall,
        [(CCMiliType.CC_DllMT_QiBing, Place.Ground)] = ranks => ranks * HorseFiles,
        [(CCMiliType.CC_DllMT_QiBing, Place.Gate)] = ranks => ranks * 3,
        [(CCMiliType.CC_DllMT_QiBing, Place.Wall)] = ranks => ranks,
    };

    public static int FormationCount(CCMiliType miliType, Vector3 pos, int nZhanli)
    {
        var level = SYSInfoSystem.Instance().GetZhanliLevel(nZhanli);
        var ranks = 3 + _levels.Count(limit => level > limit);
        return _counts.TryGetValue((miliType, PlaceOf(pos)), out var count) ? count(ranks) : 0;
    }

    /// <summary>Where a soldier stands from the middle of its crowd, which looks along z.</summary>
    internal static Vector3 Slot(CCMiliType arm, int index, int count, Vector3 pos)
    {
        var files = PlaceOf(pos) switch
        {
            Place.Gate => FilesAtGate,
            Place.Wall => Math.Max(Math.Min((count + 1) / 2, Files), (count + MostRanksOnWall - 1) / MostRanksOnWall),
            _ => arm == CCMiliType.CC_DllMT_QiBing ? HorseFiles : Files,
        };
        var ranks = (count + files - 1) / files;
        return new Vector3(index % files - (files - 1) / 2f, 0, (ranks - 1) / 2f - index / files)
            * (arm == CCMiliType.CC_DllMT_QiBing ? _horseSpacing : _footSpacing);
    }

    /// <summary>
    /// Where a soldier of a crowd stands. Those on the wall keep to it, shoulder to shoulder when they face along it; those in a
    /// gateway keep to its way, and spread again behind. Elsewhere the wall stops them.
    /// </summary>
    internal static Vector3 Stand(Vector3 slot, Vector3 middle, Quaternion facing)
    {
        var place = middle + Vector3.Transform(slot, facing);
        var (across, ahead) = (Vector3.Transform(Vector3.UnitX, facing), Vector3.Transform(Vector3.UnitZ, facing));
        if (middle.Y > WallHeight)
        {
            place.X = Squeeze(middle.X, place.X, WallMiddle, HalfWall, Reach(across.X, ahead.X));
            return place;
        }

        var gate = Array.FindIndex(_gates, gate => MathF.Abs(middle.Z - gate) < HalfGate);
        if (gate < 0)
        {
            place.X += AsideOfWall(middle.X, Reach(across.X, ahead.X));
            return place;
        }

        var room = HalfGateway + MathF.Max(MathF.Max(_gateway.Inner - place.X, place.X - _gateway.Outer), 0);
        if (room < HalfGate)
        {
            place.Z = Squeeze(middle.Z, place.Z, _gates[gate], room, Reach(across.Z, ahead.Z));
        }

        return place;

        static float Reach(float across, float ahead) => (MathF.Abs(across) * HalfFront) + (MathF.Abs(ahead) * HalfDepth);
    }

    private static float AsideOfWall(float crowd, float reach) => crowd < WallMiddle
        ? MathF.Min(_gateway.Inner - reach - crowd, 0)
        : MathF.Max(WallFace + reach - crowd, 0);

    // Moves a crowd into the room around a middle, and closes its soldiers up where it reaches further than that.
    private static float Squeeze(float crowd, float place, float middle, float room, float reach)
    {
        var half = MathF.Min(reach, room);
        return middle + Math.Clamp(crowd - middle, half - room, room - half) + ((place - crowd) * half / reach);
    }

    private static int OnWall(int ranks) => Math.Min(Files * MostRanksOnWall, (2 * Files) + (3 * ranks));

    private static Place PlaceOf(Vector3 pos) => pos.Y > WallHeight ? Place.Wall
        : pos is { X: > -26 and < 5.5f, Z: > 110 or < -110 or (> -24 and < 24) } ? Place.Gate
        : Place.Ground;
}
