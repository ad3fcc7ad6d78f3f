using Shared;
using velmorprotocol;
using static Shared.global_war_feed_type;
using static Shared.player_state;

namespace Server;

/// <summary>
/// Moves the map of a war on: marches, conquests, and what follows from them. At a turn's end <see cref="Tell"/> shows those who
/// look on what has changed.
/// </summary>
internal sealed partial class WarField(Turn turn, WarMap map, WarVoice voice)
{
    private const int SecondsARoad = 10;
    private const int SecondsOfRest = 20;
    private const int SecondsFallen = 4;
    private const int SecondsOfGrace = 5;

    // After a rest the player's own game sends him on or back, and its order takes a while to arrive.
    private const int SecondsOfOrders = 3;

    private const int SecondsOfEntering = 4;

    // A look at a result or at one's troops takes less.
    private const int SecondsOfPatience = 150;

    // A conquest counts in tenths of what one man does in a second; each further man does half as much.
    private const int OneMan = 10;
    private const int NextMan = 5;

    private Random? _chance;

    public Turn Turn => turn;

    /// <summary>The sides as the turn's player sees them.</summary>
    public WarSide Red => map.sides[IsTurned ? 1 : 0];

    public WarSide Blue => map.sides[IsTurned ? 0 : 1];

    public WarMap Map => map;

    public WarVoice Voice => voice;

    public long Now => turn.Now;

    public bool IsBattle => !map.isOver && Now >= map.begins;

    public Random Chance
    {
        get
        {
            if (_chance is null)
            {
                _chance = new Random(map.seed);
                map.seed = _chance.Next();
            }

            return _chance;
        }
    }

    // A player is always red in his own battles, and so is his side on the map: for players of the blue side it is turned by 180
    // degrees.
    private bool IsTurned => turn.HasPlayer && map.Find(turn.Player.Id) is { side: 1 };

    // What is later than this can't have been seen by anybody.
    private bool IsLate => turn.World.Clock.Present - Now > SecondsOfGrace;

    /// <summary>Sets up the map. Everybody is at home, and each side has its half.</summary>
    public static WarMap Make(
        WarSide red, WarSide blue, IEnumerable<WarFighter> fighters, WarVoice voice, long begins, long ends, int seed) => new()
        {
            sides = [red, blue],
            places =
            [
                .. Enumerable.Range(1, WarRoads.Buildings).Select(building => new WarPlace
                {
                    owner = building <= WarRoads.LastOfRed ? 0 : 1,
                    since = begins,
                    left = voice.RowOf(building).Conquest * OneMan,
                }),
            ],
            fighters = [.. fighters.Select(fighter =>
            {
                fighter.from = fighter.to = Keep(fighter.side);
                fighter.title = voice.RowOf(fighter.from).Title;
                return fighter;
            })],
            begins = begins,
            ends = ends,
            seed = seed,
        };

    /// <summary>Whatever has come due until now. It is called once for every second of the war.</summary>
    public void Pass()
    {
        if (map.isOver)
        {
            return;
        }

        foreach (var duel in map.duels.FindAll(duel => duel.until <= Now))
        {
            End(duel);
        }

        for (var building = 1; building <= WarRoads.Buildings; building++)
        {
            if (map.At(building) is { speed: > 0 } place && LeftOf(place) <= 0)
            {
                Take(building);
            }
        }

        foreach (var fighter in map.fighters)
        {
            if (fighter.until != 0 && fighter.until <= Now)
            {
                GoOn(fighter);
            }
        }

        WarBots.Think(this);
    }

    /// <summary>The number by which the turn's player knows a building, or the building that he means by a number.</summary>
    public int Seen(int building) =>
        IsTurned && building != 0 ? WarRoads.Buildings + 1 - building : building;

    /// <summary>A side's points as they stand. One that has taken everything earns on to the end of the time.</summary>
    public int ScoreOf(WarSide side) => ScoreOf(map.sides.IndexOf(side));

    public int ScoreOf(int side)
    {
        var until = map.isOver ? map.ends : Math.Min(Now, map.ends);
        return map.sides[side].score + map.places.Select((place, index) =>
            place.owner == side ? voice.RowOf(index + 1).PointsAfter(until - place.since) : 0).Sum();
    }

    public bool Holds(int side, int building) => map.At(building).owner == side;

    /// <summary>Whether a fighter can be sent against somebody: he hasn't lost too often, and is on the map.</summary>
    public bool IsFit(WarFighter fighter) => fighter.used < WarRoads.BattlesToLose && IsHere(fighter);

    public bool IsHere(WarFighter fighter) => !fighter.isHuman || map.watchers.ContainsKey(fighter.id);

    /// <summary>Where the fallen of a side come back; 0 when it holds nothing.</summary>
    public int HomeOf(int side)
    {
        var keep = Keep(side);
        return Holds(side, keep) ? keep : Enumerable.Range(1, WarRoads.Buildings).Where(building => Holds(side, building))
            .OrderBy(building => WarRoads.Way(keep, building, static _ => true)!.Count).FirstOrDefault();
    }

    /// <summary>Those who are taking a building from its owner.</summary>
    public IEnumerable<WarFighter> Conquerors(int building) =>
        map.fighters.Where(fighter =>
            fighter.state == STATE_CONQUERING && fighter.from == building && !Holds(fighter.side, building));

    /// <summary>Sends somebody along a way.</summary>
    public void March(WarFighter fighter, List<int> way)
    {
        var title = CSVGuildWarTitle.Instance().GetItem(fighter.title);
        var seconds = SecondsARoad * 100 / (100 + (title?.nMoveSpeed ?? 0));
        fighter.path = way.Count > 1 ? way[1..] : null;
        Put(fighter, STATE_IDLE, fighter.to, way[0], Now + seconds);
    }

    /// <summary>Posts somebody at a building of his side.</summary>
    public void Post(WarFighter fighter, int building)
    {
        (fighter.back, fighter.path, fighter.title) = (0, null, voice.RowOf(building).Title);
        Put(fighter, STATE_IDLE, building, building, 0);
    }

    /// <summary>Somebody is at a building now, and does there what there is to do.</summary>
    public void Engage(WarFighter fighter, int building)
    {
        var isOwn = Holds(fighter.side, building);
        var foes = isOwn
            ? Conquerors(building)
            : map.fighters.Where(other => other.side != fighter.side && other.Stands && other.IsAt(building) && IsFit(other));
        if (foes.MinBy(foe => Math.Abs(foe.power - fighter.power)) is { } foe)
        {
            Fight(isOwn ? foe : fighter, isOwn ? fighter : foe, building);
        }
        else if (isOwn)
        {
            Post(fighter, building);
        }
        else
        {
            if (!Conquerors(building).Any())
            {
                News(GLOBAL_FEED_START_CONQUERE, fighter.side, NameOf(fighter), 1 - fighter.side,
                    map.sides[1 - fighter.side].name, building);
            }

            Put(fighter, STATE_CONQUERING, building, building, 0);
        }
    }

    private static int Keep(int side) => side == 0 ? WarRoads.RedHome : WarRoads.BlueHome;

    private void GoOn(WarFighter fighter)
    {
        switch (fighter.state)
        {
            case STATE_IDLE when fighter.from != fighter.to:
                (fighter.back, fighter.from) = (fighter.from, fighter.to);
                if (fighter.path is { Count: > 0 } way && Holds(fighter.side, fighter.to))
                {
                    March(fighter, way);
                }
                else
                {
                    fighter.path = null;
                    Engage(fighter, fighter.to);
                }

                break;
            case STATE_RESTING when !fighter.isHuman || fighter.until + SecondsOfOrders <= Now:
                Engage(fighter, fighter.to);
                break;
            case STATE_DEAD or STATE_KICK_TO_HOME when HomeOf(fighter.side) is > 0 and var home:
                Post(fighter, home);
                break;
        }
    }

    // Whoever held it keeps what it has brought him.
    private void Take(int building)
    {
        var (place, row, conquerors) = (map.At(building), voice.RowOf(building), Conquerors(building).ToList());
        var (winner, loser) = (conquerors[0].side, place.owner);
        map.sides[loser].score += row.PointsAfter(Now - place.since);
        (place.owner, place.since, place.left, place.leftAt, place.speed) = (winner, Now, row.Conquest * OneMan, Now, 0);
        _scored = true;
        foreach (var fighter in conquerors)
        {
            Post(fighter, building);
            Pay(fighter, ForConquest);
            if (fighter.isHuman)
            {
                News(GLOBAL_FEED_OWNER_CHANGE, loser, map.sides[loser].name, winner, NameOf(fighter), building,
                    Earned(ForConquest), fighter.id);
            }
        }

        if (!conquerors.Exists(static fighter => fighter.isHuman))
        {
            News(GLOBAL_FEED_OWNER_CHANGE, loser, map.sides[loser].name, winner, NameOf(conquerors[0]), building);
        }

        foreach (var left in map.fighters.Where(fighter => fighter.side == loser && fighter.Stands && fighter.IsAt(building)))
        {
            SendHome(left);
        }

        map.isOver = HomeOf(loser) == 0;
    }

    private void SendHome(WarFighter fighter)
    {
        if (HomeOf(fighter.side) is > 0 and var home)
        {
            Post(fighter, home);
        }
    }

    private int LeftOf(WarPlace place) => place.left - (int)(place.speed * (Now - place.leftAt));

    // A conquest goes on as fast as its men can, stands while they fight, and is forgotten when none is left.
    private void Pace(int building)
    {
        var (place, whole) = (map.At(building), voice.RowOf(building).Conquest * OneMan);
        var men = Conquerors(building).Count();
        var speed = men == 0 ? 0 : OneMan + (NextMan * (men - 1));
        if (speed == 0 && place.left < whole && !map.fighters.Exists(fighter =>
            fighter.side != place.owner && fighter.to == building && fighter.state != STATE_IDLE))
        {
            (place.left, place.leftAt, place.speed) = (whole, Now, 0);
            News(GLOBAL_FEED_BACK_TO_PEACE, place.owner, map.sides[place.owner].name, place.owner, null, building);
        }
        else if (speed != place.speed)
        {
            (place.left, place.leftAt, place.speed) = (Math.Max(1, LeftOf(place)), Now, speed);
        }
    }

    private void Put(WarFighter fighter, player_state state, int from, int to, long until)
    {
        var before = fighter.to;
        (fighter.state, fighter.from, fighter.to, fighter.until) = (state, from, to, until);
        fighter.target = state == STATE_FIGHTING ? fighter.target : 0;
        _moved.Add(fighter);
        foreach (var building in new[] { before, from, to })
        {
            _changed.Add(building);
            Pace(building);
        }
    }
}
