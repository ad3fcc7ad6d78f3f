using Shared;
using velmorprotocol;
using static Shared.EGuanQiaType;
using static Shared.ERewardBoxType;

namespace Server;

/// <summary>The chests of a chapter, which open once when it has brought enough stars.</summary>
internal static class Chests
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_TUITU_REWARD_REQUEST, OpenOfChapter, EndWait);
        routes.On<GameEvent>(ProtocolType.CS_MASTER_LEVEL_CHEST, OpenOfMasters, EndWait);
        routes.AtLogin(LoginStep.Progress, Send);
    }

    public static SCTuituRewardAsset Of(Player player) =>
        player.Part(() => new SCTuituRewardAsset { prototype = (int)ProtocolType.SC_TUITU_REWARD_ASSET, status = [] });

    public static List<CSVPhaseReward.Item> All(ERewardBoxType kind) =>
        [.. CSVPhaseReward.Instance().m_kItems.Values.Where(chest => chest.nType == (int)kind)];

    /// <summary>The masters' chapters have the numbers of the normal ones.</summary>
    public static int Stars(Player player, CSVPhaseReward.Item chest) => CSVLevel.Instance().m_kItems.Values
        .Where(level => level.nMap == chest.nRelatingValue)
        .Where(level => chest.nType == (int)ERB_MASTERTUITU
            ? level.nType == (int)GQ_Master
            : level.nType is (int)GQ_Normal or (int)GQ_Hell or (int)CQ_Holiday)
        .Sum(level => Campaign.Stars(player, level));

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_TUITU_REWARD_ASSET, Of(turn.Player));

    private static void EndWait(Turn turn) => turn.Event(EGameEvent.GE_TuituReward, 0);

    private static void OpenOfChapter(Turn turn, GameEvent request)
    {
        var chest = CSVPhaseReward.Instance().GetItem(request.Number(0));
        Refusal.Unless(chest?.nType == (int)ERB_TUITU, Refusal.Malformed);
        var opened = Of(turn.Player).status!;
        Open(turn, chest, opened.Contains(chest.nIndex), Stars(turn.Player, chest));
        opened.Add(chest.nIndex);
        Send(turn);
    }

    private static void OpenOfMasters(Turn turn, GameEvent request)
    {
        var chest = CSVPhaseReward.Instance().GetItem(request.Number(0));
        Refusal.Unless(chest?.nType is (int)ERB_MASTERTUITU or (int)ERB_SPEEDTUITU, Refusal.Malformed);
        var masters = MasterLevels.Of(turn.Player);
        var (opened, place, stars) = chest.nType == (int)ERB_MASTERTUITU
            ? (masters.bRewards!, chest.nIndex - 1, Stars(turn.Player, chest))
            : (masters.bMirrorRewards!, All(ERB_SPEEDTUITU).IndexOf(chest), masters.nMirrorStars!.Sum());
        Open(turn, chest, opened[place], stars);
        opened[place] = true;
        MasterLevels.Send(turn);
    }

    /// <summary>When the time of some chests is over, mails the player what he earned and didn't take.</summary>
    public static void SendLeft(Turn turn, IEnumerable<CSVPhaseReward.Item> earned, int letter)
    {
        var left = Rewards.Summed(earned.SelectMany(Contents));
        if (left.Count > 0)
        {
            Mails.Send(turn, letter, left);
        }
    }

    public static List<Reward> Contents(CSVPhaseReward.Item chest) =>
        Rewards.Read(chest.sReward1, chest.sReward2, chest.sReward3, chest.sReward4);

    /// <summary>Gives what is in a chest, once the progress is enough.</summary>
    public static void Open(Turn turn, CSVPhaseReward.Item chest, bool isOpened, int stars)
    {
        Refusal.Unless(!isOpened, "Level_Refused_ChestEmpty");
        Refusal.Unless(stars >= chest.nLimit, "Level_Refused_ChestStars");
        Rewards.Grant(turn, Contents(chest), ERewardSourceType.RST_TuituBox);
    }
}
