using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What every minute of the war brings: income, mended walls, fresh troops, guards, and a team of each country.</summary>
internal static class Minutes
{
    public const int Minute = 60;

    // How much of a wall the city's own people mend.
    private const int OwnWork = 1000;

    // Men who come to a city that is marked for defence.
    private const int Guards = 3;

    // The share of his troops that a bot gets back, and that he wants before he marches.
    private const double Recovery = 0.3;
    private const double Ready = 0.5;

    // Bots come in such strength that it is close.
    private const double Boldest = 0.75;
    private const double Range = 0.25;

    private const int FewestInATeam = 2;
    private const int TagWeight = 3;
    private const int WeakWeight = 2;

    public static void Pass(Theatre war)
    {
        Mend(war);
        Pay(war);
        WarFlags.Lower(war);
        foreach (var soldier in war.State.soldiers.Values)
        {
            Refresh(war, soldier);
        }

        foreach (var country in Enumerable.Range(1, CountryWarRules.LastCountry))
        {
            Officers.Rule(war, country);
            Guard(war, country);
            SendOut(war, country);
        }

        war.Later(Minute, "minute");
    }

    /// <summary>Whether a bot has men enough to march.</summary>
    public static bool IsReady(Theatre war, Soldier bot) => bot.troops > war.MostTroops(bot) * Ready;

    // What somebody has paid for is added to what the city mends itself.
    private static void Mend(Theatre war)
    {
        foreach (var city in war.State.cities.Values)
        {
            var row = CSVCupCountryCitys.Instance().GetItem(city.csvID)!;
            var built = Math.Min(row.nCfMax - city.chengfang, Math.Min(city.chengfangPend, row.nZhuchengRecoverSpeed));
            (city.chengfang, city.chengfangPend) = (city.chengfang + built, city.chengfangPend - built);
            var breach = war.State.breaches.GetValueOrDefault(city.csvID);
            var mended = Math.Min(row.nCfMax - city.chengfang, Math.Min(breach, OwnWork));
            (city.chengfang, war.State.breaches[city.csvID]) = (city.chengfang + mended, breach - mended);
            if (built + mended > 0)
            {
                war.Tell(ProtocolType.CC_SYNC_CITY, war.Show(city), man => man.country == city.faction);
            }
        }
    }

    private static void Pay(Theatre war)
    {
        var (most, gains) = (CountryWar.Rules.arrResMax, new List<int>());
        foreach (var country in war.State.countries.Keys)
        {
            var yields = war.CitiesOf(country).Select(city => (Factor: FocusEvents.YieldOf(war, city),
                Rate: CSVCupCountryCitys.Instance().GetItem(city.csvID)!.nResRate)).ToList();
            var gain = Enumerable.Range(0, CountryWarRules.Resources)
                .Select(kind => yields.Sum(city => city.Factor * city.Rate[kind])).ToList();
            gains.AddRange([country, .. gain]);
            foreach (var soldier in war.State.soldiers.Values.Where(soldier =>
                soldier.own is not null && soldier.country == country))
            {
                Supplies.Add(soldier, gain);
            }
        }

        war.Tell(ProtocolType.CC_PERIOD_ADD_RES,
            new GameEvent { intparam = gains, uintparam = [.. most.Select(limit => (uint)limit)] });
    }

    private static void Refresh(Theatre war, Soldier soldier)
    {
        if (soldier.own is not null)
        {
            Supplies.Refill(war, soldier);
        }
        else if (soldier.team == 0 && soldier.city > 0)
        {
            var most = war.MostTroops(soldier);
            soldier.troops = Math.Min(most, soldier.troops + (int)(most * Recovery));
        }
    }

    // Where an officer wants a city defended, idle men come from cities that no enemy can reach.
    private static void Guard(Theatre war, int country)
    {
        foreach (var city in war.Country(country).defenceTags.Select(war.City).Where(city => city.faction == country))
        {
            var free = CountryWar.Rules.nTeamCap + Theatre.Reserves - war.Garrison(city).Count();
            var guards = war.State.soldiers.Values.Where(man =>
                man.own is null && man.country == country && man.team == 0 && man.city > 0 && man.city != city.csvID
                && war.Neighbours(war.City(man.city)).All(next => next.faction == country))
                .OrderByDescending(static man => man.troops).Take(Math.Clamp(free, 0, Guards)).ToList();
            guards.ForEach(man => man.city = city.csvID);
            if (guards.Count > 0)
            {
                war.TellOf(city);
            }
        }
    }

    // Bots gather for a fight that they may win, often from where a human of theirs is.
    private static void SendOut(Theatre war, int country)
    {
        var chance = war.Chance;
        var humans = war.State.watchers.Select(id => war.State.soldiers.GetValueOrDefault(id))
            .Where(man => man?.country == country).ToList();
        var tags = war.Country(country).attackTags;
        var chances = from city in war.CitiesOf(country)
                      from target in war.Neighbours(city)
                      where target.faction != country && !war.IsProtected(target.faction)
                          && !war.State.teams.Values.Any(team => team.country == country && team.target == target.csvID)
                      select (From: city, To: target);
        if (chance.Pick([.. chances.Select(way => new Way(way.From, way.To))], Weight) is not { } chosen)
        {
            return;
        }

        var wanted = Conquests.EvenFight(war, chosen.To) * (Boldest + (Range * chance.NextDouble()));
        var men = war.State.soldiers.Values
            .Where(man => man.own is null && man.country == country && man.team == 0 && man.city > 0
                && IsReady(war, man))
            .OrderByDescending(man => man.city == chosen.From.csvID).ThenBy(_ => chance.Next())
            .Take(CountryWar.Rules.nTeamCap).ToList();
        var sum = 0.0;
        List<Soldier> team = [];
        foreach (var man in men.TakeWhile(_ => sum < wanted))
        {
            team.Add(man);
            sum += Sieges.Attack(man.Arm(storms: true), man.troops);
        }

        if (team.Count < FewestInATeam || sum < wanted)
        {
            return;
        }

        var march = WarTeams.Open(war, team[0], chosen.To.csvID, least: 0);
        march.from = chosen.From.csvID;
        team.ForEach(man => (man.city, _) = (chosen.From.csvID, 0));
        team.ForEach(man => WarTeams.Add(march, man));
        WarTeams.Announce(war, march);

        double Weight(Way way) =>
            (tags.Contains(way.To.csvID) ? TagWeight : 1) * (way.To.faction == war.State.weak ? WeakWeight : 1)
                * (humans.Exists(man => man!.city == way.From.csvID) ? TagWeight : 1) / Math.Max(1,
                    Conquests.EvenFight(war, way.To) / 10_000);
    }

    private sealed record Way(CCCity From, CCCity To);
}
