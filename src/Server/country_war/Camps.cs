using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The robbers: they gather at a city and attack it. Players can fight, help or join them.</summary>
internal static class Camps
{
    private const int FirstMinute = 4;
    private const int SecondMinute = 22;

    private const int MeritOfARobber = 10;
    private const int Attacked = 1;

    // The team in which a city's robbers set out is this and the city.
    private const int Band = 1_000_000;

    // How long a bot leaves robbers to the people of other countries.
    private const int Patience = 60;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_ATTACK_SZ, Attack);
        CountryWar.On(routes, ProtocolType.CC_SHANZEI_ASSIST, Assist);
        CountryWar.On(routes, ProtocolType.CC_SHANZEI_ALLY, Ally);
        CountryWar.On(routes, ProtocolType.CC_SHANZEI_JOIN, Join);
        routes.Command("robbers CITY", (turn, words) => Call(turn, words.Number(0)));
        CountryWar.On(routes, ProtocolType.CC_SHANZEI_JOIN_BOOK, Book);
        CountryWar.On(routes, ProtocolType.CC_SHANZEI_FACTION_INFO,
            (war, _) => war.Reply(ProtocolType.CC_SHANZEI_FACTION_INFO, new CCFactionSamepleInfoList
            {
                factions = [.. Enumerable.Range(1, CountryWarRules.LastCountry).Where(country => country != war.Me.country)
                    .Select(country => new CCFactionSampleInfo
                    {
                        faction = country,
                        kingName = war.Country(country).king == 0 ? null : war.NameOf(war.Country(country).king),
                        cityCount = war.CitiesOf(country).Count(),
                    })],
            }));
    }

    /// <summary>For developers who don't want to wait.</summary>
    private static void Call(Turn turn, int city) => Appear(Theatre.Of(turn), Theatre.Of(turn).City(city));

    public static void Plan(Theatre war)
    {
        war.Later(FirstMinute * 60, "camp");
        war.Later(SecondMinute * 60, "camp");
    }

    /// <summary>Robbers appear at a border city, where somebody has booked them if anybody has.</summary>
    public static void Gather(Theatre war)
    {
        var booked = Booked(war);
        var places = war.State.cities.Values.Where(city =>
            city is { faction: <= CountryWarRules.LastCountry, shanzei: 0 } && !war.IsProtected(city.faction))
            .OrderByDescending(city => booked.Exists(man => man.own!.booked == city.faction))
            .ThenBy(_ => war.Chance.Next()).ToList();
        if (places.Count == 0)
        {
            return;
        }

        Appear(war, places[0]);
    }

    private static void Appear(Theatre war, CCCity place)
    {
        var rules = CountryWar.Rules;
        place.shanzei = CSVCupCountryCitys.Instance().GetItem(place.csvID)!.nShanzeiGatheredCount;
        (place.gatherEndTime, place.nextAttckTime, place.szAttackEndTime) = ((int)war.Now + rules.nSZGatherTime, 0, 0);
        war.Note(place.faction, Chronicle.Robbers, CSVCupCountryCitys.Instance().GetItem(place.csvID)!.strName);
        Booked(war).Where(man => man.own!.booked == place.faction).ToList()
            .ForEach(man => Enter(war, man, place, ECCResourceSource.CampBooked));
        war.TellOf(place);
        war.Later(rules.nShanzeiPeriod[3], "grow", place.csvID, place.gatherEndTime);
    }

    private static List<Soldier> Booked(Theatre war) =>
        [.. war.State.soldiers.Values.Where(man => man.own is { booked: > 0, camp: 0 })];

    /// <summary>More robbers come, until they attack; then it is decided.</summary>
    /// <param name="camp">
    /// When it has gathered: there may be a newer one at the same city. Older saves don't tell them apart and have 0.
    /// </param>
    public static void Grow(Theatre war, int id, int camp)
    {
        var (city, rules) = (war.City(id), CountryWar.Rules);
        if (city.shanzei == 0 || (camp != 0 && camp != city.gatherEndTime))
        {
            return;
        }

        if (war.Now < city.gatherEndTime)
        {
            city.shanzei += CSVCupCountryCitys.Instance().GetItem(id)!.nSZAddValue;
            war.Tell(ProtocolType.CC_PERIOD_ADD_SZ, id, city.shanzei);
            war.Later(rules.nShanzeiPeriod[3], "grow", id, city.gatherEndTime);
        }
        else if (city.nextAttckTime == 0)
        {
            // They come from their camp to the wall.
            (city.nextAttckTime, city.szAttackEndTime) =
                ((int)war.Now + rules.nShanzeiMoveDuration, (int)war.Now + rules.nShanzeiMoveDuration);
            war.TellOf(city);
            war.Tell(ProtocolType.CC_CREATE_TEAM, new CCMoveTeam
            {
                teamId = Band + id,
                faction = CountryWarRules.Robbers,
                goTime = (uint)war.Now,
                reachTime = (uint)city.nextAttckTime,
                fromCity = id,
                tarCity = id,
                players = [],
            });
            war.Later(rules.nShanzeiMoveDuration, "grow", id, city.gatherEndTime);
        }
        else
        {
            Storm(war, city);
        }
    }

    private static void Storm(Theatre war, CCCity city)
    {
        // A country that has become small meanwhile is safe at night, from robbers too.
        var before = city.faction;
        var siege = war.IsProtected(before) ? null
            : Conquests.Raid(war, city, (city.shanzei * CountryWar.Rules.nShanzeiOneBl) + city.szPlayerBingli,
                FriendsAt(war, city));
        var friends = BreakUp(war, city, hasStormed: siege is not null);
        war.Tell(ProtocolType.CC_DISBAND_TEAM,
            new CCDisbandTeam
            {
                teamId = Band + city.csvID,
                city = war.Show(city),
                reason = (int)(siege is null ? ECCTeamEnd.Dissolved : ECCTeamEnd.Fought),
                preCityFaction = before,
            });
        war.TellOf(city);
        war.TellOfFallen();
        if (siege is not null)
        {
            Conquests.ShowTo(war, siege);
        }

        friends.ForEach(man => war.SendOwn(man));
    }

    /// <summary>Allies whose city has become ours have nobody left to attack there: they go, and the men whom they had from us come home.</summary>
    public static void Thank(Theatre war, CCCity city)
    {
        foreach (var man in war.State.soldiers.Values.Where(man => man.country == city.faction))
        {
            if (man.own?.lent.Remove(city.csvID, out var lent) == true)
            {
                man.troops = Math.Max(man.troops, Math.Min(war.MostTroops(man), man.troops + lent));
                war.SendOwn(man);
            }
        }

        BreakUp(war, city).ForEach(friend => war.SendOwn(friend));
    }

    /// <summary>
    /// Ends the camp at a city. If the robbers hold the city, those who had joined the camp are robbers now; otherwise they are
    /// free to look for a new camp, and are answered. They have paid for a fight: without one they get that back.
    /// </summary>
    public static List<Soldier> BreakUp(Theatre war, CCCity city, bool hasStormed = false)
    {
        var (won, friends) = (city.faction == CountryWarRules.Robbers, FriendsAt(war, city));
        (city.shanzei, city.szPlayerBingli, city.gatherEndTime, city.nextAttckTime, city.szAttackEndTime) = (0, 0, 0, 0, 0);
        foreach (var (id, country) in war.State.countries)
        {
            if (country.allies.Remove(city.csvID))
            {
                Officers.TellAll(war, id);
            }
        }

        foreach (var team in friends.Select(war.TeamOf).OfType<WarTeam>().Distinct().ToList())
        {
            WarTeams.Dissolve(war, team);
        }

        foreach (var lender in war.State.soldiers.Values)
        {
            lender.own?.lent.Remove(city.csvID);
        }

        if (won)
        {
            Follow(war, city, [.. friends.Select(static friend => friend.country)]);
        }

        foreach (var friend in friends)
        {
            (friend.own!.camp, friend.own.booked) = (won ? friend.own.camp : 0, 0);
            if (won)
            {
                (friend.country, friend.city, friend.own.isRobber) = (CountryWarRules.Robbers, city.csvID, true);
                Supplies.Add(friend, CountryWar.Rules.arrJoinShanzeiInitRes);
                war.SendOwn(friend, ECCResourceSource.RobbersCity);
            }

            if (won || hasStormed)
            {
                war.Spend(friend, CountryWar.Rules.nJoinShanzeiCost);
            }
            else
            {
                war.PayBack(friend, CountryWar.Rules.nJoinShanzeiCost);
            }
        }

        return won ? [] : friends;
    }

    // A robber doesn't hold his city alone: men of his beaten country go with him.
    private static void Follow(Theatre war, CCCity city, HashSet<int> homes)
    {
        foreach (var man in war.State.soldiers.Values.Where(man => man is { own: null, team: 0 } && homes.Contains(man.country))
            .OrderByDescending(man => Power.Of(war.PlayerOf(man))).Take(CountryWar.Rules.nTeamCap).ToList())
        {
            (man.country, man.city, man.troops) =
                (CountryWarRules.Robbers, city.csvID, Math.Max(man.troops, war.MostTroops(man) / 2));
        }
    }

    /// <summary>Robbers who have lost their last city are without a country again, and may look for a new camp.</summary>
    public static void Scatter(Theatre war, int by)
    {
        war.Tell(ProtocolType.CC_FACTION_OUT, new GameEvent { intparam = [CountryWarRules.Robbers, by, 0] },
            static man => man.country == CountryWarRules.Robbers);
        foreach (var team in war.State.teams.Values.Where(static team => team.country == CountryWarRules.Robbers).ToList())
        {
            WarTeams.Dissolve(war, team);
        }

        foreach (var man in war.State.soldiers.Values.Where(static man => man.country == CountryWarRules.Robbers).ToList())
        {
            man.country = Muster.CountryOf(war.Turn.World, war.PlayerOf(man));
            if (man.own is { } own)
            {
                (own.isRobber, own.camp) = (false, 0);
            }

            man.city = war.CitiesOf(man.country).FirstOrDefault()?.csvID ?? 0;
            war.SendOwn(man);
        }
    }

    private static List<Soldier> FriendsAt(Theatre war, CCCity city) =>
        [.. war.State.soldiers.Values.Where(man => man.own is { isRobber: false } own && own.camp == city.csvID)];

    private static CCCity Gathering(Theatre war, int id)
    {
        var city = war.City(id);
        Refusal.Unless(city.shanzei > 0 && war.Now < city.gatherEndTime, "UI_CupCountry_Notice60");
        return city;
    }

    private static int Detached(Theatre war, int troops)
    {
        WarTeams.RequireFree(war.Me);
        Refusal.Unless(war.Me.own!.refills == 0, "UI_CupCountry_StopRefills");
        Refusal.Unless(troops > 0 && troops <= war.Me.troops, "UI_CupCountry_FightRobberBingLiZero");
        return troops;
    }

    // Each side loses what the other can strike, within a fifth.
    private static void Attack(Theatre war, GameEvent request)
    {
        var (me, one, chance) = (war.Me, CountryWar.Rules.nShanzeiOneBl, war.Chance);
        var city = Gathering(war, me.city);
        Refusal.Unless(city.faction == me.country, "UI_CupCountry_OtherFactionRobber");
        var troops = Detached(war, request.Number(0));
        var (before, robbers) = (city.shanzei, city.shanzei * one);
        var beaten = Math.Min(before, (int)(troops * (0.8 + (0.4 * chance.NextDouble())) / one));
        var lost = Math.Min(troops, (int)(robbers * (0.3 + (0.2 * chance.NextDouble()))));
        (city.shanzei, me.troops) = (before - beaten, me.troops - lost);
        var merit = Conquests.Reward(war, me, beaten * MeritOfARobber * 10);
        var friends = city.shanzei == 0 ? BreakUp(war, city) : [];
        war.Reply(ProtocolType.CC_ATTACK_SZ, Attacked, (before - beaten) * one, before * one, lost, merit, city.csvID, 0);
        war.TellOf(city);
        friends.Append(me).ToList().ForEach(man => war.SendOwn(man));
    }

    private static void Assist(Theatre war, GameEvent request)
    {
        var (me, city) = (war.Me, Gathering(war, request.Number(0)));
        Refusal.Unless(war.Country(me.country).allies.Contains(city.csvID), "UI_CupCountry_Notice51");
        Refusal.Unless(city.faction != me.country, "UI_CupCountry_Notice53");
        Refusal.Unless(!me.own!.lent.ContainsKey(city.csvID), "War_LentAlready");
        var troops = Detached(war, request.Number(1));
        me.own.lent[city.csvID] = troops;
        (me.troops, city.szPlayerBingli) = (me.troops - troops, city.szPlayerBingli + troops);
        var merit = Conquests.Reward(war, me, (double)troops * CountryWar.Rules.nShanzeiAssistant2Zg / 10000);
        war.Reply(ProtocolType.CC_SHANZEI_ASSIST, (city.shanzei * CountryWar.Rules.nShanzeiOneBl) + city.szPlayerBingli, troops,
            0, 0, merit, city.csvID, 0);
        war.TellOf(city);
        war.SendOwn(me);
    }

    private static void Ally(Theatre war, GameEvent request)
    {
        var (me, city, country) = (war.Me, Gathering(war, request.Number(0)), war.Country(war.Me.country));
        Refusal.Unless(me.id == country.king || me.id == country.minister, "UI_CupCountry_Notice62");
        Refusal.Unless(city.faction != me.country, "UI_CupCountry_Notice53");
        Refusal.Unless(!war.State.countries.Values.Any(other => other.allies.Contains(city.csvID)), "UI_CupCountry_Notice61");
        Assets.Pay(war.Turn, ERewardType.RT_Money, CountryWar.Rules.nAllyShanzeiCost);
        Assets.Send(war.Turn);
        country.allies.Add(city.csvID);
        var merit = Conquests.Reward(war, me, CountryWar.Rules.nAllyShanzeiReward);

        // The camp's mark is drawn by what is known of the allies.
        // The client adds the merit itself, so its own record comes after that.
        Officers.TellAll(war, me.country);
        war.Tell(ProtocolType.CC_SHANZEI_ALLY, me.id, city.csvID, merit);
        war.SendOwn(me);
    }

    /// <summary>What a bot does as chancellor: he wins over robbers at a neighbour's city, and lends them the largest troop that waits.</summary>
    public static void WinOver(Theatre war, int country)
    {
        var gathersUntil = war.Now + CountryWar.Rules.nSZGatherTime - Patience;
        if (war.State.cities.Values.FirstOrDefault(city => city.shanzei > 0 && city.faction != country
            && city.gatherEndTime > war.Now && city.gatherEndTime <= gathersUntil
            && war.Neighbours(city).Any(next => next.faction == country)
            && !war.State.countries.Values.Any(other => other.allies.Contains(city.csvID))) is not { } camp)
        {
            return;
        }

        war.Country(country).allies.Add(camp.csvID);
        if (war.State.soldiers.Values.Where(man => man is { own: null, team: 0, city: > 0 } && man.country == country)
            .MaxBy(static man => man.troops) is { } lender)
        {
            (camp.szPlayerBingli, lender.troops) = (camp.szPlayerBingli + lender.troops, 0);
        }

        Officers.TellAll(war, country);
        war.TellOf(camp);
    }

    private static void Join(Theatre war, GameEvent request)
    {
        var (me, city) = (war.Me, Gathering(war, request.Number(0)));
        RequireHomeless(war, me);

        // Whoever has booked robbers pays for these with that money. A separate reward box would cover the news of his joining.
        if (me.own!.booked != 0)
        {
            Assets.Add(war.Turn.Player, ERewardType.RT_Money, CountryWar.Rules.nJoinShanzeiCost);
        }

        Assets.Stake(war.Turn, ERewardType.RT_Money, CountryWar.Rules.nJoinShanzeiCost);
        Assets.Send(war.Turn);
        me.own.booked = 0;
        Enter(war, me, city, ECCResourceSource.CampJoined);
        war.TellOf(city);
        war.Reply(ProtocolType.CC_SHANZEI_JOIN);
    }

    private static void Book(Theatre war, GameEvent request)
    {
        var (me, country) = (war.Me, request.Number(0));
        RequireHomeless(war, me);
        Refusal.Unless(me.own!.booked == 0, Refusal.AlreadyDone);
        Refusal.Unless(country is > 0 and <= CountryWarRules.LastCountry && war.CitiesOf(country).Any(), Refusal.Malformed);
        Refusal.Unless(!war.IsProtected(country), "UI_CupCountry_Protect_Forbid_Op");
        Assets.Stake(war.Turn, ERewardType.RT_Money, CountryWar.Rules.nJoinShanzeiCost);
        Assets.Send(war.Turn);
        me.own.booked = country;
        war.SendOwn(me);

        // Nobody waits long for robbers who are paid for.
        war.Later(30, "camp");
    }

    private static void RequireHomeless(Theatre war, Soldier soldier)
    {
        Refusal.Unless(!soldier.own!.isRobber, "UI_CupCountry_Notice63");
        Refusal.Unless(soldier.own.camp == 0, "UI_CupCountry_Notice64");
        Refusal.Unless(!war.CitiesOf(soldier.country).Any(), Refusal.NotAllowed);
    }

    // A camp alone seldom takes a city: whoever joins it brings men along.
    private static void Enter(Theatre war, Soldier soldier, CCCity city, ECCResourceSource source)
    {
        city.shanzei += Power.Rank(war.PlayerOf(soldier))?.nJoinShanzeiAddCount ?? 0;
        (soldier.own!.camp, soldier.troops) = (city.csvID, Math.Max(soldier.troops, war.MostTroops(soldier)));
        Supplies.Add(soldier, CountryWar.Rules.arrBookJoinShanzeiReward);
        war.SendOwn(soldier, source);
    }
}
