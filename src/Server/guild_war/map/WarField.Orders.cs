using Shared;
using static Shared.player_state;

namespace Server;

// What players may order. Everybody orders only himself, and leaders a little more.
internal sealed partial class WarField
{
    private const int SecondsOfACommand = 120;
    private const int SecondsBetweenCommands = 20;

    // Each battle of a day is dearer than the one before, in whichever war.
    private const string Bought = "war battles";

    private static readonly ERewardType _price = ERewardType.RT_Money;

    /// <summary>The fighter of the turn's player.</summary>
    public WarFighter Me => map.Find(turn.Player.Id) ?? throw new Refusal("GuildWar_OnlyFighters");

    /// <summary>The building that a side has been told to gather at; 0 for none.</summary>
    public int FocusOf(int side) => Now - map.sides[side].focusSince < SecondsOfACommand ? map.sides[side].focus : 0;

    public void OrderPost(int building)
    {
        Refusal.Unless(Now < map.begins && !map.isOver, "GuildWar_OnlyBefore");
        Refusal.Unless(building is > 0 and <= WarRoads.Buildings, Refusal.Malformed);
        Refusal.Unless(Holds(Me.side, building) && Me.Stands, Refusal.NotAllowed);
        Refusal.Unless(Me.IsAt(building) || HasRoom(Me.side, building), "UI_GuildWar_DefenceCountLimit");
        Post(Me, building);
    }

    public bool HasRoom(int side, int building) =>
        map.fighters.Count(fighter => fighter.side == side && fighter.IsAt(building)) < voice.RowOf(building).Defenders;

    public void OrderMarch(List<int> way)
    {
        Refusal.Unless(IsBattle, "GuildWar_OnlyInBattle");
        Refusal.Unless(Me.used < WarRoads.BattlesToLose, "UI_GuildWar_Have_No_Battle_Count");
        Refusal.Unless(Me.from == Me.to && Me.state is STATE_IDLE or STATE_CONQUERING, "GuildWar_Busy");
        Refusal.Unless(way.Count is > 0 and < WarRoads.Buildings, Refusal.Malformed);
        var here = Me.to;
        foreach (var next in way)
        {
            // Roads between two buildings of the others are closed.
            Refusal.Unless(WarRoads.Join(here, next) && (Holds(Me.side, here) || Holds(Me.side, next)), "GuildWar_NoRoad");
            here = next;
        }

        March(Me, way);
    }

    /// <summary>After a fight before a foreign gate: in, or back.</summary>
    public void OrderOn(bool back)
    {
        // The game reports every rest that ends, also those of others, and more than once.
        if (IsBattle && Me is { state: STATE_RESTING } own)
        {
            if (back)
            {
                // Where he came from, unless it is lost meanwhile.
                var next = Holds(own.side, own.from) ? own.from
                    : WarRoads.From(own.to).FirstOrDefault(building => Holds(own.side, building), HomeOf(own.side));
                (own.from, own.back) = (own.to, 0);
                March(own, [next]);
            }
            else
            {
                Engage(own, own.to);
            }
        }
    }

    /// <summary>A leader sends one of his defenders home, before the battle.</summary>
    public void OrderHome(int player, int building)
    {
        Refusal.Unless(Now < map.begins && !map.isOver, "GuildWar_OnlyBefore");
        Refusal.Unless(voice.PostOf(turn, map, turn.Player) > 0, Refusal.NotAllowed);
        var other = map.Find(player);
        Refusal.Unless(other is not null && other.side == Me.side && other.IsAt(building), Refusal.Gone);
        Kick(other);
    }

    public void Kick(WarFighter fighter)
    {
        var home = HomeOf(fighter.side);
        fighter.title = voice.RowOf(home).Title;
        Put(fighter, STATE_KICK_TO_HOME, home, home, Now + 1);
    }

    /// <returns>Whether the last command is long enough ago.</returns>
    public bool OrderFocus(int building)
    {
        Refusal.Unless(IsBattle, "GuildWar_OnlyInBattle");
        Refusal.Unless(building is > 0 and <= WarRoads.Buildings, Refusal.Malformed);
        Refusal.Unless(voice.PostOf(turn, map, turn.Player) > 0, Refusal.NotAllowed);
        return Focus(Me.side, building);
    }

    public bool Focus(int number, int building)
    {
        var side = map.sides[number];
        if (Now - side.focusSince < SecondsBetweenCommands)
        {
            return false;
        }

        (side.focus, side.focusSince, side.commands) = (building, Now, side.commands + 1);
        _commands.Add(number);
        return true;
    }

    /// <summary>Buys back a battle that was lost.</summary>
    public void OrderBattle()
    {
        Refusal.Unless(!map.isOver && Now < map.ends, "GuildWar_OnlyInBattle");
        Refusal.Unless(Me.used >= WarRoads.BattlesToLose, "UI_GuildWar_CannotBuy");
        Assets.Pay(turn, _price,
            CSVGuildBuy.Instance().GetItem(Daily.Count(turn, Bought) + 1)?.nCost ?? throw new Refusal(Refusal.SoldOut));
        Assets.Send(turn);
        Daily.Add(turn, Bought);
        (Me.used, Me.bought) = (Me.used - 1, Daily.Count(turn, Bought));
        _moved.Add(Me);
    }

    public void OrderRefreshment()
    {
        Refusal.Unless(!map.isOver && Me.fatigue > 0, Refusal.AlreadyDone);
        Assets.Pay(turn, _price, voice.PriceOfRest(Me.fatigue) ?? throw new Refusal(Refusal.SoldOut));
        Assets.Send(turn);
        Me.fatigue = 0;
        _moved.Add(Me);
    }
}
