using Shared;
using velmorprotocol;

namespace Client;

/// <summary>One activity: when it is open, and what it does with the server's messages.</summary>
public class SYSAcivityBase
{
    public int m_iAcivityID;
    public int m_iAcivityType;
    public int m_iZhanliLimit;

    /// <summary>The server's last list contains it, with an end time.</summary>
    public bool m_bOpen;
    public bool m_bNeccessary;
    public long m_nNextOpenTime;
    public long m_nNextCloseTime;

    public bool Init() => true;

    public bool Init(CSVActivity.Item kItem)
    {
        (m_iZhanliLimit, m_iAcivityID, m_iAcivityType) = (kItem.nZhanLiLimited, kItem.id, kItem.nType);
        return InitEx(kItem);
    }

    public bool SetInfo(ActivityInfoData kInfo)
    {
        (m_bNeccessary, m_nNextOpenTime, m_nNextCloseTime) = (kInfo.bNeccessary, kInfo.inextopentime, kInfo.inextclosetime);
        m_bOpen = kInfo.inextclosetime != 0;
        return SetInfoEx(kInfo);
    }

    public void SetOpen(bool bOpen) => m_bOpen = bOpen;

    public int GetZhanliLimit() => m_iZhanliLimit;

    public virtual bool IsFinished() => false;

    public virtual bool IsJoined() => true;

    public virtual bool InitEx(CSVActivity.Item kItem) => true;

    /// <summary>Every 30th frame while it is open.</summary>
    public virtual void Update()
    {
    }

    public virtual bool IsOpen() => m_bOpen && SYSInfoSystem.Instance().GetMaxZhanli() >= m_iZhanliLimit;

    public virtual bool SetInfoEx(ActivityInfoData kInfo) => true;

    public virtual void OnAcivityEvent(GameEvent kEvent)
    {
    }

    public virtual bool JoinIn() => true;

    /// <summary>Rewards that name this activity are its own to show.</summary>
    public virtual void OnRecRewardBox(List<ResData> res)
    {
    }

    public virtual bool TimeOpened() =>
        UT_TimeSystem.Instance().GetServerTime() is var now && (ulong)m_nNextOpenTime < now && now <= (ulong)m_nNextCloseTime;
}
