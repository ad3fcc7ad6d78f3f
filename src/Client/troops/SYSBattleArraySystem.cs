using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The battle array, which gives every commander a share of his base.</summary>
public class SYSBattleArraySystem : Singleton<SYSBattleArraySystem>
{
    private SCBattleArrayInfo? kSCBattleArrayInfo = new();

    public void Init() => MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_BATTLEARRAY_INFO, OnSCBattleArrayInfo);

    public void Exit() =>
        MessageDispatcher.Instance().UnRegeditMsgFunc((int)ProtocolType.SC_BATTLEARRAY_INFO, OnSCBattleArrayInfo);

    public void OnSCBattleArrayInfo(int iMsgType, Stream kStream)
    {
        kSCBattleArrayInfo = Wire.Read<SCBattleArrayInfo>(kStream);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_BattleArray);
    }

    public SCBattleArrayInfo? GetSCBattleArrayInfo() => kSCBattleArrayInfo;

    public CSVBattleArrayLevel.Item? GetCSVBattleArrayLevelItemByIndex(int nIndex) =>
        CSVBattleArrayLevel.Instance().GetItem(nIndex);

    /// <summary>The server knows the price.</summary>
    public void SendBattleArrayUpgradeReq(int iZhanGong) => Send(null, ProtocolType.CS_BATTLEARRAY_ENHANCE);

    public void SendBattleArrayQuery() => Send(null, ProtocolType.CS_BATTLEARRAY_QUERY);

    public int GetBattleArrayExp() =>
        SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, ArmyShares.BattleArrayExperience);

    public int GetCurBattleArrayLevel(int exp) => CSVBattleArrayLevel.Instance().LevelOf(exp);

    public bool GetBattleArrayAttrAndBingli(int nLevel, int nRank, out int Attr, out int Bingli)
    {
        var values = ArmyShares.BattleArray(nLevel, nRank);
        (Attr, Bingli) = values ?? default;
        return values is not null;
    }

    public bool GetCardBattleArrayBonus(int guid, ECardAbility eCardAbility, out int nRealBonus)
    {
        var values = eCardAbility.IsAbilityOrPower()
            ? ArmyShares.BattleArray(GetCurBattleArrayLevel(GetBattleArrayExp()), kSCBattleArrayInfo?.battleArrayRank ?? 0)
            : null;
        nRealBonus = ArmyShares.Of(SYSCardSystem.Instance().GetCardBase(guid, eCardAbility), values?.Share ?? 0);
        return values is not null;
    }
}
