using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Raids on neighbouring cities: a ride, a small story with choices, and reinforcements for the next siege.</summary>
internal static class WarRaids
{
    private const int Ride = 20;
    private const int Duel = 2;
    private const int Strong = 1;
    private const int Ambushers = 2;
    private const int Whole = 10000;

    private const int FightNotice = 1;
    private const int Choice = 3;

    // The kinds of reinforcements that a quest brings.
    private const int ForAttack = 1003;
    private const int ForDefence = 1004;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_RAO_XI_QUERY, Offer);
        CountryWar.On(routes, ProtocolType.CC_RAO_XI_GO, Go);
        CountryWar.On(routes, ProtocolType.CC_RAO_XI_TALK, Answer);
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

    /// <summary>Tells whoever comes to the map again what his raid still waits for.</summary>
    public static void Remind(Theatre war, Soldier soldier)
    {
        if (war.Phase == CountryWar.War && soldier.own?.raid is { quest: > 0 } raid)
        {
            Show(war, soldier, raid);
        }
    }

    /// <summary>Once in a war foreign bots raid the city where a human is, a neighbour's if there are any.</summary>
    public static void Ambush(Theatre war)
    {
        foreach (var soldier in war.State.soldiers.Values.Where(man => man is { own: not null, city: > 0, country: <= CountryWarRules.LastCountry }))
        {
            var foreign = war.Neighbours(war.City(soldier.city)).Concat(war.State.cities.Values).FirstOrDefault(city => city.faction != soldier.country);
            if (foreign is { } from && !war.IsProtected(soldier.country))
            {
                Strengthen(war.Country(from.faction).attackBoosts, soldier.city, Ambushers, CSVCupCountryCitys.Instance().GetItem(soldier.city)!.nAttackZengyiMax);
                war.Turn.For(war.PlayerOf(soldier)).Send(ProtocolType.CC_NOTIFY_CLIENT, soldier.city);
            }
        }
    }

    /// <summary>The first way of a fight's row is for whoever wins, the second for whoever loses.</summary>
    public static void Fight(Theatre war, int id)
    {
        if (war.State.soldiers.GetValueOrDefault(id) is { own.raid: { quest: > 0 } raid } soldier && RowOf(raid) is { nType: FightNotice } row)
        {
            var won = Fights.Odds(war.Chance, 1.1, 1);
            Tell(war, soldier, raid, CellNumbers.Read(won ? row.strNextQuest1 : row.strNextQuest2));
        }
    }

    private static CSVCupCountryQuest.Item? RowOf(Raid raid) => CSVCupCountryQuest.Instance().GetItem(raid.quest);

    private static string[] Ways(CSVCupCountryQuest.Item row) =>
        [row.strNextQuest1, row.strNextQuest2, row.strNextQuest3, row.strNextQuest4, row.strNextQuest5, row.strNextQuest6];

    private static string[] Costs(CSVCupCountryQuest.Item row) => [row.strCost1, row.strCost2, row.strCost3, row.strCost4, row.strCost5, row.strCost6];

    private static void Tell(Theatre war, Soldier soldier, Raid raid, int quest)
    {
        raid.quest = quest;
        Show(war, soldier, raid);
        if (RowOf(raid)?.nType == FightNotice)
        {
            war.Later(Duel, "duel", soldier.id);
        }
    }

    private static void Show(Theatre war, Soldier soldier, Raid raid)
    {
        var choices = RowOf(raid) is { nType: Choice } row ? Enumerable.Range(1, row.nChoiceCount) : [];
        war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_RAO_XI_TALK), [raid.quest, .. choices]);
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
        Refusal.Unless(city.faction != me.country && CountryWarRules.AreNeighbours(me.city, city.csvID), "UI_CupCountry_AttackAdjoiningCitys");
        Refusal.Unless(!war.IsProtected(city.faction), "UI_CupCountry_Protect_Forbid_Op");
        Refusal.Unless(me.own.resources[2] >= CountryWar.Rules.nRaoxiCostBingli, "UI_CupCountry_LCNotEnough");
        var isStrong = request.Number(1) == Strong;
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

        // A fight goes on by itself.
        Refusal.Unless(row.nType != FightNotice, Refusal.Malformed);
        Bring(war, me, raid, row);
        var next = CellNumbers.Read(row.strNextQuest1);
        Tell(war, me, raid, next);
        me.own.raid = next == 0 ? null : raid;
    }

    private static void Strengthen(Dictionary<int, int> boosts, int city, int by, int most) => boosts[city] = Math.Min(most, boosts.GetValueOrDefault(city) + by);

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

            var count = cells.At(1) * (Whole + rate) / Whole;
            var (boosts, place, most) = cells.At(0) == ForAttack
                ? (country.attackBoosts, raid.city, city.nAttackZengyiMax)
                : (country.defenceBoosts, soldier.city, CSVCupCountryCitys.Instance().GetItem(soldier.city)?.nDefenceZengyiMax ?? 0);
            Strengthen(boosts, place, count, most);
            soldier.raided += count;
            FocusEvents.Note(war, soldier);
            war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_RAO_XI_REWARD), cells.At(0), count, place);
        }
    }
}
