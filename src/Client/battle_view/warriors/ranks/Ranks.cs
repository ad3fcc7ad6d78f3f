using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// Makes an army of a troop's dozen units: the first becomes the general under his standard, and every other one gets a squad.
/// The squads keep their ranks while the units run out to fight, and each falls with its unit. They are there only to be seen.
/// Units turn at once and commanders move in jerks; their figures follow them smoothly.
/// </summary>
public partial class Ranks : Component
{
    /// <summary>
    /// Rates per second at which the general closes in on his unit, the ranks turn,
    /// and a single man turns.
    /// </summary>
    private const float Following = 6, Wheeling = 2, Turning = 9;

    /// <summary>Metres that a general keeps free, and beyond which two troops never touch.</summary>
    private const float GeneralsRoom = 2.6f, Apart = 28;

    /// <summary>The fallen sink into the grass in their last second, by this many times their scale.</summary>
    private const float SinksFrom = UnitFSMStateDeath.SecondsLying - 1.2f, Sinking = .7f;

    /// <summary>Standards fly across the battle camera's view, wherever their bearers turn.</summary>
    private const float Wind = MathF.PI * .75f;

    /// <summary>
    /// Men who turn and fight need new flat pictures all the time, and a full sheet of those costs a frame;
    /// so only far ones get them.
    /// </summary>
    private const float FlatFrom = 52;

    private static readonly List<Ranks> _onField = [];

    /// <summary>The general first.</summary>
    private List<Figure> _figures = [];
    private Rider? _rider;
    private Crowd _standard = null!;
    private bool _blue;
    private Vector3 _place;
    private float _heading;
    private bool _fallen;
    private (int Flying, int Falling) _standardClips;

    /// <summary>Seconds by which this standard is ahead of others.</summary>
    private float _flutter;

    private BakedDrawable General => _figures[0].Drawn;

    /// <summary>
    /// For a troop whose units have their scale and place.
    /// One that was mustered before starts over; engines stay as they are.
    /// </summary>
    /// <param name="units">The commander first.</param>
    /// <param name="slots">Of a full troop, seen from the commander;
    /// null on the formation grid, whose cells have no room for squads.</param>
    /// <param name="card">The picture of the general's card, whose head he gets.</param>
    /// <param name="rank">Of the soldiers, which the standard tells.</param>
    public static void Muster(
        IReadOnlyList<SceneObject> units, IReadOnlyList<Vector3>? slots, ESide side, string? card = null, int rank = 1)
    {
        if (units[0].Get<TroopFigure>() is { } look)
        {
            units[0].GetOrAdd<Ranks>().Form(look, units, slots, side, card, Math.Clamp(rank, 1, TroopOutfit.Ranks));
        }
    }

    protected override void OnSwitchedOn()
    {
        _flutter = Whim(_onField.Count);
        _onField.Add(this);
    }

    protected override void OnSwitchedOff()
    {
        _onField.Remove(this);
        Throng.Forget();
    }

    protected override void OnAfterFrame()
    {
        // The dyes of the side and the darkness of a skill are put on the units.
        if (_men.SharedMaterial != General.SharedMaterial)
        {
            _men.SharedMaterial = _standard.SharedMaterial = _rider!.Head.SharedMaterial = General.SharedMaterial;
        }

        _fallen = General.Clip == "die";
        if (!_fallen)
        {
            var push = _places.Count > 0 ? PushOfGenerals() : default;
            _place = _places.Count > 0 ? Vector3.Lerp(_place, Transform.Position + push, Share(Following)) : Transform.Position;
            Wheel(General.Clip.StartsWith("attack", StringComparison.Ordinal));
        }

        foreach (var figure in _figures)
        {
            Show(figure, figure == _figures[0]);
        }

        _rider!.Follow();
        Bear(ref _standard.Units[0]);
        LeadSquads();
    }

    private static float Whim(int number) => number * .618f % 1;

    private static float Share(float timesASecond) => MathF.Min(1, timesASecond * FrameTime.Delta);

    private static float YawOf(Vector3 way) => MathF.Atan2(way.X, way.Z);

    private static float Turned(float yaw, float towards, float timesASecond) =>
        yaw + (MathF.IEEERemainder(towards - yaw, MathF.Tau) * Share(timesASecond));

    internal static Vector3 Away(Vector3 place, Vector3 from, float room) =>
        (place - from).LengthSquared() is > 0 and var square && square < room * room
            ? (place - from) * ((room / MathF.Sqrt(square)) - 1)
            : default;

    private void Form(TroopFigure look, IReadOnlyList<SceneObject> units, IReadOnlyList<Vector3>? slots, ESide side, string? card,
        int rank)
    {
        // A boss and his men are larger than others; smaller ones would be lost.
        var larger = MathF.Max(1, Transform.LocalScale.Y / TroopOutfit.Scale);
        (_blue, _place) = (side == ESide.SIDE_Blue, Transform.Position);
        _heading = _blue ? -MathF.PI / 2 : MathF.PI / 2;
        _figures = [.. units.Select(unit => new Figure(unit, unit.GetBelow<BakedDrawable>(true)!) { Yaw = _heading })];
        foreach (var (i, figure) in _figures.Index())
        {
            var size = (i == 0 ? look.GeneralSize : look.ManSize) * larger * TroopOutfit.Scale;
            (figure.Drawn.Transform.LocalScale, figure.Drawn.FlatFrom) =
                (new Vector3(size / figure.Unit.Transform.LocalScale.Y), FlatFrom);
        }

        (General.Model, General.FlatFrom) = (look.General, float.PositiveInfinity);
        (_rider ??= new Rider(General)).Become(card);
        _standard = _standard.OrNull() ?? Owner.Add<Crowd>();
        (_standard.Model, _standard.Count) = (look.Standard, 0);
        _standardClips = (look.Standard.Clip(TroopOutfit.ClipOfRank("idle", rank)),
            look.Standard.Clip(TroopOutfit.ClipOfRank("die", rank)));
        _standard.Add(new CrowdUnit
        {
            Yaw = Wind,
            Scale = look.GeneralSize * larger * TroopOutfit.Scale,
            Colour = Color32.White,
            AlwaysModel = true,
        });
        FormSquads(look, slots, larger);
    }

    /// <summary>A unit faces where it last went; ranks that fight face the nearest enemy.</summary>
    private void Wheel(bool fighting)
    {
        var (way, nearest) = (Transform.Forward, float.MaxValue);
        foreach (var troop in _onField)
        {
            if (fighting && !troop._fallen && troop._blue != _blue && Vector3.DistanceSquared(troop._place, _place) is var square
                && square < nearest)
            {
                (way, nearest) = (troop._place - _place, square);
            }
        }

        _heading = Turned(_heading, YawOf(way), Wheeling);
    }

    /// <summary>A man who waits or shoots looks the way his ranks face.</summary>
    private void Show(Figure figure, bool isGeneral)
    {
        var (drawn, clip) = (figure.Drawn, figure.Drawn.Clip);
        var inRank = clip is "idle" or "idle1" or "hit" || (clip == "attack2" && General.Clip == clip);
        figure.Yaw = isGeneral
            ? _heading
            : Turned(figure.Yaw, inRank ? _heading : YawOf(figure.Unit.Transform.Forward), clip == "die" ? Wheeling : Turning);
        figure.Lain = clip == "die" ? figure.Lain + (figure.IsFrozen ? 0 : FrameTime.Delta) : 0;
        drawn.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, figure.Yaw);
        drawn.Transform.Position =
            (isGeneral ? _place : figure.Unit.Transform.Position) with { Y = -figure.Sunk * drawn.Transform.WorldScale.Y };
    }

    private void Bear(ref CrowdUnit standard)
    {
        (standard.Clip, standard.Time) = _fallen
            ? (_standardClips.Falling, General.Time)
            : (_standardClips.Flying, FrameTime.Now + _flutter);
        standard.Position = General.Transform.Position - (General.Transform.Forward * standard.Scale * .55f);
    }

    /// <summary>The rules let troops stand on one spot; their generals keep a horse's length apart.</summary>
    private Vector3 PushOfGenerals()
    {
        Vector3 push = default;
        foreach (var troop in _onField)
        {
            var aside = Vector3.UnitZ * (Id > troop.Id ? .1f : -.1f);
            push += troop == this || troop._fallen
                ? default
                : Away(Transform.Position + aside, troop.Transform.Position, GeneralsRoom * 2.4f) / 2;
        }

        return push;
    }

    private sealed class Figure(SceneObject unit, BakedDrawable drawn)
    {
        public readonly SceneObject Unit = unit;
        public readonly BakedDrawable Drawn = drawn;
        public float Yaw;

        /// <summary>Seconds since it fell.</summary>
        public float Lain;

        /// <summary>The fight stands still for a skill.</summary>
        public bool IsFrozen => Drawn.Owner.Get<ClipPlayer>()?[Drawn.Clip]?.Speed == 0;

        public float Sunk => MathF.Max(0, Lain - SinksFrom) * Sinking;
    }
}
