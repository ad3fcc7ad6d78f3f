using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the windows ask, and how the mode's news is worded.</summary>
public partial class SYSKungfuSystem
{
    public KungfuMySelfData? GetMySelfData() => m_kKungfuInfo is null ? null : m_kMySelf;

    public KungfuTroopPlanData? GetTroopPlanData() => m_kKungfuInfo is null ? null : m_kTroopPlanData;

    /// <summary>The generals who lead the player's troops.</summary>
    public List<int> GetCommanders() => Own?.kTroopPlan?.ConvertAll(static troop => troop.iChief) ?? [];

    public int GetMAXWarriorNum() => m_nWarriorNum;

    public int GetMAXWeaponNum() => m_nWeaponNum;

    public int GetTroopThemeIndex()
    {
        if (m_nTroopIndex == 0)
        {
            DebugEx.LogError("m_nTroopIndex is 0");
        }

        return m_nTroopIndex;
    }

    public int GeCurTheme() => m_kMySelf?.nTheme ?? 0;

    /// <summary>Whether the theme lets only some troops into the field; the last of its skills that does so counts.</summary>
    public bool GetTroopNumRestrict(out int nRestrict)
    {
        var limit = KungfuRules.TroopLimit(m_kBonusTypeList);
        nRestrict = limit ?? 0;
        return limit is not null;
    }

    public string GetLevelName(int nId) => CSVKungfuChest.Instance().GetItem(nId)?.strTitle ?? "";

    public bool GetSucessSaveBuzhenFlag() => m_bSucessSaveBuzhen;

    /// <summary>The opponent has finished his formation.</summary>
    public bool GetEnemyFinishBuZhen() => m_bFinishBuZhen;

    public bool GetOpenFlag() => Own?.iSeasonId > 0;

    public bool HasNotice() => ELimitIndex.LI_Kungfu.IsOpen() && GetOpenFlag();

    /// <summary>A run to go on with, its chest, or a free ticket.</summary>
    internal bool HasFreeRun => GetOpenFlag() && Own is { } own
        && (!own.bRewarded
            || CSVKungfuTicket.Instance().m_kItems.Values.ElementAtOrDefault(own.iChallCount) is { iNormalEntrance: 0 });

    /// <summary>There is a run to go on with, or a ticket for another one.</summary>
    public bool GetCanChallFlag() =>
        Own is { } own && own.iChallCount.CompareTo(CSVKungfuTicket.Instance().m_kItems.Count) is var used
            && (used < 0 || (used == 0 && !own.bRewarded));

    /// <summary>The run is over, and its chest waits.</summary>
    public bool GetCanRewardFlag() => Own is { } own && KungfuRules.IsOver(own.kCurrentFail ?? []);

    /// <summary>For a player who didn't see the run's last duel, or not to its end.</summary>
    public void TellResult()
    {
        if (Own?.kCurrentFail is [.., var lost])
        {
            Notice(lost == 0 ? "Kungfu_Won" : "Kungfu_Lost");
        }
    }

    public SCTopList? GetKungfuDailyTopListData() => m_kKungfuTopList;

    public void SetKungfuDailyTopListData(SCTopList? kList) => m_kKungfuTopList = kList;

    public Dictionary<int, int> GetTopTenData() => m_kTopTenRank;

    public void SetShowUIKungfuFight(bool bFlag) => m_bShowUIKungfuFight = bFlag;

    public void SetAutoEnterBuzhen(bool bFlag) => m_bAutoEnterBuzhen = bFlag;

    public void SetFirstEnterFlag(bool bFlag) => m_bFirstEnter = bFlag;

    public bool Kungfu_ShengLi(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput) =>
        Word(EBroadcastType.EB_Kungfu_ShengLi, nBroadcastID, strParam, intParam, out strOutput);

    public bool Kungfu_LianSheng(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput) =>
        Word(EBroadcastType.EB_Kungfu_LianSheng, nBroadcastID, strParam, intParam, out strOutput);

    public bool Kungfu_JinJie(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput) =>
        Word(EBroadcastType.EB_Kungfu_JinJie, nBroadcastID, strParam, intParam, out strOutput);

    // News of a win names the winner's server, news of a level doesn't.
    private static bool Word(EBroadcastType own, int id, List<string> names, List<int> numbers, out string text)
    {
        text = "";
        if (id != (int)own || CSVNotice.Instance().GetItem(id) is not { } notice)
        {
            return false;
        }

        switch (names, numbers)
        {
            case ([var name], [var level, ..]) when own == EBroadcastType.EB_Kungfu_JinJie:
                text = string.Format(CultureInfo.InvariantCulture, notice.strNotice, name, level);
                return true;
            case ([var name], [var wins, var server, ..]):
                text = string.Format(CultureInfo.InvariantCulture, notice.strNotice,
                    SYSInfoSystem.Instance().GetAllRegionServerName(server), name, wins);
                return true;
            default:
                return false;
        }
    }
}
