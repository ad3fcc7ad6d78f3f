using Shared;

namespace Client;

// What is held and what that brings.
public partial class SYSGlobalBossSystem
{
    // Puts the awards of one state together, each by its id.
    private const int PerState = 10_000_000;

    private const string LongAgo = "没有占领时间";

    public bool HaveRewardToGet => CSVGlobalBossAward.Instance().m_kItems.Values.Any(row => StateOf(row) == EGlobalBossAwardState.Claimable);

    /// <summary>Small cities don't count.</summary>
    public int GetAttackedCityNum() => HeldCities().Count(static city => city.Counts);

    public string GetGlobalBossCurCityNum() => ConstString.Lan("UI_GlobalBossCurHold") + Plain(GetAttackedCityNum());

    /// <summary>The battles that an award asks for, and those that were fought.</summary>
    public string[] GetGlobalBossConigAndCurAttackNum() =>
        [Plain(CsvGlobalBossItem?.nLimitBattleTimes ?? 0), Plain(m_nFightCount)];

    public bool CityHaveBuff(CSVGlobalBossCity.Item city) => city.HasBuff;

    /// <summary>One line for each held city that strengthens the armies, the latest first.</summary>
    public List<string> GetBuffInfo() =>
    [
        .. HeldCities().Where(CityHaveBuff).OrderByDescending(TakenAt)
            .Select(static city => $"{city.sCityBuffDesc}({ConstString.Lan("UI_Hold")}{city.strCityName})"),
    ];

    /// <summary>The altar of a camp is held.</summary>
    public bool CityAltarIsAttack(int camp) => CSVGlobalBossCity.Instance().AltarOf(camp) is { } altar && IsHeld(altar.id);

    /// <summary>The awards of one kind: first those that can be taken, last those that were.</summary>
    public List<GlobalBossAwardItem> GetGlobalBossAwardList(int type) =>
    [
        .. CSVGlobalBossAward.Instance().m_kItems.Values.Where(row => row.nAwardType == type).Select(GetRewardItemState)
            .OrderBy(static award => unchecked((award.awardState * PerState) + award.awardId)),
    ];

    public GlobalBossAwardItem GetRewardItemState(CSVGlobalBossAward.Item row)
    {
        var award = new GlobalBossAwardItem { awardId = row.id, awardState = (int)StateOf(row), title = TitleOf(row) };
        foreach (var reward in new[]
        {
            row.sAward1, row.sAward2, row.sAward3, row.sAward4, row.sAward5, row.sAward6, row.sAward7,
        })
        {
            SetAwardData(award.awardItems, reward);
        }

        return award;
    }

    public void SetAwardData(List<ResData> datas, string param)
    {
        if (param != CSVGlobalBossAward.Nothing)
        {
            datas.Add(SYSInfoSystem.Instance().FillResData(param));
        }
    }

    /// <summary>What the bands of the ranking get by letter.</summary>
    public List<GlobalBossAwardRankItem> GetAwardRankInfo() =>
    [
        .. CSVGlobalBossAward.Instance().m_kItems.Values.Where(static row =>
            row.nAwardType == (int)EGlobalBossAwardType.EAward_Rank).Select(static row => new GlobalBossAwardRankItem
            {
                title = CSVMail.Instance().GetItem(row.nMailAward)?.strTitle ?? "",
                awardItems = SYSInfoSystem.Instance().FillMailAttachment(row.nMailAward),
            }),
    ];

    private static string TitleOf(CSVGlobalBossAward.Item row) => (EGlobalBossAwardType)row.nAwardType switch
    {
        EGlobalBossAwardType.EAward_City or EGlobalBossAwardType.EAward_BossCity =>
            ConstString.LanFormat("UI_GlobalBoss_AttackCity", CSVGlobalBossCity.Instance().GetItem(row.nParam1)?.strCityName),
        EGlobalBossAwardType.EAward_AddCity => ConstString.LanFormat("UI_GlobalBoss_AttackCityNum", row.nParam1),
        _ => "",
    };

    private bool IsHeld(int city) => GetCityInfoById(city).nistate == CSVGlobalBossCity.Held;

    private List<CSVGlobalBossCity.Item> HeldCities() =>
    [
        .. m_nAllCityInfo.Values.Where(static city => city.nistate == CSVGlobalBossCity.Held)
            .Select(static city => CSVGlobalBossCity.Instance().GetItem(city.nid)).OfType<CSVGlobalBossCity.Item>(),
    ];

    // Checked in this order: too few battles, taken, earned.
    private EGlobalBossAwardState StateOf(CSVGlobalBossAward.Item row) =>
        m_nFightCount < (CsvGlobalBossItem?.nLimitBattleTimes ?? 0) ? EGlobalBossAwardState.NotEarned
        : m_nGetRewardId.Contains(row.id) ? EGlobalBossAwardState.Claimed
        : row.IsEarned(IsHeld, GetAttackedCityNum()) ? EGlobalBossAwardState.Claimable
        : EGlobalBossAwardState.NotEarned;

    private uint TakenAt(CSVGlobalBossCity.Item city)
    {
        if (!m_nAllCityAttackTime.TryGetValue(city.id, out var time))
        {
            DebugEx.Log(city.strCityName + LongAgo);
        }

        return time;
    }
}
