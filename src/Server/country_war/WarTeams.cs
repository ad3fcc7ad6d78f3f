using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Marches inside a country, and the teams that set out against a city.</summary>
internal static class WarTeams
{
    private const int NoEngine = 3;
    private const int ForcedMarch = 3;

    // Seconds between the bots that join a human's team.
    public const int BetweenBots = 2;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_GO_SELF_CITY, March);
        CountryWar.On(routes, ProtocolType.CC_JOIN_TEAM, Join);
        CountryWar.On(routes, ProtocolType.CC_KICK_TEAM_MEMBER, Part);
        CountryWar.On(routes, ProtocolType.CC_QUERY_CITY_TEAMS,
            (war, request) => war.Reply(ProtocolType.CC_QUERY_CITY_TEAMS, new CCGroupInfo
            {
                teams =
                    [.. war.State.teams.Values.Where(team => team.target == request.Number(1) && team.country == SideOf(war.Me))
                        .Select(war.Show)],
            }));
        CountryWar.On(routes, ProtocolType.CC_BUY_BUFF, BuyBuff);
        CountryWar.On(routes, ProtocolType.CC_TEAM_GO_NOW, GoNow);
        CountryWar.On(routes, ProtocolType.CC_MODIFY_QIXIE, ChangeEngine);
    }

    /// <summary>Gathers a team at a city. Its leader is its first member.</summary>
    public static WarTeam Open(Theatre war, Soldier leader, int target, int least)
    {
        var leaves = war.Now + CountryWar.Rules.nTeamWaitTime;
        var team = new WarTeam
        {
            id = ++war.State.lastTeam,
            country = SideOf(leader),
            from = leader.own is { camp: > 0, isRobber: false } robber ? robber.camp : leader.city,
            target = target,
            leader = leader.id,
            least = least,
            leaves = leaves,
        };
        team.arrives = leaves + Roads.Seconds(team.from, target);
        war.State.teams[team.id] = team;
        war.Later(team.arrives - war.Now, "arrive", team.id);
        return team;
    }

    public static void Add(WarTeam team, Soldier soldier)
    {
        team.members.Add(soldier.id);
        soldier.team = team.id;
    }

    /// <summary>Tells the members all of their team, and the others that there is one.</summary>
    public static void Announce(Theatre war, WarTeam team)
    {
        var record = war.Show(team);
        war.Tell(ProtocolType.CC_JOIN_TEAM, record, soldier => soldier.team == team.id);
        war.Tell(ProtocolType.CC_CREATE_TEAM, record, soldier => soldier.team != team.id);
    }

    /// <summary>Has one more bot join a human's team, and repeats itself.</summary>
    public static void Fill(Theatre war, int id)
    {
        if (war.State.teams.GetValueOrDefault(id) is not { } team || team.leaves - war.Now <= CountryWar.Rules.nTeamCloseTime
            || team.members.Count >= CountryWar.Rules.nTeamCap)
        {
            return;
        }

        // The people of the weak country have fewer men, so each of these counts for more.
        var country = war.State.soldiers[team.leader].country;
        var worth = country == war.State.weak ? Theatre.Weakness : 1;

        // Those who wouldn't march by themselves yet come after the rested men of other cities.
        var bot = war.State.soldiers.Values
            .Where(soldier => soldier.own is null && soldier.team == 0 && soldier.country == country
                && !team.sentAway.Contains(soldier.id)
                && soldier.troops > 0 && (!team.isChoosy || soldier.troops * worth >= team.least))
            .OrderByDescending(soldier => Minutes.IsReady(war, soldier))
            .ThenByDescending(soldier => soldier.city == team.from).ThenByDescending(soldier => soldier.troops).FirstOrDefault();
        if (bot is not null)
        {
            bot.city = team.from;
            Add(team, bot);
            war.Tell(ProtocolType.CC_JOIN_TEAM, war.Show(team), soldier => soldier.team == id);
        }

        war.Later(BetweenBots, "fill", id);
    }

    /// <summary>The team stands before its target.</summary>
    public static void Arrive(Theatre war, int id)
    {
        // A team that was sent off early has already arrived.
        if (war.State.teams.GetValueOrDefault(id) is not { } team || team.arrives > war.Now)
        {
            return;
        }

        var city = war.City(team.target);
        var before = city.faction;
        if (before == team.country)
        {
            // A countryman was faster.
            var men = team.members.ConvertAll(member => war.State.soldiers[member]);
            men.ForEach(man => man.city = city.csvID);
            Dissolve(war, team);
            men.ForEach(man => war.SendOwn(man));
            return;
        }

        SpendBoost(war, team);
        var siege = Conquests.Attack(war, team, city);
        Remove(war, team);
        if (city is { faction: CountryWarRules.Robbers, shanzei: > 0 })
        {
            // Some of them were faster than their camp.
            Camps.BreakUp(war, city);
        }

        war.Tell(ProtocolType.CC_DISBAND_TEAM,
            new CCDisbandTeam { teamId = id, city = war.Show(city), reason = (int)ECCTeamEnd.Fought, preCityFaction = before });

        war.TellOfFallen();

        // The battle is shown between the news of the city and that of the players, who then see what has changed.
        Conquests.ShowTo(war, siege);
    }

    /// <summary>Has the player storm the next city with all who can come along, or has his own stormed, to see it.</summary>
    public static void Storm(Theatre war, bool defends)
    {
        Refusal.Unless(war.Phase == CountryWar.War, "UI_CupCountry_WrongStage");
        var (me, own) = (war.Me, war.City(war.Me.city));
        var foreign = war.Neighbours(own).Where(next => next.faction != me.country)
            .OrderByDescending(next => Idle(next.faction).Any()).FirstOrDefault() ?? throw new Refusal(Refusal.Gone);
        var (country, target) = defends ? (foreign.faction, own) : (me.country, foreign);
        me.own!.defended = 0;
        var men = Idle(country).OrderByDescending(man => man.troops).ToList();
        Refusal.Unless(!defends || men.Count > 0, Refusal.Gone);
        var team = Open(war, defends ? men[0] : me, target.csvID, 0);
        (team.leaves, team.arrives) = (war.Now, war.Now);
        foreach (var man in men.Prepend(war.State.soldiers[team.leader]).Distinct().Take(CountryWar.Rules.nTeamCap).ToList())
        {
            Add(team, man);
        }

        Arrive(war, team.id);

        IEnumerable<Soldier> Idle(int faction) =>
            war.State.soldiers.Values.Where(man => man.own is null && man.team == 0 && man.country == faction);
    }

    public static void Dissolve(Theatre war, WarTeam team, ECCTeamEnd reason = ECCTeamEnd.Dissolved)
    {
        Remove(war, team);
        PayBack(war, team);
        var city = war.City(team.target);
        war.Tell(ProtocolType.CC_DISBAND_TEAM,
            new CCDisbandTeam
            {
                teamId = team.id,
                city = war.Show(city),
                reason = (int)reason,
                preCityFaction = city.faction,
            });
    }

    /// <summary>What the leader has bought for his team comes back when it doesn't fight.</summary>
    public static void PayBack(Theatre war, WarTeam team)
    {
        if (CSVCupCountryTeamBuff.Instance().GetItem(team.buff) is { } boost)
        {
            team.buff = 0;
            war.PayBack(war.State.soldiers[team.leader], boost.nCost);
        }
    }

    private static void SpendBoost(Theatre war, WarTeam team)
    {
        if (CSVCupCountryTeamBuff.Instance().GetItem(team.buff) is { } boost)
        {
            war.Spend(war.State.soldiers[team.leader], boost.nCost);
        }
    }

    // Until he is one of the robbers, a player who has joined their camp fights for it.
    private static int SideOf(Soldier soldier) =>
        soldier.own is { camp: > 0, isRobber: false } ? CountryWarRules.Robbers : soldier.country;

    /// <summary>Refuses whoever is on his way.</summary>
    public static void RequireFree(Soldier soldier) => Refusal.Unless(soldier.team == 0, "UI_CupCountryNotice07");

    private static void Remove(Theatre war, WarTeam team)
    {
        war.State.teams.Remove(team.id);
        foreach (var member in team.members)
        {
            war.State.soldiers[member].team = 0;
        }
    }

    // The client names every city on its way; robbers go straight, for a price.
    private static void March(Theatre war, GameEvent request)
    {
        var (me, way) = (war.Me, request.intparam ?? []);
        RequireFree(me);
        WarRaids.RequireHome(war);
        Refusal.Unless(way.Count > 0 && me.city > 0 && way[^1] != me.city, "UI_CupCountry_CannotGo");
        var at = me.city;
        foreach (var next in way)
        {
            Refusal.Unless(war.City(next).faction == me.country, "UI_CupCountry_CannotGo");
            if (!CountryWarRules.AreNeighbours(at, next) && at != next)
            {
                Refusal.Unless(me.own!.isRobber && way.Count == 1, "UI_CupCountry_CannotGo");
                Supplies.Pay(me, CountryWar.Rules.arrShanzeiMoveCostRes);
            }

            at = next;
        }

        var (from, to) = (war.City(me.city), war.City(at));
        me.city = at;
        war.Show(from);
        war.Show(to);
        war.Tell(ProtocolType.CC_GO_SELF_CITY, new GameEvent
        {
            intparam = [from.csvID, to.csvID, 0, me.id, from.totalZhanli, from.playerCnt, to.totalZhanli, to.playerCnt],
            strparam = [war.NameOf(me.id)],
        });
        war.SendOwn(me);
    }

    private static void Join(Theatre war, GameEvent request)
    {
        var (me, engine, id, target) = (war.Me, request.Number(0), request.Number(1), request.Number(2));
        RequireFree(me);
        WarRaids.RequireHome(war);
        Refusal.Unless(me.troops > 0, "UI_CupCountry_FightBingliNotEnough");
        Refusal.Unless(me.own!.engines.ElementAtOrDefault(engine) > 0, "UI_CupCountry_FightHasNotQixie");
        Refusal.Unless(me.own.refills == 0, "UI_CupCountry_StopRefills");
        var team = id == 0
            ? Found(war, me, target, request.Number(3))
            : war.State.teams.GetValueOrDefault(id) ?? throw new Refusal(Refusal.Gone);
        if (id != 0)
        {
            var isBandit = me.own is { camp: > 0, isRobber: false };
            Refusal.Unless(isBandit ? team.country == CountryWarRules.Robbers && team.target == me.own.camp
                : team.country == me.country && team.from == me.city, Refusal.NotAllowed);
            Refusal.Unless(team.leaves > war.Now, Refusal.Gone);
            Refusal.Unless(team.members.Count < CountryWar.Rules.nTeamCap, "UI_TeamBattle_Notice43");
            Refusal.Unless(me.troops >= team.least, "UI_CupCountry_Notice67");
            if (team.members.TrueForAll(member => war.State.soldiers[member].own is null))
            {
                // Countrymen follow a human, also into a team of others.
                war.Later(BetweenBots, "fill", team.id);
            }
        }

        me.own.engine = engine + 1;
        Add(team, me);
        Announce(war, team);
    }

    private static WarTeam Found(Theatre war, Soldier me, int target, int least)
    {
        var (city, camp) = (war.City(target), me.own!.camp);
        if (me.own is { camp: > 0, isRobber: false })
        {
            Refusal.Unless(target == camp, "UI_CupCountry_Text06");
            Refusal.Unless(city.gatherEndTime <= war.Now, "UI_CupCountry_Text07");
        }
        else
        {
            Refusal.Unless(city.faction != me.country, "UI_CupCountry_Text06");
            Refusal.Unless(CountryWarRules.AreNeighbours(me.city, target), "UI_CupCountry_AttackAdjoiningCitys");
        }

        Refusal.Unless(!war.IsProtected(city.faction), "UI_CupCountry_Protect_Forbid_Op");
        YieldTo(war, me, target);
        var team = Open(war, me, target, Math.Clamp(least, 0, me.troops));

        // The game proposes as many men as he could have when he led his first team. Only a leader who goes at least a step below
        // that really wants it.
        team.isChoosy = least <= war.MostTroops(me) - CountryWarRules.LeastTroopsStep;
        war.Later(BetweenBots, "fill", team.id);
        return team;
    }

    // Bots leave a city to the player who calls for a team against it.
    private static void YieldTo(Theatre war, Soldier me, int target)
    {
        foreach (var team in war.State.teams.Values.Where(team => team.country == me.country && team.target == target).ToList())
        {
            if (team.members.TrueForAll(member => war.State.soldiers[member].own is null))
            {
                Dissolve(war, team);
            }
        }
    }

    // A player leaves, or is sent away by the leader. Without its leader the team ends.
    private static void Part(Theatre war, GameEvent request)
    {
        var (me, id) = (war.Me, request.Number(0));
        var team = war.TeamOf(me) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(team.members.Contains(id), Refusal.Gone);
        Refusal.Unless(id == me.id || team.leader == me.id, Refusal.NotAllowed);
        Refusal.Unless(team.leaves - war.Now > CountryWar.Rules.nTeamCloseTime, "UI_Left_Time_Limit_Op");
        if (id == team.leader)
        {
            // What he has bought he gives up himself.
            SpendBoost(war, team);
            team.buff = 0;
            Dissolve(war, team);
            return;
        }

        war.Tell(ProtocolType.CC_KICK_TEAM_MEMBER,
            new GameEvent { eventtype = (int)(id == me.id ? ECCTeamPart.Left : ECCTeamPart.SentAway), intparam = [team.id, id] });
        team.members.Remove(id);
        team.sentAway.Add(id);
        war.State.soldiers[id].team = 0;
    }

    private static void BuyBuff(Theatre war, GameEvent request)
    {
        var team = Led(war);
        var row = CSVCupCountryTeamBuff.Instance().GetItem(request.Number(0)) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless(team.buff == 0, Refusal.AlreadyDone);
        Assets.Stake(war.Turn, ERewardType.RT_Money, row.nCost);
        Assets.Send(war.Turn);
        team.buff = row.id;
        war.Tell(ProtocolType.CC_BUY_BUFF, war.Show(team));
    }

    private static void GoNow(Theatre war, GameEvent request)
    {
        var team = Led(war);
        Refusal.Unless(team.buff == ForcedMarch, Refusal.NotAllowed);
        (team.leaves, team.arrives) = (war.Now, war.Now + Roads.Seconds(team.from, team.target));
        war.Later(team.arrives - war.Now, "arrive", team.id);
        war.Tell(ProtocolType.CC_TEAM_GO_NOW, team.id, (int)team.leaves, (int)team.arrives);
    }

    private static WarTeam Led(Theatre war)
    {
        var team = war.TeamOf(war.Me) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(team.leader == war.Me.id, Refusal.NotAllowed);
        Refusal.Unless(team.leaves > war.Now, Refusal.Gone);
        return team;
    }

    private static void ChangeEngine(Theatre war, GameEvent request)
    {
        var (me, engine) = (war.Me, request.Number(0));
        Refusal.Unless(engine is >= 0 and < NoEngine && me.own!.engines[engine] > 0, Refusal.NotOwned);
        Refusal.Unless(war.TeamOf(me) is { } team && team.leaves > war.Now, Refusal.Gone);
        me.own!.engine = engine + 1;
        war.Tell(ProtocolType.CC_MODIFY_QIXIE, new GameEvent { intparam = [me.id, engine] }, soldier => soldier.team == me.team);
    }
}
