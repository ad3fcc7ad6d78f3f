using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Raids on neighbouring cities: a ride, a small story with choices, and reinforcements for the next siege.</summary>
internal static class WarRaids
{
    private const int Ride = 20;
    private const int Duel = 2;
    private const int Ambushers = 200;
    private const int Begins = 1;
    private const int DuelAtTheFire = 7;
    private const int Whole = 10000;

    private const int FightNotice = 1;
    private const int Choice = 3;

    // The kinds of reinforcements that a quest brings.
    private const int ForAttack = (int)ECCRewardGroup.E_CC_RG_ATTACK_BINGLI;
    private const int ForDefence = (int)ECCRewardGroup.E_CC_RG_DEFENCE_BINGLI;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_RAO_XI_QUERY, Offer);
        CountryWar.On(routes, ProtocolType.CC_RAO_XI_GO, Go);
        CountryWar.On(routes, ProtocolType.CC_RAO_XI_TALK, Answer);
        CountryWar.On(routes, ProtocolType.CS_PVP_A_BUZHEN, Fight, CountryWar.Always);
        routes.Settles(EBattleType.EBT_Cupcountry_PVP, Settle);
        routes.Command("duel", (turn, _) => Provoke(Theatre.Of(turn)));
        routes.AtStart(CountInMen, StartStep.Clock);
    }

    /// <summary>
    /// Reinforcements were once percentages. Those of a war that began then become the number of men that they were worth on
    /// average.
    /// </summary>
    private static void CountInMen(Turn turn)
    {
        const int MenOfAPercent = 100;
        if (!CountryWar.Mode.Kept(turn).countries.Values.Any(static country => BoostsOf(country).Any(HasPercents)))
        {
            return;
        }

        var state = CountryWar.Mode.Changed(turn);
        foreach (var boosts in state.countries.Values.SelectMany(BoostsOf).Where(HasPercents))
        {
            boosts.Keys.ToList().ForEach(city => boosts[city] *= MenOfAPercent);
        }

        foreach (var soldier in state.soldiers.Values)
        {
            soldier.raided *= MenOfAPercent;
        }

        static Dictionary<int, int>[] BoostsOf(Country country) => [country.attackBoosts, country.defenceBoosts];

        static bool HasPercents(Dictionary<int, int> boosts) => boosts.Values.Any(static boost => boost is > 0 and < MenOfAPercent);
    }

    /// <summary>Refuses whoever is out on a raid.</summary>
    public static void RequireHome(Theatre war) =>
        Refusal.Unless(!war.State.raids.Exists(raid => raid.creatorID == war.Me.id), "UI_CupCountry_FightInMarching");

    /// <summary>
    /// Tells somebody who comes to the map what his raid has met. A player who has missed his duel has lost it.
    /// </summary>
    public static void Remind(Theatre war)
    {
        var (me, raid) = (war.Me, war.Me.own!.raid);
        if (raid is null || raid.rival == 0 || !IsDuel(raid))
        {
            Tell(war, me, raid ?? new Raid(), raid?.quest ?? 0);
        }
        else if (Fights.Pending(war.Turn.Player) is null)
        {
            Decide(war, me, raid, won: false);
        }
    }

    public static void Arrive(Theatre war, int id)
    {
        war.State.raids.RemoveAll(raid => raid.creatorID == id);
        if (war.State.soldiers.GetValueOrDefault(id) is { own.raid: { } raid } soldier)
        {
            var starts = CSVCupCountryQuest.Instance().m_kItems.Values.Where(row => row.bStart != 0).ToArray();
            Tell(war, soldier, raid, war.Chance.One(starts).id);
        }
    }

    /// <summary>Once in a war foreign bots raid the city where a human is, a neighbour's if there are any.</summary>
    public static void Ambush(Theatre war)
    {
        foreach (var soldier in war.State.soldiers.Values.Where(man =>
            man is { own: not null, city: > 0, country: <= CountryWarRules.LastCountry }))
        {
            var foreign = war.Neighbours(war.City(soldier.city)).Concat(war.State.cities.Values)
                .FirstOrDefault(city => city.faction != soldier.country);
            if (foreign is { } from && !war.IsProtected(soldier.country))
            {
                Strengthen(war.Country(from.faction).attackBoosts, soldier.city, Ambushers,
                    CSVCupCountryCitys.Instance().GetItem(soldier.city)!.nAttackZengyiMax);
                war.Turn.For(war.PlayerOf(soldier)).Send(ProtocolType.CC_NOTIFY_CLIENT, soldier.city);
            }
        }
    }

    /// <summary>A foreigner of about the player's power comes out for the duel that a raid has led to.</summary>
    public static void Challenge(Theatre war, int id)
    {
        if (war.State.soldiers.GetValueOrDefault(id) is not { own.raid: { rival: 0 } raid } soldier || !IsDuel(raid)
            || !war.State.watchers.Contains(id))
        {
            return;
        }

        if (!war.Call(soldier))
        {
            // He looks at a siege.
            war.Later(Duel, "duel", id);
            return;
        }

        var player = war.PlayerOf(soldier);
        var rival = Bots.Near(war.Turn.World, Power.Of(player), 1, war.Chance,
            bot => war.State.soldiers.GetValueOrDefault(bot.Id)?.country != soldier.country)[0];
        raid.rival = rival.Id;
        war.Turn.For(player).Send(ProtocolType.SC_PVP_A_BUZHEN, new SCPvPInfo
        {
            battleType = (int)EBattleType.EBT_Cupcountry_PVP,
            ntargetplayerid = rival.Id,
            strName = rival.Face.playername,
            kWarriorInfo =
            [
                .. Troops.Of(rival)
                    .For(EBattleType.EBT_Cupcountry_PVP).troops!.Select(troop => Cards.Find(rival, troop.commandercardguid))
                    .OfType<OneCard>().Select(static card => new SPvPWarriorInfo
                    {
                        csvcardid = card.cardID,
                        ilevel = card.caredLevel,
                        iLevelAdvance = card.cardAdvLevel,
                        kTroopInfo = card,
                    }),
            ],
        });
    }

    /// <summary>For developers: a raid on a foreign city has come to its duel.</summary>
    private static void Provoke(Theatre war)
    {
        Refusal.Unless(war.Phase == CountryWar.War, "UI_CupCountry_WrongStage");
        var city = war.State.cities.Values.First(city => city.faction != war.Me.country);
        war.Me.own!.raid = new Raid { city = city.csvID };
        Tell(war, war.Me, war.Me.own.raid, DuelAtTheFire);
    }

    private static bool IsDuel(Raid raid) => RowOf(raid)?.nType == FightNotice;

    // Whoever leaves instead of fighting has lost.
    private static void Fight(Theatre war, GameEvent request)
    {
        var (world, player) = (war.Turn.World, war.Turn.Player);
        var raid = war.Me.own!.raid;
        Refusal.Unless(war.Phase == CountryWar.War && raid is { rival: > 0 } && IsDuel(raid), Refusal.Gone);
        if (request.Number(0) != Begins)
        {
            war.State.present.Add(player.Id);
            Decide(war, war.Me, raid, won: false);
            return;
        }

        Fights.Begin(war.Turn,
            Fights.Set(war.Turn, EBattleType.EBT_Cupcountry_PVP, Armies.Of(world, player, EBattleType.EBT_Cupcountry_PVP),
                Armies.Of(world, world.Players.Find(raid.rival)!, EBattleType.EBT_Cupcountry_PVP)));
    }

    private static void Settle(Turn turn, Fight fight)
    {
        var war = new Theatre(turn, CountryWar.Mode.Advance(turn));
        if (war.Phase == CountryWar.War
            && war.State.soldiers.GetValueOrDefault(turn.Player.Id) is { own.raid: { rival: > 0 } raid } soldier && IsDuel(raid))
        {
            Decide(war, soldier, raid, fight.Won);
        }
    }

    // The first way of a duel's row is for whoever wins, the second for whoever loses.
    private static void Decide(Theatre war, Soldier soldier, Raid raid, bool won)
    {
        var row = RowOf(raid)!;
        raid.rival = 0;
        Tell(war, soldier, raid, CellNumbers.Read(won ? row.strNextQuest1 : row.strNextQuest2));
    }

    private static CSVCupCountryQuest.Item? RowOf(Raid raid) => CSVCupCountryQuest.Instance().GetItem(raid.quest);

    private static string[] Ways(CSVCupCountryQuest.Item row) =>
        [row.strNextQuest1, row.strNextQuest2, row.strNextQuest3, row.strNextQuest4, row.strNextQuest5, row.strNextQuest6];

    private static string[] Costs(CSVCupCountryQuest.Item row) =>
        [row.strCost1, row.strCost2, row.strCost3, row.strCost4, row.strCost5, row.strCost6];

    private static void Tell(Theatre war, Soldier soldier, Raid raid, int quest)
    {
        raid.quest = quest;
        var choices = RowOf(raid) is { nType: Choice } row ? Enumerable.Range(1, row.nChoiceCount) : [];
        war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_RAO_XI_TALK), [quest, .. choices]);
        if (RowOf(raid)?.nType == FightNotice)
        {
            war.Later(Duel, "duel", soldier.id);
        }
    }

    private static void Offer(Theatre war, GameEvent request)
    {
        RequireFree(war);
        var offers = CSVCupCountryZengyi.Instance().m_kItems.Values.ToArray();
        war.Me.own!.raid = new Raid { offer = war.Chance.One(offers).id };
        war.Reply(ProtocolType.CC_RAO_XI_QUERY, war.Me.own.raid.offer);
    }

    private static void RequireFree(Theatre war)
    {
        WarTeams.RequireFree(war.Me);
        Refusal.Unless(war.Me.own!.raid is not { city: > 0 }, "UI_CupCountry_FightInMarching");
        Refusal.Unless(war.Me.own is { isRobber: false, camp: 0 }, "UI_CupCountry_Text08");
    }

    private static void Go(Theatre war, GameEvent request)
    {
        RequireFree(war);
        var (me, city) = (war.Me, war.City(request.Number(0)));
        var raid = me.own!.raid ?? throw new Refusal(Refusal.Gone);
        var offer = CSVCupCountryZengyi.Instance().GetItem(raid.offer) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(city.faction != me.country && CountryWarRules.AreNeighbours(me.city, city.csvID),
            "UI_CupCountry_AttackAdjoiningCitys");
        Refusal.Unless(!war.IsProtected(city.faction), "UI_CupCountry_Protect_Forbid_Op");
        Refusal.Unless(me.own.resources[2] >= CountryWar.Rules.nRaoxiCostBingli, "UI_CupCountry_LCNotEnough");
        var isStrong = request.Number(1) == (int)EAttackType.EAT_Intensify;
        Supplies.Pay(me, [isStrong ? offer.costTie : 0, isStrong ? offer.costMu : 0, CountryWar.Rules.nRaoxiCostBingli]);
        (raid.city, raid.isStrong) = (city.csvID, isStrong);
        var record = new CCRaoxiInfo
        {
            fromCity = me.city,
            tarCity = city.csvID,
            goTime = (int)war.Now,
            reachTime = (uint)war.Now + Ride,
            creatorID = me.id,
            creatorName = war.NameOf(me.id),
        };
        war.State.raids.Add(record);
        war.Later(Ride, "raid", me.id);
        war.Tell(ProtocolType.CC_RAO_XI_GO, record);
        war.SendOwn(me);
    }

    private static void Answer(Theatre war, GameEvent request)
    {
        var (me, choice) = (war.Me, request.Number(0));
        var raid = me.own!.raid ?? throw new Refusal(Refusal.Gone);
        var row = RowOf(raid) ?? throw new Refusal(Refusal.Gone);
        if (row.nType == Choice)
        {
            Refusal.Unless(choice > 0 && choice <= row.nChoiceCount, Refusal.Malformed);
            var cost = CellNumbers.All(Costs(row)[choice - 1], ' ');
            Supplies.Pay(war, cost.At(0), cost.At(1));
            war.SendOwn(me);
            Tell(war, me, raid, CellNumbers.Read(Ways(row)[choice - 1]));
            return;
        }

        // A duel is decided by its battle.
        Refusal.Unless(row.nType != FightNotice, Refusal.Malformed);
        Bring(war, me, raid, row);
        var next = CellNumbers.Read(row.strNextQuest1);
        Tell(war, me, raid, next);
        me.own.raid = next == 0 ? null : raid;
    }

    private static void Strengthen(Dictionary<int, int> boosts, int city, int by, int most) =>
        boosts[city] = Math.Min(most, boosts.GetValueOrDefault(city) + by);

    private static void Bring(Theatre war, Soldier soldier, Raid raid, CSVCupCountryQuest.Item row)
    {
        var (country, city) = (war.Country(soldier.country), CSVCupCountryCitys.Instance().GetItem(raid.city)!);
        var rate = raid.isStrong ? CSVCupCountryZengyi.Instance().GetItem(raid.offer)?.nAddRate ?? 0 : 0;
        foreach (var reward in new[] { row.nReward1, row.nReward2, row.nReward3, row.nReward4 })
        {
            var cells = CellNumbers.All(reward, ' ');
            if (cells.At(0) is not (ForAttack or ForDefence) || cells.At(1) <= 0)
            {
                continue;
            }

            // A strong raid always brings more than a plain one.
            var count = ((cells.At(1) * (Whole + rate)) + Whole - 1) / Whole;
            var (boosts, place, most) = cells.At(0) == ForAttack
                ? (country.attackBoosts, raid.city, city.nAttackZengyiMax)
                : (country.defenceBoosts, soldier.city,
                    CSVCupCountryCitys.Instance().GetItem(soldier.city)?.nDefenceZengyiMax ?? 0);
            Strengthen(boosts, place, count, most);
            soldier.raided += count;
            FocusEvents.Note(war, soldier);
            war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_RAO_XI_REWARD), cells.At(0),
                count, place);
            Supplies.Describe(war, soldier, war.City(place));
        }
    }
}
