using Shared;

namespace Client;

/// <summary>Makes reward records from table texts, cards, weapons and the rest.</summary>
public partial class SYSInfoSystem
{
    public bool IsSpecialResource(ERewardType iResType) => RewardText.IsThing(iResType);

    /// <summary>From a table's reward text.</summary>
    public ResData FillResData(string? strData)
    {
        var (kind, parameters, count) = RewardText.Read(strData ?? "");
        return Named(new ResData { eType = kind, kParam = parameters, nCount = count });
    }

    public ResData FillResData(int type, int param, int count) => FillResData((ERewardType)type, param, count);

    public ResData FillResData(ERewardType eType, int nParam, int nCount) =>
        Named(new ResData { eType = eType, kParam = IsSpecialResource(eType) ? [nParam, 0] : [1, 0], nCount = nCount });

    public ResData FillResData(RepeatResultResource data) => Named(new ResData
    {
        eType = (ERewardType)data.m_nResourceType,
        kParam = [data.m_nResourceSubType1, data.m_nResourceSubType2, data.m_nResourceSubType3],
        nCount = data.m_nResourceNum,
        m_bDecompose = data is { m_nResourceType: (int)ERewardType.RT_Rune, m_nResourceSubType2: 0 },
    });

    public ResData FillResData(Card kCard) => new()
    {
        eType = ERewardType.RT_Card,
        kParam = [kCard.GetCsvId(), kCard.GetLevel(), kCard.GetAdvancedLevel()],
        nCount = 1,
    };

    public ResData FillResData(MagicWeapon kWeapon) => new()
    {
        eType = ERewardType.RT_Weapon,
        kParam = [kWeapon.CsvID, kWeapon.FormulaID, kWeapon.GetWeaponType()],
        nCount = 1,
        m_bDecompose = kWeapon.Guid == 0,
        resIconData = new ResIconData { strName = kWeapon.GetName() ?? "", strDesc = GetWeaponDescForAttr(kWeapon) },
    };

    public ResData SetNewResData(ERewardType eType, int nID, int nParam, int nCount) =>
        SetResDataByAllParam(eType, nID, nParam, nCount, "", "", "", "");

    public ResData SetResDataByAllParam(ERewardType eType, int nID, int nParam, int nCount, string strBorder, string strIcon,
        string strName, string strDesc) => new()
        {
            eType = eType,
            kParam = [nID, nParam],
            nCount = nCount,
            resIconData = string.Concat(strBorder, strIcon, strName, strDesc).Length == 0 ? null
                : new ResIconData { strBorder = strBorder, strIcon = strIcon, strName = strName, strDesc = strDesc },
        };

    public ResData SetNewResIconData(string strBorder, string strIcon, string strName, string strDesc, ERewardType eType) =>
        SetResDataByAllParam(eType, 0, 0, 0, strBorder, strIcon, strName, strDesc);

    /// <summary>The parameters may be separated by bars or blanks.</summary>
    public ResData FormatReward(int strType, string strParam, int strCount) =>
        FillResData(RewardText.Slot(strType, strParam, strCount));

    public string FormartResDataToString(ResData? data) =>
        data?.kParam is null ? "" : RewardText.Write(data.eType, data.kParam, data.nCount);

    public ResData? GetResDataByCSVResourceItem(int nCSVId) =>
        CSVResourceItem.Instance().GetItem(nCSVId) is { } item ? FillResData(item) : null;

    public UIResIcon? GetResIcon() => Make<UIResIcon>("Prefab/UIResIcon_Prefab");

    public UIResItem? GetResItem() => Make<UIResItem>("Prefab/UIResItem_Prefab");

    private ResData FillResData(CSVResourceItem.Item item)
    {
        var data = FormatReward(item.nItemClass, item.nItemType, item.nItemCount);
        if (item.stringItemDesc != NoText)
        {
            data.resIconData!.strDesc = item.stringItemDesc;
        }

        return data;
    }

    private ResData Named(ResData data)
    {
        var id = data.kParam.FirstOrDefault();
        data.resIconData =
            new ResIconData { strName = GetResourceName(data.eType, id, 0, 0), strDesc = GetResourceDesc(data.EType, id) };
        return data;
    }
}
