using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Iron, wood and grain, and what they buy: troops, engines and walls.</summary>
internal static class Supplies
{
    private const int Grain = (int)eCCResType.E_CC_RES_SHI;
    private const int MostRefills = 99;
    private const int MeritOfWall = 20;

    // The kinds of costs that the war counts itself: iron, wood, grain, and troops.
    private const int FirstKind = (int)ECCRewardGroup.E_CC_RG_TIE;
    private const int Troops = (int)ECCRewardGroup.E_CC_RG_BASE_BINGLI;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_CREATE_QIXIE, BuildEngine);
        CountryWar.On(routes, ProtocolType.CC_BUY_RESOURCE, BuyPack);
        CountryWar.On(routes, ProtocolType.CC_BUY_BINGLI, BuyTroops);
        CountryWar.On(routes, ProtocolType.CC_ZHU_CHENG, Fortify);
        CountryWar.On(routes, ProtocolType.CC_AUTO_BUY_BINGLI, OrderRefills);
        CountryWar.On(routes, ProtocolType.CC_CANCEL_AUTO_BUY_BINGLI, (war, _) =>
        {
            war.Me.own!.refills = 0;
            war.Reply(ProtocolType.CC_CANCEL_AUTO_BUY_BINGLI, new CCAutoBuyBingli());
        });
        CountryWar.On(routes, ProtocolType.CC_INFO_CITY_QUERY,
            static (war, request) => Describe(war, war.Me, war.City(request.Number(0))), CountryWar.Always);
    }

    /// <summary>What doesn't fit is lost, but nobody loses what he had above the limit.</summary>
    public static void Add(Soldier soldier, IReadOnlyList<int> gain)
    {
        var held = soldier.own!.resources;
        for (var kind = 0; kind < held.Count; kind++)
        {
            held[kind] = Math.Max(held[kind], Math.Min(held[kind] + gain[kind], CountryWar.Rules.arrResMax[kind]));
        }
    }

    public static void Pay(Soldier soldier, IReadOnlyList<int> price)
    {
        var held = soldier.own!.resources;
        for (var kind = 0; kind < held.Count; kind++)
        {
            Refusal.Unless(price[kind] >= 0 && held[kind] >= price[kind], "UI_CupCountry_ZhuChengResourceNotEnough");
            held[kind] -= price[kind];
        }
    }

    /// <summary>Takes a cost of any kind, also of those that players have outside the war.</summary>
    public static void Pay(Theatre war, int kind, int count)
    {
        Refusal.Unless(count >= 0, Refusal.Malformed);
        if (kind == Troops)
        {
            Refusal.Unless(war.Me.troops >= count, "UI_CupCountry_FightBingliNotEnough");
            war.Me.troops -= count;
        }
        else if (kind >= FirstKind)
        {
            Pay(war.Me, [.. Enumerable.Range(FirstKind, CountryWarRules.Resources).Select(own => own == kind ? count : 0)]);
        }
        else if (kind > 0)
        {
            Assets.Pay(war.Turn, (ERewardType)kind, count);
            Assets.Send(war.Turn);
        }
    }

    /// <summary>Fills up a human's troops if he has ordered that and they have fallen below his limit.</summary>
    public static void Refill(Theatre war, Soldier soldier)
    {
        var (own, most) = (soldier.own!, war.MostTroops(soldier));
        if (own.refills == 0 || soldier.team != 0 || soldier.troops * 100L >= (long)most * own.refillBelow
            || own.resources[Grain] < CountryWar.Rules.nBuyBlCostLc)
        {
            return;
        }

        own.refills--;
        own.resources[Grain] -= CountryWar.Rules.nBuyBlCostLc;
        soldier.troops = most;
        war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_AUTO_BUY_BINGLI), own.refills);
        war.SendOwn(soldier);
    }

    private static void BuildEngine(Theatre war, GameEvent request)
    {
        var (me, row) =
            (war.Me, CSVCupCountryQixie.Instance().GetItem(request.Number(0)) ?? throw new Refusal(Refusal.Malformed));
        RequireNotGone(war, me);
        Refusal.Unless(me.own!.engines[row.id] == 0, "UI_CupCountry_QiXieExist");
        Pay(me, row.nCostRes);
        me.own.engines[row.id] = 1;
        war.Reply(ProtocolType.CC_CREATE_QIXIE, war.Show(me));
    }

    private static void BuyPack(Theatre war, GameEvent request)
    {
        var (me, rules) = (war.Me, CountryWar.Rules);
        var price = CountryWarRules.PackPrice(rules.arrBuyResCost, me.own!.packs, Power.Level(war.Turn.Player));
        Assets.Pay(war.Turn, ERewardType.RT_Money,
            me.own.isRobber || me.own.camp > 0 ? (int)(rules.nSZBuyResCostRatdouble * price) : price);
        Assets.Send(war.Turn);
        me.own.packs++;

        // What was paid for isn't lost at the limit.
        me.own.resources = [.. me.own.resources.Zip(rules.arrBuyResAdd, (held, more) => held + more)];
        war.Reply(ProtocolType.CC_BUY_RESOURCE, war.Show(me));
    }

    private static void BuyTroops(Theatre war, GameEvent request)
    {
        var (me, most) = (war.Me, war.MostTroops(war.Me));
        RequireNotGone(war, me);
        Refusal.Unless(me.troops < most, "UI_CupCountry_BuyBingliFullMessage");
        Refusal.Unless(me.own!.resources[Grain] >= CountryWar.Rules.nBuyBlCostLc, "UI_CupCountry_LCNotEnough");
        me.own.resources[Grain] -= CountryWar.Rules.nBuyBlCostLc;
        me.troops = most;
        if (war.State.cities.TryGetValue(me.city, out var city))
        {
            war.Show(city);
            war.Tell(ProtocolType.CC_BUY_BINGLI, me.id, city.csvID, city.totalZhanli, city.playerCnt);
        }

        war.SendOwn(me);
    }

    private static void Fortify(Theatre war, GameEvent request)
    {
        var (me, steps, kind) = (war.Me, request.Number(0), request.Number(1));
        WarTeams.RequireFree(me);
        var (city, row) = (war.City(me.city), CSVCupCountryCitys.Instance().GetItem(me.city)!);
        Refusal.Unless(city.faction == me.country, Refusal.NotAllowed);
        Refusal.Unless(kind is >= 0 and < CountryWarRules.Resources && row.arrResZc[2 * kind] > 0,
            "UI_CupCountry_ZhuCheng_ResNotSelect");
        var (price, wall, missing) = (row.arrResZc[2 * kind], row.arrResZc[(2 * kind) + 1], row.nCfMax - city.chengfang);

        // What is built waits beside the wall and mends it; there is room for as much as the whole wall.
        var room = Math.Min(missing, row.nCfMax - city.chengfangPend);
        Refusal.Unless(room > 0, "UI_CupCountry_ZhuChengFull");
        Refusal.Unless(steps > 0 && steps <= 1 + (row.nCfMax / wall), Refusal.Malformed);

        // Nobody pays for what finds no room.
        steps = Math.Min(steps, (room + wall - 1) / wall);
        Pay(me, [.. Enumerable.Range(0, CountryWarRules.Resources).Select(own => own == kind ? steps * price : 0)]);
        var added = Math.Min(room, steps * wall);
        city.chengfangPend += added;
        var merit = Conquests.Reward(war, me, (double)added / MeritOfWall);
        if (war.Country(me.country).defenceTags.Contains(city.csvID) && me.own!.fortified.Add(city.csvID))
        {
            Officers.Obeyed(war, me);
        }

        war.Tell(ProtocolType.CC_ZHU_CHENG, city.csvID, city.chengfang, me.id, added, merit);
        war.TellOf(city);
        war.SendOwn(me);
    }

    private static void OrderRefills(Theatre war, GameEvent request)
    {
        var (me, count, below) = (war.Me, request.Number(0), request.Number(1));
        Refusal.Unless(count is > 0 and <= MostRefills && below is > 0 and <= 100, Refusal.Malformed);
        Refusal.Unless(me.troops > 0, "UI_GuildFlag_Text33");
        (me.own!.refills, me.own.refillBelow) = (count, below);
        war.Reply(ProtocolType.CC_AUTO_BUY_BINGLI, count);
    }

    /// <summary>
    /// For a foreign city a player sees what his country's raids have gained against it, for one of his own what protects it.
    /// </summary>
    public static void Describe(Theatre war, Soldier soldier, CCCity city)
    {
        var country = soldier.country;
        var isOwn = city.faction == country;
        var boosts = isOwn ? war.Country(country).defenceBoosts : war.Country(country).attackBoosts;
        war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_INFO_CITY_QUERY), new GameEvent
        {
            intparam = [city.csvID, (int)(isOwn ? ECupCountryCityBuff.ECCCB_Define : ECupCountryCityBuff.ECCCB_Attack),
                boosts.GetValueOrDefault(city.csvID)],
            uintparam = [(uint)city.chengfang, (uint)city.chengfangPend, (uint)city.nextAttckTime],
        });
    }

    private static void RequireNotGone(Theatre war, Soldier soldier) =>
        Refusal.Unless(war.TeamOf(soldier) is not { } team || team.leaves > war.Now, "UI_CupCountry_InMoveTeamLimit");
}
