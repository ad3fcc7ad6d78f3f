using Shared;
using velmorprotocol;

namespace Client;

/// <summary>How much the player has of everything.</summary>
public partial class SYSInfoSystem
{
    // What isn't here is counted in the value groups.
    private static readonly Dictionary<ERewardType, Func<SYSInfoSystem, int, int>> _counts = new()
    {
        [ERewardType.RT_Card] = (_, id) => SYSCardSystem.Instance().GetCardCountByCsvID(id, false),
        [ERewardType.RT_CardSoul] = (hub, _) => hub.GetCardSoul(),
        [ERewardType.RT_Junling] = (hub, _) => hub.GetMilitaryOrder(),
        [ERewardType.RT_Money] = (hub, _) => hub.GetMoney(),
        [ERewardType.RT_LotCardCount] = (hub, _) => hub.GetFreeLotteryCount(),
        [ERewardType.RT_GodValue] = (hub, _) => hub.GetGodLotteryValue(),
        [ERewardType.RT_TechPower] = (hub, _) => hub.GetTechPower(),
        [ERewardType.RT_DragonStone] = (_, _) => SYSCardSystem.Instance().GetStoneCount(0),
        [ERewardType.RT_TigerStone] = (_, _) => SYSCardSystem.Instance().GetStoneCount(1),
        [ERewardType.RT_Rosefinch] = (_, _) => SYSCardSystem.Instance().GetStoneCount(2),
        [ERewardType.RT_Redtortoise] = (_, _) => SYSCardSystem.Instance().GetStoneCount(3),
        [ERewardType.RT_FriendValue] = (_, _) => Friends?.iFriendValue ?? 0,
        [ERewardType.RT_ChallengeCount] = (_, _) => SYSChallengeSystem.Instance().GetChallengeCount(),
        [ERewardType.RT_ArenaCount] = (_, _) =>
            PlayerData.Instance().GetDataObject<ArenaAsset>(DataTypeIndex.DTI_ArenaAesst)?.iBattleCount ?? 0,
        [ERewardType.RT_SmritiReel] = (hub, _) => hub.GetSmritiReel(),
        [ERewardType.RT_LotTicket] = (hub, _) => hub.GetLotteryStoneTicket(),
        [ERewardType.RT_LuckPoint] = (hub, _) => hub.GetLotLuckPoint(),
        [ERewardType.RT_GoldCoin] = (hub, _) => hub.GetGoldCoin(),
        [ERewardType.RT_SilverCoin] = (hub, _) => hub.GetSilverCoin(),
        [ERewardType.RT_Jade] = (hub, _) => hub.GetJade(),
        [ERewardType.RT_Blood] = (hub, _) => hub.GetBlood(),
        [ERewardType.RT_ChallengeItems] = (_, id) => SYSChallengeSystem.Instance().GetChallengeItems(id),
        [ERewardType.RT_Weapon] = (_, _) => SYSMagicWeapon.Instance().GetMagicWeaponList().Count,
        [ERewardType.RT_SilverKey] = (hub, _) => hub.GetSilverKey(),
        [ERewardType.RT_GoldKey] = (hub, _) => hub.GetGoldKey(),
        [ERewardType.RT_GuildContribution] = (_, _) => SYSGuild.Instance().GetDonateNum(),
        [ERewardType.RT_Renown] = (_, _) => SysDispatch.Instance().GetRenown(),
        [ERewardType.RT_FriendValue_KK] = (_, _) => Friends?.iFriendValue_KK ?? 0,
        [ERewardType.RT_Hammer] = (hub, _) => hub.GetHammer(),
        [ERewardType.RT_Gear] = (hub, _) => hub.GetGear(),
        [ERewardType.RT_TodayHammerBeatCount] = (hub, _) => hub.GetTodayBeatCount(),
        [ERewardType.RT_Equip_Ticket] = (hub, _) => hub.GetEquipTicket(),
        [ERewardType.RT_Equip_Stone] = (hub, _) => hub.GetEquipStone(),
        [ERewardType.RT_Equip_Stone_Mid] = (hub, _) => hub.GetEquipStoneMid(),
        [ERewardType.RT_Equip_Stone_Super] = (hub, _) => hub.GetEquipStoneSuper(),
        [ERewardType.RT_Equip_Wood] = (hub, _) => hub.GetEquipWood(),
        [ERewardType.RT_Equip_Wood_Mid] = (hub, _) => hub.GetEquipWoodMid(),
        [ERewardType.RT_Equip_Wood_Super] = (hub, _) => hub.GetEquipWoodSuper(),
        [ERewardType.RT_GlobalContribution] = (_, _) => SYSGlobalBattleSystem.Instance().m_iGlobalHonor,
        [ERewardType.RT_Zhangong] = (hub, _) => hub.GetZhangong(),
        [ERewardType.RT_TrainingBook] = (_, id) =>
            id == 0 ? SysTrainingWarrior.Instance().GetTrainingBookCount() : SysTrainingWarrior.Instance().GetBookCount(id),
        [ERewardType.RT_Yupai] = (hub, _) => hub.GetYupai(),
        [ERewardType.RT_BaodiQuan] = (hub, _) => hub.GetBaodiQuan(),
        [ERewardType.RT_GodTicket] = (hub, _) => hub.GetGodTicketValue(),
        [ERewardType.RT_JiFen] = (_, id) => SYSActivitySystem.Instance().GetActivityAccumulationAmount(id),
        [ERewardType.RT_GuildWar_Ticket] = (_, _) => (int)(SYSGuildBattleSystem.Instance().GuildBidInfo?.guild_money ?? 0),
        [ERewardType.RT_Rune] = (_, _) => SYSRuneSystem.Instance().GetRuneList().Count,
        [ERewardType.RT_Avatar] = (_, id) => SYSPlayerAvatarIconSystem.Instance().IsCollected(id) ? 1 : 0,
        [ERewardType.RG_NORMAL] = (hub, id) =>
            id == (int)ENormalRewardType.RNT_GLOBALBOSS_ZHANLING
                ? SYSGlobalBossSystem.Instance().ZhanLingCount
                : hub.GetNewResources(ERewardType.RG_NORMAL, id),
    };

    private readonly Dictionary<int, int> m_kDicResTypeWithSub = [];

    private static FriendAesst? Friends => PlayerData.Instance().GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset);

    /// <summary>For a plain number the parameter means nothing.</summary>
    public int GetResourceNum(ERewardType eType, int nParam1) => _counts.TryGetValue(eType, out var count) ? count(this, nParam1)
        : IsSpecialResource(eType) ? GetNewResources(eType, nParam1)
        : GetRewResourceGroup(eType).m_arr_value_list.Sum(pair => pair.m_value);

    /// <summary>Everything of a kind together.</summary>
    public int GetResourceNumByType(ERewardType eType) => eType switch
    {
        ERewardType.RT_WeaponItem => CSVMagicWeaponMaterial.Instance().m_kItems.Keys.Sum(id => GetResourceNum(eType, id)),
        ERewardType.RT_TrainingBook => CSVTrainingBookInfo.Instance().m_kItems.Keys.Sum(id => GetResourceNum(eType, id)),
        _ => CSVResources.Instance().OfKind((int)eType).Sum(row => GetResourceNum(eType, row.nSubType)),
    };

    /// <summary>The resource table's rows of a kind, by the thing.</summary>
    public Dictionary<int, CSVResources.Item> GetCSVResourcesItemDicByType(int nType) =>
        CSVResources.Instance().OfKind(nType).ToDictionary(row => row.nSubType);

    /// <summary>A kind with a single row has it for all its things.</summary>
    public CSVResources.Item? GetCSVResourcesItem(int nType, int nSubType) => CSVResources.Instance().Find(nType, nSubType);

    /// <summary>The kind has rows for single things.</summary>
    public bool CheckResHasSubType(int nClass) => m_kDicResTypeWithSub.ContainsKey(nClass);

    private void InitResourceTypes()
    {
        m_kDicResTypeWithSub.Clear();
        foreach (var row in CSVResources.Instance().m_kItems.Values.Where(row => row.nSubType != 0))
        {
            m_kDicResTypeWithSub.TryAdd(row.nType, row.id);
        }
    }
}
