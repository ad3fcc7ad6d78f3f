using Engine;
using Widgets;

namespace Client;

/// <summary>A line of the calendar: the names of the days, or an hour and what happens then.</summary>
public class UIActivityWeekItem : UIDragBaseItem
{
    private static readonly string[] _days =
    [
        "UI_Activity_Monday", "UI_Activity_Tuesday", "UI_Activity_Wednesday", "UI_Activity_Thursday", "UI_Activity_Friday",
        "UI_Activity_Saturday", "UI_Activity_Sunday",
    ];

    public class UIData
    {
        public bool isFirstLine;
        public string time = "";
        public readonly string[] strWeek = ["", "", "", "", "", "", ""];
    }

    [Layout] public UILabel m_kLabTime;
    [Layout] public UILabel[] m_kLabWeek = [];

    public override void RefreshData()
    {
        if (Data is not UIData data)
        {
            return;
        }

        m_kLabTime.text = data.time;
        for (var day = 0; day < m_kLabWeek.Length; day++)
        {
            m_kLabWeek[day].text = data.isFirstLine ? ConstString.Lan(_days[day]) : data.strWeek[day];
            if (data.isFirstLine)
            {
                m_kLabWeek[day].color = m_kLabTime.color;
            }
        }
    }
}
