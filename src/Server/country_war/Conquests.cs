using Battle;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Sieges with what they bring: losses, merit, cities that change hands, and countries that fall.</summary>
internal static class Conquests
{
    // The share of its wall that a taken city has at once, and the share that is being mended.
    private const double WallOfATaken = 0.3;
    private const double Mended = 0.5;

    private const int MostBattles = 30;
    private const int MostChanges = 200;
    private const int City = 1;

    // Behind a wall one fells many and loses hardly any men: what goes beyond this counts less than an attacker's deeds.
    private const int FullyCountedFromTheWall = 3000;
    private const double LessFromTheWall = 0.9;

    // A siege takes whoever waits on the map away from there.
    private const int BetweenDefences = 600;

    private const int DrumsBuff = 1;
    private const int LevyBuff = 2;

    /// <summary>How likely a team is to take its target as it is now.</summary>
    public static double Odds(Theatre war, WarTeam team) => Sieges.Odds(Foresee(war, team));

    /// <summary>The siege that a team would fight if it arrived now.</summary>
    public static CCBattleData Foresee(Theatre war, WarTeam team)
    {
        var siege = Set(war, team.country, team.members.ConvertAll(id => war.State.soldiers[id]),
            war.City(team.target), team.buff);
        Man(siege);
        return siege;
    }

    /// <summary>Has a team fight for a city, and settles everything but the telling.</summary>
    public static CCBattleData Attack(Theatre war, WarTeam team, CCCity city)
    {
        var men = team.members.ConvertAll(id => war.State.soldiers[id]);
        var siege = Set(war, team.country, men, city, team.buff);
        Resolve(war, siege, city, team.from);
        return siege;
    }

    /// <summary>Has robbers who belong to nobody fight for a city, with those who have joined them.</summary>
    public static CCBattleData Raid(Theatre war, CCCity city, int robbers, List<Soldier> friends)
    {
        var siege = Set(war, CountryWarRules.Robbers, friends, city, buff: 0);
        siege.fromCreatures!.Insert(0, new CCBattleCreature { bingli = robbers, maxBingli = robbers });
        Resolve(war, siege, city, city.csvID);
        return siege;
    }

    /// <summary>The attack that makes an even fight of a city.</summary>
    public static double EvenFight(Theatre war, CCCity city)
    {
        var men = war.Defenders(city).ToList();
        var own = Enumerable.Range(0, FreePlaces(city.csvID, men.Count))
            .Sum(static place => Sieges.Defence(place, CountryWar.Rules.nZhujunOneBl));
        return Sieges.EvenFight(city.chengfang, own + men.Sum(static man => Sieges.Defence(man.Arm(storms: false), man.troops)));
    }

    /// <summary>
    /// Shows a siege to the humans on the map who fight in it, and then what has become of them. Whoever stands in the city and
    /// has nothing else to do is called to it now and then: sieges of the borders come every other minute.
    /// </summary>
    public static void ShowTo(Theatre war, CCBattleData siege)
    {
        // Each side has its own king's order about the city.
        var word = siege.tagedCityAddRate;
        var defence = war.Country(siege.tarFaction).defenceTags.Contains(siege.tarCityId) ? CountryWar.Rules.fTagCityAddRate : 0;
        foreach (var (man, bonus, attacks) in siege.fromCreatures!.Select(man => (man, word, true))
            .Concat(siege.tarCreatures!.Select(man => (man, defence, false))))
        {
            if (war.State.soldiers.GetValueOrDefault(man.playerId) is { own: not null } soldier)
            {
                if ((attacks || IsIdle(war, soldier)) && war.Call(soldier))
                {
                    soldier.own.defended = attacks ? soldier.own.defended : war.Now;
                    siege.tagedCityAddRate = bonus;
                    (siege.damageThreshold, siege.damageReduceRate) = Counted(attacks);
                    siege.zhangongReduceRate = soldier.own.share < 1 ? soldier.own.share : 0;
                    war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_NEW_BATTLE), siege);
                }

                war.SendOwn(soldier);
            }
        }

        Officers.Unmark(war, siege.fromFaction);
        Officers.Unmark(war, siege.tarFaction);
    }

    private static bool IsIdle(Theatre war, Soldier soldier) =>
        soldier is { team: 0, own: { raid: not { city: > 0 } } own } && war.Now - own.defended >= BetweenDefences;

    /// <summary>
    /// Adds merit, of which later seasons of a day bring a part. An event doubles it, but not the percentage that an order adds.
    /// It is rounded in the same steps as on the page that shows a siege's result.
    /// </summary>
    public static int Reward(Theatre war, Soldier soldier, double merit, int forOrder = 0)
    {
        var whole = (int)merit;
        if (soldier.own is not null)
        {
            whole = (int)(war.TakeShare(soldier) * whole);
            whole = (whole * (FocusEvents.IsMeritDoubled(war) ? 2 : 1)) + (whole * forOrder / 100);
            FocusEvents.Note(war, soldier);
        }

        soldier.merit += whole;
        return whole;
    }

    /// <summary>Gives the cities of the player's country to its neighbours, to see what comes then.</summary>
    public static void TakeAll(Theatre war)
    {
        var country = war.Me.country;
        Refusal.Unless(war.Phase == CountryWar.War, "UI_CupCountry_WrongStage");
        foreach (var city in war.CitiesOf(country).ToList())
        {
            Take(war, city, 1 + (country % CountryWarRules.LastCountry), [], city.csvID);
            war.TellOf(city);
        }

        war.TellOfFallen();
    }

    private static CCBattleData Set(Theatre war, int country, List<Soldier> men, CCCity city, int buff)
    {
        var rules = CountryWar.Rules;
        var garrison = war.Defenders(city).ToList();
        var (attack, defence) = (war.Country(country).attackBoosts, war.Country(city.faction).defenceBoosts);
        var drums = buff == DrumsBuff ? CSVCupCountryTeamBuff.Instance().GetItem(buff)!.nBuffParam1 : 0;
        var levy = buff == LevyBuff ? CSVCupCountryTeamBuff.Instance().GetItem(buff)!.nBuffParam1 : 0;
        var (tagged, isDoubled) = (war.Country(country).attackTags.Contains(city.csvID), FocusEvents.IsMeritDoubled(war));
        return new CCBattleData
        {
            fromFaction = country,
            tarFaction = city.faction,
            tarCityId = city.csvID,
            chengfang = city.chengfang,
            fromCreatures = [.. men.Where(man => man.troops > 0)
                .Select(man => Creature(man, true, attack.GetValueOrDefault(city.csvID) + levy, drums))],
            tarCreatures = [.. garrison.Select(man => Creature(man, false, defence.GetValueOrDefault(city.csvID), 0))],
            tarYuanjunCnt = Math.Max(0, garrison.Count - rules.nTeamCap),
            qixieEnhance = [.. Engines(war, country)],
            zhangongdouble = isDoubled,
            tagedCityAddRate = tagged ? rules.fTagCityAddRate : 0,
        };

        CCBattleCreature Creature(Soldier man, bool storms, int more, int percent)
        {
            var troops = (int)((man.troops + more) * (1 + (percent / 100.0)));
            return new CCBattleCreature
            {
                playerId = man.id,
                playerName = war.NameOf(man.id),
                miliType = man.Arm(storms),
                bingli = troops,
                maxBingli = Math.Max(troops, war.MostTroops(man)),
                zhanli = Power.Of(war.PlayerOf(man)),
            };
        }
    }

    // What the country's cities add to each engine, and more for all three.
    private static IEnumerable<int> Engines(Theatre war, int country)
    {
        var rules = CountryWar.Rules;
        var held = war.CitiesOf(country)
            .Select(city => CSVCupCountryCitys.Instance().GetItem(city.csvID)!.nQixieType).ToHashSet();
        var all = Enumerable.Range(0, CountryWarRules.Engines).All(held.Contains);
        return Enumerable.Range(0, CountryWarRules.Engines)
            .Select(engine =>
                (held.Contains(engine) ? rules.arrQixieRate[engine] : 0) + (all ? rules.arrQixieFinalRate[engine] : 0));
    }

    private static void Resolve(Theatre war, CCBattleData siege, CCCity city, int from)
    {
        // Whoever looks on sees the siege itself, so it is fought out; the others only hear of it. Robbers' camps are few, and a
        // huge troop among small ones defies the odds: they are fought too.
        var isFought = siege.fromFaction == CountryWarRules.Robbers
            || siege.fromCreatures!.Concat(siege.tarCreatures!).Any(man => war.State.watchers.Contains(man.playerId));
        Man(siege);
        var outcome = isFought ? SiegeFights.Fight(siege) : Sieges.Decide(siege, war.Chance);
        var (country, before) = (siege.fromFaction, city.faction);
        List<Soldier> winners = [];
        foreach (var (men, isAttacker) in new[] { (siege.fromCreatures!, true), (siege.tarCreatures!, false) })
        {
            foreach (var man in men.Where(man => outcome.Deeds.ContainsKey(man.playerId)))
            {
                var (soldier, deed) = (war.State.soldiers[man.playerId], outcome.Deeds[man.playerId]);
                soldier.troops = Math.Max(0, soldier.troops - deed.Lost);
                var follows = isAttacker ? siege.tagedCityAddRate > 0 : war.Country(before).defenceTags.Contains(city.csvID);
                var merit = Reward(war, soldier, Merit(deed, isAttacker, follows), follows ? Praise(soldier) : 0);
                (soldier.attack, soldier.defence) = isAttacker
                    ? (soldier.attack + deed.Broken + deed.Killed, soldier.defence)
                    : (soldier.attack, soldier.defence + deed.Killed);
                if (isAttacker && outcome.Won)
                {
                    winners.Add(soldier);
                }

                Record(war, soldier, deed, merit, isAttacker, follows, lostEngine: isAttacker && !outcome.Won);
            }
        }

        Remember(war, city, siege, outcome);
        var isUsedUp = war.Country(country).attackBoosts.Remove(city.csvID) | war.Country(before).defenceBoosts.Remove(city.csvID);
        war.State.breaches[city.csvID] =
            war.State.breaches.GetValueOrDefault(city.csvID) + (int)((city.chengfang - outcome.Wall) * Mended);
        city.chengfang = outcome.Wall;
        if (outcome.Won)
        {
            Take(war, city, country, winners, from);
        }

        foreach (var soldier in isUsedUp ? war.State.present.Select(war.State.soldiers.GetValueOrDefault) : [])
        {
            if (soldier is not null && (soldier.country == country || soldier.country == before))
            {
                Supplies.Describe(war, soldier, city);
            }
        }
    }

    /// <summary>The city's own soldiers fill the places that no player holds.</summary>
    public static void Man(CCBattleData siege)
    {
        var rules = CountryWar.Rules;
        siege.tarCreatures!.AddRange(Enumerable.Range(0, FreePlaces(siege.tarCityId, siege.tarCreatures.Count))
            .Select(place => new CCBattleCreature
            {
                miliType = place % Soldier.Arms,
                bingli = rules.nZhujunOneBl,
                maxBingli = rules.nZhujunOneBl,
            }));
        siege.tarYuanjunCnt = Math.Max(0, siege.tarCreatures.Count - rules.nTeamCap);
    }

    private static int FreePlaces(int city, int taken) =>
        Math.Clamp(CountryWar.Rules.nTeamCap + Theatre.Reserves - taken, 0,
            CSVCupCountryCitys.Instance().GetItem(city)!.nZhshoujun);

    private static int Merit(SiegeDeed deed, bool attacks, bool follows)
    {
        var (rules, (most, less)) = (CountryWar.Rules, Counted(attacks));
        return SiegeBattle.MeritOf(
            deed.Killed + deed.Broken, most, less, rules.nDmg2Zg, follows ? rules.fTagCityAddRate : 0);
    }

    /// <summary>The damage that brings full merit, and how much less the rest of it brings.</summary>
    private static (int Most, float Less) Counted(bool attacks) => attacks
        ? (CountryWar.Rules.nDmgThreshold, (float)CountryWar.Rules.fDmgReduceRate)
        : (FullyCountedFromTheWall, (float)LessFromTheWall);

    // The more orders of his king somebody has followed, the more percent this one adds.
    private static int Praise(Soldier soldier) =>
        CSVCupCountryFollowKingWill.Instance().TierOf((soldier.own?.orders ?? -1) + 1)?.nZhangongRate ?? 0;

    private static void Record(
        Theatre war, Soldier soldier, SiegeDeed deed, int merit, bool isAttacker, bool follows, bool lostEngine)
    {
        if (soldier.own is not { } own)
        {
            return;
        }

        own.battles.Add(new CCSelfBRecord
        {
            side = isAttacker ? 0 : 1,
            battleType = City,
            time = (int)war.Now,
            playerDmgs = deed.Killed,
            chengfangDmgs = deed.Broken,
            zhangong = merit,
        });
        own.battles.RemoveRange(0, Math.Max(0, own.battles.Count - MostBattles));
        if (lostEngine && own.engine > 0)
        {
            (own.engines[own.engine - 1], own.engine) = (0, 0);
        }

        if (follows)
        {
            Officers.Obeyed(war, soldier);
        }
    }

    // What the attackers have seen of the city: the client shows it until their next look.
    private static void Remember(Theatre war, CCCity city, CCBattleData siege, SiegeOutcome outcome)
    {
        const int Size = 5;
        var known = city.lastBattleInfo ??= [];
        var at = Enumerable.Range(0, known.Count / Size).Select(group => group * Size)
            .FirstOrDefault(place => known[place] == siege.fromFaction, -1);
        if (at >= 0)
        {
            known.RemoveRange(at, Size);
        }

        var left = siege.tarCreatures!.Sum(man => man.bingli - outcome.Deeds.GetValueOrDefault(man.playerId).Lost);
        known.AddRange([siege.fromFaction, (int)war.Now, outcome.Wall, Math.Max(0, left), siege.tarCreatures!.Count]);
    }

    private static void Take(Theatre war, CCCity city, int country, List<Soldier> winners, int from)
    {
        var (before, most) = (city.faction, CSVCupCountryCitys.Instance().GetItem(city.csvID)!.nCfMax);
        var losers = war.State.soldiers.Values.Where(man => man.city == city.csvID && man.country == before).ToList();
        (city.faction, city.chengfang, city.chengfangPend) = (country, (int)(most * WallOfATaken), 0);
        war.State.breaches[city.csvID] = city.chengfang;
        winners.ForEach(man => man.city = city.csvID);
        var refuge = war.Neighbours(city).FirstOrDefault(next => next.faction == before) ?? war.CitiesOf(before).FirstOrDefault();
        losers.ForEach(man => man.city = refuge?.csvID ?? 0);

        war.State.changes.Add(new CCPlaybackItem
        {
            cityId = city.csvID,
            cityFromFaction = before,
            cityToFaction = country,
            attackedMeCity = [new CCPlayerbackAttacker { attackerFaction = country, attackerCity = from }],
        });
        war.State.changes.RemoveRange(0, Math.Max(0, war.State.changes.Count - MostChanges));
        var name = CSVCupCountryCitys.Instance().GetItem(city.csvID)!.strName;
        war.Note(country, Chronicle.Won, name, Chronicle.Country(before),
            winners.Count > 0 ? war.NameOf(winners[0].id) : Chronicle.Country(country));
        war.Note(before, Chronicle.Lost, name, Chronicle.Country(country));
        losers.ForEach(man => war.SendOwn(man));
        foreach (var team in war.State.teams.Values.Where(team =>
            team.from == city.csvID && team.country == before && team.leaves > war.Now).ToList())
        {
            WarTeams.Dissolve(war, team, ECCTeamEnd.CityLost);
        }

        if (war.Country(country).allies.Contains(city.csvID))
        {
            Camps.Thank(war, city);
        }

        if (refuge is null && before <= CountryWarRules.LastCountry)
        {
            Fall(war, before, country);
        }
        else if (refuge is null)
        {
            Camps.Scatter(war, country);
        }
    }

    private static void Fall(Theatre war, int country, int by)
    {
        // Also those on the march: a city taken by them would bring back a country that everybody has been told is gone.
        foreach (var team in war.State.teams.Values.Where(team => team.country == country).ToList())
        {
            WarTeams.Dissolve(war, team, ECCTeamEnd.CityLost);
        }

        foreach (var other in Enumerable.Range(1, CountryWarRules.LastCountry))
        {
            war.Note(other, Chronicle.Fell, Chronicle.Country(country), Chronicle.Country(by));
        }

        // Nobody follows its marks any more.
        war.Country(country).attackTags.Clear();
        Officers.TellAll(war, country);
        war.Fallen.Add((country, by));
    }
}

/// <summary>The lines of a country's chronicle: rows of CSVCupCountryEventFaction.</summary>
internal static class Chronicle
{
    public const int Won = 1;
    public const int Lost = 2;
    public const int Crowned = 3;
    public const int Appointed = 4;
    public const int Deposed = 5;
    public const int Fell = 6;
    public const int Robbers = 7;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_QUERY_DAILY_EVENTS, (war, _) => war.Reply(
            ProtocolType.CC_QUERY_DAILY_EVENTS,
            new CCDailyEventMessage { factionEvents = [.. war.Country(war.Me.country).chronicle] }), CountryWar.Always);

        // The request's own event type is its id.
        CountryWar.On(routes, ProtocolType.CC_QUERY_PLAYBACK, (war, _) => war.Reply(
            ProtocolType.CC_QUERY_PLAYBACK, new CCPlayback { playback = [.. war.State.changes] }), CountryWar.Always);
        CountryWar.On(routes, ProtocolType.CC_QUERY_SELF_BATTLE_RECORDS, (war, _) => war.Reply(
            ProtocolType.CC_QUERY_SELF_BATTLE_RECORDS, new CCSelfBRecordList { battleList = [.. war.Me.own!.battles] }),
            CountryWar.Always);
    }

    public static string Country(int id) => CSVCupCountryFaction.Instance().GetItem(id)?.strName ?? "";
}
