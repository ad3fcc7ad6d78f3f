using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The player's currencies and counted things, as last sent by the server; -1 before that.</summary>
public partial class SYSInfoSystem
{
    private int m_nAssetsDirtyFlag = -1;
    private SCDataMyAssets? _assets;
    private readonly Dictionary<int, stValueGroup> m_resources = [];
    private EquipmentResourceAsset? m_kEquipmentResourceAsset;
    private int m_iEquipmentAssertDirtyFlag;

    /// <summary>Changes with the assets, so that screens know when to redraw.</summary>
    public int GetAssetDirty() => m_nAssetsDirtyFlag;

    public int GetCardSoul() => _assets?.cardsoul ?? -1;
    public int GetMoney() => _assets?.money ?? -1;
    public int GetTechPower() => _assets?.nTechPower ?? -1;
    public int GetMilitaryOrder() => _assets?.nMilitaryOrder ?? -1;
    public int GetFreeLotteryCount() => _assets?.lotcardcount ?? -1;
    public int GetGodLotteryValue() => _assets?.godvalue ?? -1;
    public int GetGodTicketValue() => _assets?.nGodTicket ?? -1;
    public bool GetDialyDiamondUsed() => _assets is { bDailyDiamond: not 0 };
    public int GetDialyLotteryStoneCount() => _assets?.nLotStoneCount ?? -1;
    public int GetLotteryStoneTicket() => _assets?.nLotStoneTicket ?? -1;
    public int GetSmritiReel() => _assets?.nSmritiReel ?? -1;
    public int GetLotLuckPoint() => _assets?.nLotLuckPoint ?? -1;
    public int GetGoldCoin() => _assets?.nGoldCoin ?? -1;
    public int GetSilverCoin() => _assets?.nSilverCoin ?? -1;
    public int GetJade() => _assets?.nJade ?? -1;
    public int GetBlood() => _assets?.nBlood ?? -1;
    public int GetGoldKey() => _assets?.nGoldKey ?? -1;
    public int GetSilverKey() => _assets?.nSilverKey ?? -1;
    public int GetHammer() => _assets?.nHammer ?? -1;
    public int GetGear() => _assets?.nGear ?? -1;
    public int GetTodayBeatCount() => _assets?.nTodayHammerBeatCount ?? -1;
    public int GetZhangong() => _assets?.nZhangong ?? -1;
    public int GetYupai() => _assets?.nYupai ?? -1;
    public int GetBaodiQuan() => _assets?.nBaodiquan ?? -1;

    public int GetEquipTicket() => m_kEquipmentResourceAsset?.Ticket ?? 0;
    public int GetEquipStone() => m_kEquipmentResourceAsset?.Stone ?? 0;
    public int GetEquipStoneMid() => m_kEquipmentResourceAsset?.StoneMid ?? 0;
    public int GetEquipStoneSuper() => m_kEquipmentResourceAsset?.StoneSuper ?? 0;
    public int GetEquipWood() => m_kEquipmentResourceAsset?.Wood ?? 0;
    public int GetEquipWoodMid() => m_kEquipmentResourceAsset?.WoodMid ?? 0;
    public int GetEquipWoodSuper() => m_kEquipmentResourceAsset?.WoodSuper ?? 0;
    public EquipmentResourceAsset? GetEquipmentResAsset() => m_kEquipmentResourceAsset;
    public int GetEquipmentAssetFlag() => m_iEquipmentAssertDirtyFlag;

    public int GetNewResources(int resType, int iResSubType) =>
        m_resources.GetValueOrDefault(resType)?.get_value(iResSubType) ?? 0;

    public int GetNewResources(ERewardType eType, int nSubType) => GetNewResources((int)eType, nSubType);

    public stValueGroup GetRewResourceGroup(int resType) => m_resources.GetValueOrDefault(resType) ?? new stValueGroup();

    public stValueGroup GetRewResourceGroup(ERewardType eType) => GetRewResourceGroup((int)eType);

    public void OnMyAssetDataUpdate()
    {
        var changes = PlayerData.Changes(DataTypeIndex.DTI_Base_Assets);
        if (changes == m_nAssetsDirtyFlag
            || PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets) is not { } assets)
        {
            return;
        }

        _assets = assets;
        m_resources.Clear();
        foreach (var group in assets.resources ?? [])
        {
            if (stValueGroup.parse_vg_from_msg(group.valueGroup) is var values && !values.is_empty())
            {
                m_resources[group.groupID] = values;
            }
        }

        m_nAssetsDirtyFlag = changes;
    }

    private void OnRecEquipmentAssetRefresh(int iMsgType, Stream kStream)
    {
        m_kEquipmentResourceAsset = Read<EquipmentResourceAsset>(kStream);
        m_iEquipmentAssertDirtyFlag++;
    }
}
