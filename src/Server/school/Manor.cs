using Shared;
using velmorprotocol;
using ResUnit = velmorprotocol.SCResourceProduceAsset.ResUnit;

namespace Server;

/// <summary>The estates: building them, and what they yield.</summary>
internal static class Manor
{
    private const int GoodHarvest = 2;
    private const int Percent = 100;

    // From here on everybody hears of it.
    private const int FirstLevelOfNews = 5;

    public static void Register(Routes routes)
    {
        routes.On<CSOpenResUnit>(ProtocolType.CS_RES_PRODUCE_OPEN_UNIT, Build, Send);
        routes.On<CSHarvestResUnit>(ProtocolType.CS_RES_PRODUCE_GET_RES, Harvest, Send);
        routes.EachDay(static turn =>
        {
            var estates = School.Estates(turn.Player);
            (estates.successcount, estates.iRefreshCount) = (0, 0);
            Send(turn);
        });
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_RES_PRODUCE_SYNC_STAT, School.Estates(turn.Player));

    /// <summary>The souls that wait in all estates.</summary>
    public static long Stored(Turn turn) =>
        School.Estates(turn.Player).arrUnit!.Index().Sum(unit => Held(turn, unit.Index, unit.Item));

    /// <summary>Takes souls from the fullest estates.</summary>
    public static void Take(Turn turn, long souls)
    {
        foreach (var (index, unit) in School.Estates(turn.Player).arrUnit!.Index()
            .OrderByDescending(unit => Held(turn, unit.Index, unit.Item)).ToList())
        {
            var taken = Math.Min(souls, Held(turn, index, unit));
            Settle(turn, index, unit);
            unit.leftRes -= (int)taken;
            souls -= taken;
        }
    }

    /// <summary>The good harvest, if it is on: its factors for the price of a search and for production.</summary>
    public static (float Search, float Production) Activity(Turn turn) =>
        Activities.Open(turn, EActivityType.EAT_ResProduce).Select(Estates.Harvest).DefaultIfEmpty((1, 1)).First();

    public static int GuildLevel(Turn turn) => Guilds.Of(turn.World, turn.Player)?.level ?? 0;

    private static void Build(Turn turn, CSOpenResUnit request)
    {
        Limits.Require(turn, ELimitIndex.LI_Manor);
        var (index, unit) = Find(turn, request.unitindex);
        var next = CSVResProductUnit.Instance().Find(index, unit.iLevel + 1) ?? throw new Refusal(Refusal.AtHighest);
        Refusal.Unless(request.ipaytype is (int)EEstatePayment.Souls or (int)EEstatePayment.Money, Refusal.Malformed);
        if (request.ipaytype == (int)EEstatePayment.Souls)
        {
            Assets.Pay(turn, ERewardType.RT_CardSoul, next.nCardSoul);
        }
        else
        {
            Assets.Pay(turn, ERewardType.RT_Money, next.nMoney);
        }

        Assets.Send(turn);

        // What was made at the old rate is counted before.
        Settle(turn, index, unit);
        (unit.bValid, unit.iLevel, unit.harvesttime) = (1, next.nLevel, turn.Now);
        if (next.nLevel == 1)
        {
            News.Tell(turn, EBroadcastType.EB_ResProduct_Open, index);
        }
        else if (next.nLevel >= FirstLevelOfNews)
        {
            News.Tell(turn, EBroadcastType.EB_ResProduct_LevelUp, next.nLevel);
        }
    }

    private static void Harvest(Turn turn, CSHarvestResUnit request)
    {
        var (index, unit) = Find(turn, request.unitindex);
        var souls = Held(turn, index, unit);
        Refusal.Unless(souls > 0, "Estate_Refused_Empty");
        var guild = CSVGuildTech.Instance().GetItem(GuildLevel(turn))?.nResourcePercentCount ?? 0;
        var more = (long)(souls * (Activity(turn).Production * (Percent + guild) / Percent - 1));
        (unit.leftRes, unit.harvesttime) = (0, turn.Now);
        Assets.Add(turn.Player, ERewardType.RT_CardSoul, souls + more);
        Assets.Send(turn);
        turn.Did(DeedKind.Got, (int)ERewardType.RT_CardSoul, souls + more);
        turn.Event(EGameEvent.GE_HarvestResMsg, index, (int)souls, (int)more, more > 0 ? GoodHarvest : 0);
    }

    private static (int Index, ResUnit Unit) Find(Turn turn, int index) =>
        (index, School.Estates(turn.Player).arrUnit!.ElementAtOrDefault(index) ?? throw new Refusal(Refusal.Malformed));

    private static long Held(Turn turn, int index, ResUnit unit)
    {
        var rate = Estates.Rate(index, unit.iLevel);
        return Math.Min(Estates.Held(unit, rate, turn.Now), (long)rate * Estates.Storage);
    }

    // Keeps what an estate holds, and counts its production from now on.
    private static void Settle(Turn turn, int index, ResUnit unit) =>
        (unit.leftRes, unit.harvesttime) = ((int)Held(turn, index, unit), unit.iLevel == 0 ? 0 : turn.Now);
}
