using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Gives things of any kind to a player, and tells the game what came.</summary>
internal static class Rewards
{
    private delegate ref int Pile(EquipmentResourceAsset held);

    // Kinds that are more than a number, and kept by the feature that knows them.
    private static readonly Dictionary<ERewardType, Action<Turn, Reward>> _givers = new()
    {
        [ERewardType.RT_Card] = OneByOne((turn, id) => Cards.Add(turn, id)),
        [ERewardType.RT_Weapon] = OneByOne((turn, id) => Weapons.Add(turn, id)),
        [ERewardType.RT_Rune] = OneByOne((turn, id) => Runes.Add(turn, id)),
        [ERewardType.RT_Avatar] = (turn, reward) => Avatars.Add(turn, reward.Parameter),
        [ERewardType.RT_TrainingBook] = (turn, reward) => School.AddBooks(turn, reward.Parameter, reward.Count),
        [ERewardType.RT_Equip_Ticket] = Material(held => ref held.Ticket),
        [ERewardType.RT_Equip_Stone] = Material(held => ref held.Stone),
        [ERewardType.RT_Equip_Stone_Mid] = Material(held => ref held.StoneMid),
        [ERewardType.RT_Equip_Stone_Super] = Material(held => ref held.StoneSuper),
        [ERewardType.RT_Equip_Wood] = Material(held => ref held.Wood),
        [ERewardType.RT_Equip_Wood_Mid] = Material(held => ref held.WoodMid),
        [ERewardType.RT_Equip_Wood_Super] = Material(held => ref held.WoodSuper),
    };

    private static readonly HashSet<ERewardType> _ungiven = [ERewardType.RG_Spirit, ERewardType.RT_ChallengeItems, ERewardType.RT_JiFen];

    /// <summary>The kind is more than a number.</summary>
    public static bool IsThing(ERewardType kind) => _givers.ContainsKey(kind) || _ungiven.Contains(kind);

    /// <summary>The rewards among the cells of a table's row.</summary>
    public static List<Reward> Read(params string[] cells) => [.. cells.Select(cell => Reward.TryParse(cell, out var reward) ? reward : default).Where(reward => reward.Count > 0)];

    /// <summary>Grants rewards; the source, a type of CSVRewardSourceType, decides how the game shows them.</summary>
    public static void Grant(Turn turn, IReadOnlyList<Reward> rewards, int source)
    {
        Give(turn, rewards);
        turn.Send(ProtocolType.SC_NORMAL_REWARD_INFO, new SCNormalRewardInfo
        {
            goods = [.. rewards.Select(reward => new stGoods { goodType = (int)reward.Kind, count = reward.Count, param = [reward.Parameter, 0] })],
            nRewardSource = source,
        });
    }

    /// <summary>Gives rewards that the game shows in a way of its own.</summary>
    public static void Give(Turn turn, IReadOnlyList<Reward> rewards)
    {
        foreach (var reward in rewards)
        {
            if (_ungiven.Contains(reward.Kind))
            {
                throw new InvalidOperationException($"Nobody can give {reward} yet.");
            }

            if (_givers.TryGetValue(reward.Kind, out var give))
            {
                give(turn, reward);
            }
            else
            {
                Assets.Add(turn.Player, reward.Kind, reward.Count, reward.Parameter);
                Assets.SendApart(turn, reward.Kind);
            }
        }

        Assets.Send(turn);
    }

    private static Action<Turn, Reward> Material(Pile pile) => (turn, reward) =>
    {
        pile(Weapons.Materials(turn.Player)) += reward.Count;
        Weapons.SendMaterials(turn);
    };

    private static Action<Turn, Reward> OneByOne(Action<Turn, int> give) => (turn, reward) =>
    {
        for (var i = 0; i < reward.Count; i++)
        {
            give(turn, reward.Parameter);
        }
    };
}
