using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The school: its level, its fields, and the generals who train there.</summary>
public partial class SYSSchool : Singleton<SYSSchool>
{
    private Dictionary<int, SchoolFieldInfo> m_kDicSchoolField = [];
    private SchoolInfo m_kSchoolInfo = new();
    private bool m_bHasSkillFinish;
    private bool m_bHasUpgradeFinish;
    private int Max_School_Level;

    public void Init()
    {
        Max_School_Level = CSVSchoolUpgrade.Instance().m_kItems.Values.Select(static row => row.nLevel).DefaultIfEmpty().Max();
        Listen<SchoolInfo>(ProtocolType.SC_SCHOOL_INFO, OnRecSchoolInfo);
        Listen<GameEvent>(ProtocolType.SC_CARD_SCHOOL_INFO, OnRecSchoolTrainFinish);
    }

    public void Clear() => (m_kDicSchoolField, m_kSchoolInfo, m_bHasSkillFinish, m_bHasUpgradeFinish) = ([], new(), false, false);

    public void Update()
    {
        m_bHasSkillFinish = false;
        foreach (var field in m_kDicSchoolField.Values)
        {
            m_bHasSkillFinish |= IsOver(field.iTrainEndTime);
            m_bHasUpgradeFinish = IsOver(m_kSchoolInfo.iUpgradeEndTime);
        }
    }

    /// <summary>A training or an upgrade is over and waits for the player.</summary>
    public bool GetNoticeFlag() => m_bHasSkillFinish || m_bHasUpgradeFinish;

    public void SetSkillFinishFlag(bool flag) => m_bHasSkillFinish = flag;

    /// <summary>The fields that are unlocked.</summary>
    public Dictionary<int, SchoolFieldInfo> GetSchoolFiledDic() => m_kDicSchoolField;

    public SchoolInfo GetSchoolInfo() => m_kSchoolInfo;

    public int GetSchoolLevel() => (int)m_kSchoolInfo.iLevel;

    public int GetMaxSchoolLevel() => Max_School_Level;

    public CSVSchoolUpgrade.Item? GetSchoolUpgradeItem(bool bNext) =>
        CSVSchoolUpgrade.Instance().m_kItems.Values.FirstOrDefault(row => row.nLevel == GetSchoolLevel() + (bNext ? 1 : 0));

    public bool IsCardInSchool(int guid) => FieldOf(guid) is not null;

    /// <summary>Which half of his skill a general in training keeps: 0 none, else an ESchoolSkillType.</summary>
    public int GetCardLockSkillIndex(int guid) => FieldOf(guid)?.iKeepState ?? 0;

    public void OnReqSchoolOp(ESchoolOp eOp, List<int>? kParams) =>
        Ask(new GameEvent { eventtype = (int)eOp, intparam = kParams }, ProtocolType.CS_SCHOOL, ProtocolType.SC_SCHOOL_INFO);

    public void OnReqTrain(int nField, int guid, int nLock) => OnReqSchoolOp(ESchoolOp.ESO_Train, [nField, guid, nLock]);

    /// <summary>The price of ending a wait now, as a resource text; empty when it is over.</summary>
    public string GetFinishAtOnceCost(long nEndTime)
    {
        var left = nEndTime - (long)UT_TimeSystem.Instance().GetServerTime();
        var minutes = SchoolPrices.MinutesToPay(left);
        if (nEndTime < 1 || minutes == 0 || CSVSchoolConf.Instance().GetItem(SchoolPrices.SettingsRow) is not { } settings)
        {
            return "";
        }

        DebugEx.LogWarning($"EndTime = {left} +  Mininute {minutes}");
        var price = SYSInfoSystem.Instance().FillResData(settings.sBaseRes);
        price.nCount *= minutes;
        return SYSInfoSystem.Instance().FormartResDataToString(price);
    }

    private static bool IsOver(uint endTime) => endTime != 0 && UT_TimeSystem.Instance().GetServerTime() >= endTime;

    private SchoolFieldInfo? FieldOf(int guid) => m_kDicSchoolField.Values.FirstOrDefault(field => field.iCardId == guid);

    private void OnRecSchoolInfo(SchoolInfo told)
    {
        if (told.kFields is { } fields)
        {
            m_kSchoolInfo = told;
            fields.ForEach(field => m_kDicSchoolField[field.iFieldId] = field);
            MessageHelper.Broadcast(MessageName.MN_RecSchoolInfo);
        }
    }

    private static void OnRecSchoolTrainFinish(GameEvent told)
    {
        if (told.intparam is [var guid, var skill, ..])
        {
            SYSCardSystem.Instance().SetCardSchoolInfo(guid, skill);
        }
    }
}
