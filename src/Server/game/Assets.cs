using System.Runtime.InteropServices;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What a player owns in numbers: currencies, and the groups of everything that is merely counted.</summary>
internal static class Assets
{
    private delegate ref int Place(SCDataMyAssets assets);

    private static readonly Dictionary<ERewardType, Place> _currencies = new()
    {
        [ERewardType.RT_CardSoul] = assets => ref assets.cardsoul,
        [ERewardType.RT_Junling] = assets => ref assets.nMilitaryOrder,
        [ERewardType.RT_Stars] = assets => ref assets.stars,
        [ERewardType.RT_Money] = assets => ref assets.money,
        [ERewardType.RT_LotCardCount] = assets => ref assets.lotcardcount,
        [ERewardType.RT_GodValue] = assets => ref assets.godvalue,
        [ERewardType.RT_TechPower] = assets => ref assets.nTechPower,
        [ERewardType.RT_DragonStone] = assets => ref Stone(assets, 0),
        [ERewardType.RT_TigerStone] = assets => ref Stone(assets, 1),
        [ERewardType.RT_Rosefinch] = assets => ref Stone(assets, 2),
        [ERewardType.RT_Redtortoise] = assets => ref Stone(assets, 3),
        [ERewardType.RT_SmritiReel] = assets => ref assets.nSmritiReel,
        [ERewardType.RT_LotTicket] = assets => ref assets.nLotStoneTicket,
        [ERewardType.RT_LuckPoint] = assets => ref assets.nLotLuckPoint,
        [ERewardType.RT_GoldCoin] = assets => ref assets.nGoldCoin,
        [ERewardType.RT_SilverCoin] = assets => ref assets.nSilverCoin,
        [ERewardType.RT_Jade] = assets => ref assets.nJade,
        [ERewardType.RT_Blood] = assets => ref assets.nBlood,
        [ERewardType.RT_SilverKey] = assets => ref assets.nSilverKey,
        [ERewardType.RT_GoldKey] = assets => ref assets.nGoldKey,
        [ERewardType.RT_Hammer] = assets => ref assets.nHammer,
        [ERewardType.RT_Gear] = assets => ref assets.nGear,
        [ERewardType.RT_TodayHammerBeatCount] = assets => ref assets.nTodayHammerBeatCount,
        [ERewardType.RT_Zhangong] = assets => ref assets.nZhangong,
        [ERewardType.RT_Yupai] = assets => ref assets.nYupai,
        [ERewardType.RT_BaodiQuan] = assets => ref assets.nBaodiquan,
        [ERewardType.RT_GodTicket] = assets => ref assets.nGodTicket,
    };

    // What the player reads when one of these runs short.
    private static readonly Dictionary<ERewardType, string> _shortages = new()
    {
        [ERewardType.RT_CardSoul] = "CardSoulNotEnough",
        [ERewardType.RT_Junling] = "MilitaryOrdersNotEnough",
        [ERewardType.RT_Money] = "MoneyNotEnough",
        [ERewardType.RT_TechPower] = "TechPowerNotEnough",
        [ERewardType.RT_Blood] = "BloodNotEnough",
        [ERewardType.RT_SmritiReel] = "Smriti_SmritiReelNotEnough",
    };

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Assets, Send);
        routes.AtLogin(LoginStep.InCity, SendRenown);
        routes.Shows(ERewardType.RT_Renown, SendRenown);
    }

    public static SCDataMyAssets Of(Player player) => player.Part(() => new SCDataMyAssets
    {
        prototype = (int)ProtocolType.SC_DATA_MYASSETS,
        nStone = [0, 0, 0, 0],
        nMilitaryOrder = 60,
        cardsoul = 500,
        money = 100,
        lotcardcount = 1,
    });

    public static void Send(Turn turn)
    {
        turn.Player.HasPaidUnseen = false;

        // Friendship also goes out among the normal resources, where the friend window looks for it.
        Pair(Of(turn.Player), ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_FRIENDSHIP).value =
            InGroup(turn.Player, ERewardType.RT_FriendValue);

        // Spirits are kept one by one, but shops look here for how many a player has.
        foreach (var (id, count) in (turn.Player.Look<SCDataSpirit>().items ?? []).CountBy(static spirit => spirit.csvID))
        {
            Pair(Of(turn.Player), ERewardType.RG_Spirit, id).value = count;
        }

        turn.Send(ProtocolType.SC_DATA_MYASSETS, Of(turn.Player));
    }

    public static void SendRenown(Turn turn) => turn.Event(EGameEvent.GE_GET_RENOWN, InGroup(turn.Player, ERewardType.RT_Renown));

    /// <summary>Tells of a change in a kind that is shown apart from the assets.</summary>
    public static void SendApart(Turn turn, ERewardType kind, int parameter = 0) =>
        turn.World.Routes.ShownApart.GetValueOrDefault(Kept(kind, parameter).Kind)?.Invoke(turn);

    /// <summary>How much is held of a kind that has no field of its own.</summary>
    public static int InGroup(Player player, ERewardType kind) =>
        player.Look<SCDataMyAssets>().resources?.Find(group => group.groupID == (int)kind)
            ?.valueGroup!.values!.Sum(pair => pair.value) ?? 0;

    /// <summary>How much is held of one kind and parameter.</summary>
    public static int Held(Player player, ERewardType kind, int parameter = 0)
    {
        (kind, parameter) = Kept(kind, parameter);
        return _currencies.TryGetValue(kind, out var place)
            ? place(Of(player))
            : player.Look<SCDataMyAssets>().resources?.Find(group => group.groupID == (int)kind)
                ?.valueGroup!.values!.Find(pair => pair.key == parameter)?.value ?? 0;
    }

    /// <summary>
    /// Takes a price, or refuses the whole request when the player cannot pay it.
    /// The game hears of it with the answer, at the latest after it.
    /// </summary>
    public static void Pay(Turn turn, ERewardType kind, long count, int parameter = 0)
    {
        Stake(turn, kind, count, parameter);
        if (count > 0)
        {
            turn.Did(DeedKind.Paid, (int)kind, count);
        }
    }

    /// <summary>
    /// Takes what may come back. It doesn't count as spent, which is said with <see cref="DeedKind.Paid"/> when it is gone for good.
    /// </summary>
    public static void Stake(Turn turn, ERewardType kind, long count, int parameter = 0)
    {
        ref var held = ref Count(Of(turn.Player), kind, parameter);
        Refusal.Unless(count >= 0, Refusal.Malformed);
        Refusal.Unless(held >= count, _shortages.GetValueOrDefault(kind, Refusal.TooDear));
        held -= (int)count;
        SendApart(turn, kind, parameter);
        if (count > 0)
        {
            turn.Player.HasPaidUnseen = true;
            turn.World.NotePayment();
        }
    }

    public static void Add(Player player, ERewardType kind, long count, int parameter = 0)
    {
        ref var held = ref Count(Of(player), kind, parameter);
        held = (int)Math.Clamp(held + count, 0, int.MaxValue);
    }

    // Kinds without a field of their own are counted in groups, by kind and parameter.
    private static ref int Count(SCDataMyAssets assets, ERewardType kind, int parameter)
    {
        (kind, parameter) = Kept(kind, parameter);
        if (_currencies.TryGetValue(kind, out var place))
        {
            return ref place(assets);
        }

        return ref Pair(assets, kind, parameter).value;
    }

    // Friendship has two names.
    private static (ERewardType Kind, int Parameter) Kept(ERewardType kind, int parameter) =>
        (kind, parameter) == (ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_FRIENDSHIP)
            ? (ERewardType.RT_FriendValue, 0)
            : (kind, parameter);

    private static ValuePair Pair(SCDataMyAssets assets, ERewardType kind, int parameter)
    {
        assets.resources ??= [];
        var group = assets.resources.Find(group => group.groupID == (int)kind);
        if (group is null)
        {
            assets.resources.Add(group = new ValueGroupInfo { groupID = (int)kind, valueGroup = new ValueGroup { values = [] } });
        }

        var pair = group.valueGroup!.values!.Find(pair => pair.key == parameter);
        if (pair is null)
        {
            group.valueGroup.values.Add(pair = new ValuePair { key = parameter });
        }

        return pair;
    }

    private static ref int Stone(SCDataMyAssets assets, int type) => ref CollectionsMarshal.AsSpan(assets.nStone)[type];
}
