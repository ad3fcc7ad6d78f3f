using Shared;

namespace Client;

// The season's times, and the hours in which small countries are safe.
public partial class SYSCupCountrySystem
{
    private const int SecondsADay = 86400;

    public bool mIsInProtectMode;

    /// <summary>Seconds after midnight.</summary>
    public int protectStartTime;

    public int protectLastTime;

    /// <summary>The part of it that falls on the next day.</summary>
    public int secondDaySpam;

    /// <summary>Whether a country is safe now.</summary>
    public readonly Dictionary<int, bool> factionActiveDic = [];

    /// <summary>The server lets this player in.</summary>
    public bool IsOffered => m_countryData.m_kStageID != (int)CCState.CC_T_NONE;

    public bool isInProtectMode => mIsInProtectMode;
    public int pProtectStartTime => protectStartTime;
    public int pprotectLastTime => protectLastTime;
    public int pSecondDaySpam => secondDaySpam;

    public ulong GetCCServerTime() => UT_TimeSystem.Instance().GetServerTime();

    public bool GetCountryIsInProtected(int faction) => factionActiveDic.GetValueOrDefault(faction);

    public void updateSeasonInfo(int seasonID, int stageID, int initDate, int curServerTime)
    {
        (m_countryData.m_kSeasonID, m_countryData.m_kStageID) = (seasonID, stageID);
        if (GetCupCountryConf() is not { } rules)
        {
            throw new InvalidDataException("There are no rules of the country war.");
        }

        var start = initDate + (seasonID * SecondsADay * rules.nPeriodDuration);
        m_countryData.m_kWarStart = start + ((rules.nPreDuration + rules.nVoteDuration) * 60);
        m_countryData.m_kWarEnd = m_countryData.m_kWarStart + (rules.nBattleDuration * 60);
        m_countryData.m_kSeasonEnd = start + (rules.nPeriodDuration * SecondsADay);
        m_initDateTime = Engine.Device.Clock.GetUtcNow().LocalDateTime;
        m_countryData.m_masterServerTimeDelta = curServerTime;
    }

    public void CheckProtectState()
    {
        mIsInProtectMode = false;
        factionActiveDic.Clear();
        var watch = new CountryWarRules.NightWatch(protectStartTime, protectLastTime);
        if (m_CitysDict.Count == 0
            || !watch.Includes((long)GetCCServerTime(), SYSInfoSystem.Instance().GetServerTimeZone()))
        {
            return;
        }

        foreach (var country in m_CitysDict.Values.Where(static city => city.faction <= CountryWarRules.LastCountry)
            .CountBy(static city => city.faction))
        {
            factionActiveDic[country.Key] = country.Value <= GetCupCountryConf()?.nNightProtectGate;
        }

        if (GetCountryIsInProtected(getMyselfFaction()))
        {
            mIsInProtectMode = true;
            MessageHelper.Broadcast(MessageName.MN_CupCountryRefreshProtect, true);
        }
    }

    // A raid's story and questions about the war can't be answered after it.
    private static void CloseOrders()
    {
        WarUI.Unask();
        if (UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_CupCountry_Event))
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_Event);
        }
    }

    // Whoever waits on the map for the next season takes only himself and its cities along.
    private void ForgetLastSeason()
    {
        m_MoveTeamDict.Clear();
        m_kListRaoxi = [];
        (m_winFaction, m_rewardInfo, m_kAutoBingliData) = (0, null, null);
        (m_lSituationChanges, m_kPrebattleData, kHarassingEvent, KillerName) = (null, null, null, "");
        (m_nToldOffice, m_nToldKing) = (0, 0);
        CloseOrders();
    }
}
