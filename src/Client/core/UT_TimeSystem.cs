using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The server's clock: between two server times it runs on the device's own. A day is counted from the world's
/// birth date, not from the device's midnight. Times are seconds since 1970.
/// </summary>
public partial class UT_TimeSystem : Singleton<UT_TimeSystem>
{
    public const int SecondsPerDay = 86400;

    public static readonly DateTime m_kTimeBase = new(1970, 1, 1);

    public ulong m_uiServerTime;
    public ulong m_uiWorldBornDate;
    public DateTime m_kNowTimeBase = DateTime.UnixEpoch.ToLocalTime();
    public int m_RegionID;
    public bool m_bUpdatedServerTime;
    public bool m_bEnterGameFlag;

    internal static int Now => (int)Instance().GetServerTime();

    public void Init() => MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_ServerTime, OnServerTime);

    public void OnServerTime()
    {
        GameEvent? gameEvent = PlayerData.Instance().GetGameEvent();
        if (gameEvent?.intparam is { Count: >= 1 } numbers)
        {
            m_RegionID = numbers[0];
        }

        if (gameEvent?.int64param is { Count: >= 2 } times)
        {
            m_uiServerTime = (ulong)times[0];
            m_kNowTimeBase = Device.Clock.GetUtcNow().LocalDateTime;
            m_uiWorldBornDate = (ulong)times[1];
            m_bUpdatedServerTime = true;
            MessageHelper.Broadcast(MessageName.MN_SETSERVERTIME);
        }

        if (m_bUpdatedServerTime && !m_bEnterGameFlag)
        {
            m_bEnterGameFlag = true;
            ScriptMgr.Instance().Enter();
        }
    }

    public bool IsUpdatedServerTime() => m_bUpdatedServerTime;

    public ulong GetServerTime() => unchecked(m_uiServerTime + GetPassSeconds());

    public ulong GetPassSeconds() => unchecked((ulong)(long)Elapsed().TotalSeconds);

    public int GetServerTimeSpan(ulong kTime) => unchecked((int)(GetServerTime() - kTime));

    public float GetServerTimeSpanFloat(ulong kTime) =>
        (float)(unchecked((long)(m_uiServerTime - kTime)) + Elapsed().TotalSeconds);

    /// <summary>Now, as the device's own clock shows it.</summary>
    public DateTime GetServerDateTime() => CTimeToDate(GetServerTime());

    public bool IsSameDay(ulong Time1) => IsSameDay(Time1, GetServerTime());

    public bool IsSameDay(ulong Time1, ulong Time2) => IsSameDayByOffset(Time1, Time2, 0);

    public bool IsSameDayByOffset(ulong Time1, ulong Time2, int delta) =>
        IsSamePeriodByOffset(Time1, Time2, delta, SecondsPerDay);

    public bool IsSamePeriodByOffset(ulong Time1, ulong Time2, int delta, int periodDuration)
    {
        ulong origin = unchecked(m_uiWorldBornDate + (ulong)delta);
        if (periodDuration <= 0 || Time1 < origin || Time2 < origin)
        {
            return false;
        }

        return (uint)((Time1 - origin) / (ulong)periodDuration) == (uint)((Time2 - origin) / (ulong)periodDuration);
    }

    public ETimeZone GetLocalTimeZone() => ZoneOf(TimeZoneInfo.Local.GetUtcOffset(Device.Clock.GetUtcNow()));

    public static ETimeZone ZoneOf(TimeSpan utcOffset) =>
        utcOffset.Hours is >= -2 and <= 8 ? ETimeZone.ETZ_Europe : ETimeZone.ETZ_Unit;

    // Through UTC, so that the change to summer time doesn't move the server's clock.
    private TimeSpan Elapsed() => Device.Clock.GetUtcNow().UtcDateTime - m_kNowTimeBase.ToUniversalTime();
}
