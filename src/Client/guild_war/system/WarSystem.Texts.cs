using Shared;

namespace Client;

/// <summary>Texts that hold for a time. Both wars read the same table.</summary>
public abstract partial class WarSystem
{
    public readonly List<TextInfo> m_kTextInfo = [];

    public class TextInfo
    {
        public int m_iType;
        public int m_iParam;
        public DateTime m_kStartTime;
        public DateTime m_kEndTime;
        public string m_strText = "";
    }

    protected void _InitTextInfo()
    {
        m_kTextInfo.Clear();
        m_kTextInfo.AddRange(CSVGuildWarClientText.Instance().m_kItems.Values.Select(static row => new TextInfo
        {
            m_iType = row.nType,
            m_iParam = row.nParam,
            m_kStartTime = UT_TimeSystem.Instance().GetTimeFromString(row.strStartTime),
            m_kEndTime = UT_TimeSystem.Instance().GetTimeFromString(row.strEndTime),
            m_strText = row.strText,
        }));
    }
}
