using Shared;

namespace Client;

/// <summary>The school.</summary>
public class SYSSchool : Singleton<SYSSchool>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Clear()
    {
    }

    public bool GetNoticeFlag() => false;
    public bool IsCardInSchool(int guid) => false;
    public int GetSchoolLevel() => 0;
    public int GetMaxSchoolLevel() => 0;
    public velmorprotocol.SchoolInfo? GetSchoolInfo() => null;
    public string GetSchoolSkillName(int nSkillId) => "";
    public int GetSchoolSkillQuailty(int nSkillId) => 0;

    public bool GetCardSchoolBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nRealBonus)
    {
        nRealBonus = 0;
        return false;
    }

    public CSVSchoolUpgrade.Item? GetSchoolUpgradeItem(bool bNext) => null;

    public Dictionary<int, velmorprotocol.SchoolFieldInfo>? GetSchoolFiledDic() => null;
}
