using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// Makes an army of a troop's dozen units: the first becomes the general under his standard, and every other one gets a squad.
/// The squads keep their ranks while the units run out to fight, and each falls with its unit. Only the eye knows of them.
/// </summary>
public class Ranks : Component
{
    /// <summary>The scale that troops give their units. Some battles leave them at 1, and must look the same.</summary>
    private const float UnitScale = 1.4f;

    /// <summary>How many times a second a man makes up the way to his place, freely and in a throng; a push; and the ranks a turn.</summary>
    private const float Haste = 7, HasteInThrong = 1, Yielding = 7, Wheeling = 2;

    /// <summary>Metres that ranks press forward in a fight, and how deep those stand who strike.</summary>
    private const float Surge = 1, FrontRanks = 3;

    /// <summary>Metres that a general keeps free, and beyond which two troops never touch.</summary>
    private const float GeneralsRoom = 2.6f, Apart = 28;

    private const float TopSpeed = 12, SecondsToChangeClip = .2f;

    /// <summary>How much men turn as they fall, so that a squad doesn't lie in rank and file.</summary>
    private const float Tumbling = 22;

    /// <summary>Standards fly across the battle camera's view, wherever their bearers turn.</summary>
    private const float Wind = MathF.PI * .75f;

    /// <summary>Men who turn and fight need new flat pictures all the time, and a full sheet of those costs a frame; so only far ones get them.</summary>
    private const float FlatFrom = 52;

    private static readonly List<Ranks> _onField = [];

    private readonly List<(BakedDrawable Unit, Vector3 Place)> _places = [];
    private BakedDrawable _general = null!;
    private Crowd _men = null!;
    private Crowd _standard = null!;
    private bool _blue;
    private Vector3 _place;
    private float _heading;
    private float _room;
    private bool _fallen;

    /// <summary>For a troop whose units have their scale and place. One that was mustered before starts anew; engines stay as they are.</summary>
    /// <param name="units">The commander first.</param>
    /// <param name="slots">Of the units, seen from the commander; null on the formation grid, whose cells have no room for squads.</param>
    public static void Muster(IReadOnlyList<SceneObject> units, IReadOnlyList<Vector3>? slots, ESide side)
    {
        if (units[0].Get<TroopFigure>() is { } look)
        {
            units[0].GetOrAdd<Ranks>().Form(look, units, slots, side);
        }
    }

    protected override void OnSwitchedOn() => _onField.Add(this);

    protected override void OnSwitchedOff() => _onField.Remove(this);

    protected override void OnAfterFrame()
    {
        // The dyes of the side and the darkness of a skill are put on the units.
        if (_men.SharedMaterial != _general.SharedMaterial)
        {
            _men.SharedMaterial = _standard.SharedMaterial = _general.SharedMaterial;
        }

        var clip = _general.Clip;
        (_place, _fallen) = (Transform.Position, clip == "die");
        ref var standard = ref _standard.Units[0];
        (standard.Clip, standard.Time) = _fallen ? (_standard.Model!.Clip("die"), _general.Time) : (_standard.Model!.Clip("idle"), FrameTime.Now + Whim(Id));
        if (!_fallen)
        {
            Wheel(clip.StartsWith("attack", StringComparison.Ordinal));
            standard.Position = _place - (_general.Transform.Forward * standard.Scale * .55f);
        }

        for (var i = 0; i < _places.Count; i++)
        {
            Lead(ref _men.Units[i], _places[i].Unit, _places[i].Place, Whim(i));
        }
    }

    private static float Whim(int number) => number * .618f % 1;

    private static float Share(float timesASecond) => MathF.Min(1, timesASecond * FrameTime.Delta);

    private static Vector3 Away(Vector3 place, Vector3 from, float room) =>
        (place - from).LengthSquared() is > 0 and var square && square < room * room ? (place - from) * ((room / MathF.Sqrt(square)) - 1) : default;

    private void Form(TroopFigure look, IReadOnlyList<SceneObject> units, IReadOnlyList<Vector3>? slots, ESide side)
    {
        var larger = MathF.Max(1, Transform.LocalScale.Y / UnitScale);
        var figures = units.Select(unit => unit.GetBelow<BakedDrawable>(true)!).ToList();
        foreach (var (i, figure) in figures.Index())
        {
            figure.Transform.LocalScale = new Vector3((i == 0 ? look.GeneralSize : look.ManSize) * larger * UnitScale / units[i].Transform.LocalScale.Y);
            figure.FlatFrom = FlatFrom;
        }

        (_general, _blue, _room) = (figures[0], side == ESide.SIDE_Blue, look.Gap.X * larger * .48f);
        (_general.Model, _heading) = (look.General, _blue ? -MathF.PI / 2 : MathF.PI / 2);
        (_men, _standard) = (_men.OrNull() ?? Owner.Add<Crowd>(), _standard.OrNull() ?? Owner.Add<Crowd>());
        (_men.Model, _men.FlatFrom, _men.Count, _standard.Model, _standard.Count) = (figures[^1].Model, FlatFrom, 0, look.Standard, 0);
        _standard.Add(new CrowdUnit { Yaw = Wind, Scale = look.GeneralSize * larger * UnitScale, Colour = Color32.White, AlwaysModel = true });
        _places.Clear();
        for (var i = 1; i < units.Count && slots is not null; i++)
        {
            foreach (var place in look.Squad)
            {
                _places.Add((figures[i], (slots[i] + place) * larger));
                _men.Add(new CrowdUnit { Position = units[i].Transform.Position, Scale = look.ManSize * larger * UnitScale, Colour = Color32.White });
            }
        }
    }

    /// <summary>A unit faces where it last went; ranks that fight face the nearest enemy.</summary>
    private void Wheel(bool fighting)
    {
        var (way, nearest) = (Transform.Forward, float.MaxValue);
        foreach (var troop in _onField)
        {
            if (fighting && !troop._fallen && troop._blue != _blue && Vector3.DistanceSquared(troop._place, _place) is var square && square < nearest)
            {
                (way, nearest) = (troop._place - _place, square);
            }
        }

        _heading += MathF.IEEERemainder(MathF.Atan2(way.X, way.Z) - _heading, MathF.Tau) * Share(Wheeling);
        _general.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _heading);
    }

    private void Lead(ref CrowdUnit man, BakedDrawable unit, Vector3 place, float whim)
    {
        var struck = unit.Clip is "die" or "hit";
        var (clip, time, fights) = struck ? (unit.Clip, unit.Time - (whim * .25f), false) : (_general.Clip, _general.Time, _general.Clip == "attack1");
        man.Hidden = !unit.Transform.Parent!.Owner.Active;
        if (!struck)
        {
            var way = _place + Vector3.Transform(place + (Vector3.UnitZ * (fights ? Surge : 0)), _general.Transform.Rotation) - man.Position;
            var push = PushOn(man.Position);
            var step = (way * Share(push == default ? Haste : HasteInThrong)) + (push * Share(Yielding));
            man.Position += step * MathF.Min(1, TopSpeed * FrameTime.Delta / (step.Length() + 1e-6f));
            man.Yaw = _heading;

            // Blows fall as they come, steps and volleys keep time, and who can't reach the enemy holds his weapon up.
            (clip, time) = fights && place.Z < -FrontRanks && push == default ? ("idle1", FrameTime.Now + whim) : (clip, time + (whim * (fights ? 1 : .2f)));
        }
        else if (clip == "die")
        {
            man.Yaw += (whim - .5f) * Tumbling * MathF.Max(0, .6f - unit.Time) * FrameTime.Delta;
        }

        if (_men.Model!.Clip(clip) is >= 0 and var next && next != man.Clip)
        {
            (man.FadeClip, man.FadeTime, man.Fade, man.Clip) = (man.Clip, man.Time, 1, next);
        }

        (man.Time, man.Fade) = (time, MathF.Max(0, man.Fade - (FrameTime.Delta / SecondsToChangeClip)));
    }

    /// <summary>The rules let troops stand in each other, so their men make room.</summary>
    private Vector3 PushOn(Vector3 place)
    {
        Vector3 push = default;
        foreach (var troop in _onField)
        {
            if (troop == this || troop._fallen || Vector3.DistanceSquared(troop._place, _place) > Apart * Apart)
            {
                continue;
            }

            push += Away(place, troop._place, _room + GeneralsRoom);
            var lying = troop._men.Model!.Clip("die");
            foreach (ref readonly var other in troop._men.Units.AsSpan(0, troop._men.Count))
            {
                push += other.Clip == lying ? default : Away(place, other.Position, _room + troop._room);
            }
        }

        return push;
    }
}
