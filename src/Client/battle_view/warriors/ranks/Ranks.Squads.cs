using System.Numerics;
using Engine;

namespace Client;

/// <summary>The men who stand in the ranks for the units.</summary>
public partial class Ranks
{
    /// <summary>Rates per second at which a man closes in on his place, freely and in a throng, and yields to a push.</summary>
    private const float Haste = 7, HasteInThrong = 1, Yielding = 7;

    /// <summary>Metres that ranks press forward in a fight, and how deep those stand who strike.</summary>
    private const float Surge = 1, FrontRanks = 3;

    /// <summary>Metres a second: the most; from which a man is seen to run; and down to which he goes on running.</summary>
    private const float TopSpeed = 12, RunsFrom = 2.4f, RunsTo = 1.2f;

    /// <summary>
    /// How much men turn as they fall, so that a squad doesn't lie in rank and file;
    /// and how fast a charge throws them back.
    /// </summary>
    private const float Tumbling = 22, Recoil = 9;

    private const float SecondsToChangeClip = .2f;

    /// <summary>Of the squads that a low quality leaves out, one in this many is there all the same.</summary>
    private const int KeptOneIn = 3;

    private readonly List<Place> _places = [];
    private Crowd _men = null!;

    /// <summary>Troops that are near enough to be touched.</summary>
    private readonly List<Ranks> _near = [];

    /// <summary>Metres that a man keeps free.</summary>
    internal float Room { get; private set; }

    /// <summary>Where the living men are.</summary>
    internal IEnumerable<Vector3> Standing
    {
        get
        {
            var lying = _men.Model!.Clip("die");
            for (var i = 0; i < _men.Count; i++)
            {
                if (_men.Units[i].Clip != lying)
                {
                    yield return _men.Units[i].Position;
                }
            }
        }
    }

    private void FormSquads(TroopFigure look, IReadOnlyList<Vector3>? slots, float larger)
    {
        _men = _men.OrNull() ?? Owner.Add<Crowd>();
        (_men.Model, _men.FlatFrom, _men.Count) = (_figures[^1].Drawn.Model, FlatFrom, 0);
        Room = look.Gap.X * larger * .48f;
        _places.Clear();
        var soldiers = _figures.Count - 1;
        var squads = slots is null || soldiers == 0 ? 0 : soldiers + (Math.Max(0, slots.Count - 1 - soldiers) / KeptOneIn);
        for (var squad = 0; squad < squads; squad++)
        {
            // A squad without a unit of its own falls with one of the last, and has a man where that unit would stand.
            var leader = _figures[squad < soldiers ? squad + 1 : soldiers - (squad % soldiers)];
            foreach (var offset in squad < soldiers ? look.Squad : look.Squad.Append(default))
            {
                _places.Add(new Place(leader, (slots![squad + 1] + offset) * larger));
                var stands = _place
                    + Vector3.Transform(_places[^1].Offset, Quaternion.CreateFromAxisAngle(Vector3.UnitY, _heading));
                _men.Add(new CrowdUnit
                {
                    Position = stands,
                    Yaw = _heading,
                    Scale = look.ManSize * larger * TroopOutfit.Scale,
                    Colour = Color32.White,
                });
            }
        }
    }

    private void LeadSquads()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _heading);
        FindNear();

        for (var i = 0; i < _places.Count && FrameTime.Delta > 0; i++)
        {
            ref var man = ref _men.Units[i];
            var (place, whim) = (_places[i], Whim(i));
            man.Hidden = !place.Leader.Unit.Active;
            var (clip, time) = place.Leader.Drawn.Clip is "die" or "hit"
                ? Suffer(ref man, place.Leader, whim)
                : Hold(ref man, place, turn, whim);
            if (_men.Model!.Clip(clip) is >= 0 and var next && next != man.Clip)
            {
                (man.FadeClip, man.FadeTime, man.Fade, man.Clip) = (man.Clip, man.Time, 1, next);
            }

            (man.Time, man.Fade) = (time, MathF.Max(0, man.Fade - (FrameTime.Delta / SecondsToChangeClip)));
        }
    }

    private (string Clip, float Time) Suffer(ref CrowdUnit man, Figure leader, float whim)
    {
        var unit = leader.Drawn;
        if (unit.Clip == "die")
        {
            man.Yaw += (whim - .5f) * Tumbling * MathF.Max(0, .6f - leader.Lain) * FrameTime.Delta;
            man.Position.Y = -leader.Sunk * man.Scale;
        }
        else if (!leader.IsFrozen)
        {
            man.Position -= new Vector3(MathF.Sin(_heading), 0, MathF.Cos(_heading)) * Recoil * (.4f + whim) * FrameTime.Delta;
        }

        return (unit.Clip, unit.Time - (unit.Clip == "die" ? whim * .25f * MathF.Max(0, 1 - (leader.Lain / 2)) : 0));
    }

    /// <summary>He goes to his place, on his own legs, and there does as the general does.</summary>
    private (string Clip, float Time) Hold(ref CrowdUnit man, Place place, Quaternion turn, float whim)
    {
        var fights = General.Clip == "attack1";
        var way = _place + Vector3.Transform(place.Offset + (Vector3.UnitZ * (fights ? Surge : 0)), turn) - man.Position;
        var push = PushOn(man.Position);
        var step = (way * Share(push == default ? Haste : HasteInThrong)) + (push * Share(Yielding));
        step *= MathF.Min(1, TopSpeed * FrameTime.Delta / (step.Length() + 1e-6f));
        man.Position += step;
        place.Velocity = Vector3.Lerp(place.Velocity, step / FrameTime.Delta, Share(Haste));
        place.Runs = place.Velocity.Length() > (place.Runs ? RunsTo : RunsFrom);
        man.Yaw = Turned(man.Yaw, place.Runs && push == default ? YawOf(place.Velocity) : _heading, Turning / 2);
        if (place.Runs && General.Clip != "run")
        {
            return ("run", FrameTime.Now + whim);
        }

        // Each man strikes at his own moment, steps and volleys keep time, and whoever can't reach the enemy holds his weapon up.
        var waits = (fights && place.Offset.Z < -FrontRanks && push == default) || General.Clip == "die";
        return waits ? ("idle1", FrameTime.Now + whim) : (General.Clip, General.Time + (whim * (fights ? 1 : .2f)));
    }

    private void FindNear()
    {
        _near.Clear();
        foreach (var troop in _onField)
        {
            if (troop != this && !troop._fallen && Vector3.DistanceSquared(troop._place, _place) < Apart * Apart)
            {
                _near.Add(troop);
            }
        }

        if (_near.Count > 0)
        {
            Throng.Gather(_onField);
        }
    }

    /// <summary>The rules let troops stand in each other, so their men make room.</summary>
    private Vector3 PushOn(Vector3 place)
    {
        if (_near.Count == 0)
        {
            return default;
        }

        var push = Throng.PushOn(place, this, Room);
        foreach (var troop in _near)
        {
            push += Away(place, troop._place, Room + GeneralsRoom);
        }

        return push with { Y = 0 };
    }

    /// <summary>A man's place in the ranks, and how he has been moving.</summary>
    private sealed class Place(Figure leader, Vector3 offset)
    {
        public readonly Figure Leader = leader;
        public readonly Vector3 Offset = offset;
        public Vector3 Velocity;
        public bool Runs;
    }
}
