using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Two wheels that choose when a guild gathers at a city.</summary>
public class UICupCountryTime : Component
{
    private const int Hours = 24;
    private const int Minutes = 60;

    [Layout] public UICupCountryTimeLabel m_kLabTimeItemL;
    [Layout] public UICupCountryTimeLabel m_kLabTimeItemR;
    [Layout] public UIGridBox m_kGridL;
    [Layout] public UIGridBox m_kGridR;
    [Layout] public SceneObject m_kBtnOk;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UILabel m_kLabDesc;

    public int m_nHour;
    public int m_nMin;
    private int m_nCityID;
    private bool bInitFlag;
    private SpringPanel? m_kSpringL;
    private SpringPanel? m_kSpringR;

    public void SetData(int nCityID)
    {
        Init();
        (m_nHour, m_nMin, m_nCityID) = (0, 0, nCityID);
        if (CSVCupCountryCitys.Instance().GetItem(m_nCityID) is { } city)
        {
            m_kLabDesc.text = ConstString.LanFormat("UI_GuildFlag_Text04", city.strName,
                WarUI.Clock(SYSCupCountrySystem.Instance().GetCCServerTime(), "HH:mm"));
        }

        Owner.SetActive(true);
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnOk).onClick = _ =>
        {
            SYSCupCountrySystem.Instance().PlantFlag(m_nCityID, m_nHour, m_nMin);
            OnClose();
        };
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();
    }

    protected override void OnEveryFrame() => (m_nHour, m_nMin) = (Stop(m_kSpringL, m_kGridL), Stop(m_kSpringR, m_kGridR));

    private static int Stop(SpringPanel? spring, UIGridBox wheel) => (int)MathF.Round((spring?.target.Y ?? 0) / wheel.cellHeight);

    private static SpringPanel Fill(UICupCountryTimeLabel template, UIGridBox wheel, int count)
    {
        var spring = WarUI.SpringOf(wheel);
        template.Owner.SetActive(false);
        for (var value = 0; value < count; value++)
        {
            var entry = UITree.Copy(wheel.Owner, template.Owner).Get<UICupCountryTimeLabel>()!;
            (entry.m_kGrid, entry.m_kSpring) = (wheel, spring);
            entry.SetData(value);
            entry.Owner.SetActive(true);
        }

        wheel.Reposition();
        return spring;
    }

    private void Init()
    {
        if (!bInitFlag)
        {
            m_kSpringL = Fill(m_kLabTimeItemL, m_kGridL, Hours);
            m_kSpringR = Fill(m_kLabTimeItemR, m_kGridR, Minutes);
            bInitFlag = true;
        }
    }

    private void OnClose() => Owner.SetActive(false);
}

/// <summary>A number of a wheel, lit where the wheel stops.</summary>
public class UICupCountryTimeLabel : Component
{
    private static readonly Color _chosen = WarUI.Colour(254, 220, 111);

    [Layout] public UILabel m_kLabel;

    public int m_nIndex;

    /// <summary>Its wheel and what moves that.</summary>
    public UIGridBox? m_kGrid;
    public SpringPanel? m_kSpring;

    public void SetData(int nIndex)
    {
        m_nIndex = nIndex;
        m_kLabel.text = nIndex.ToString("D2", CultureInfo.InvariantCulture);
    }

    protected override void OnEveryFrame()
    {
        if (m_kSpring != null && m_kGrid != null)
        {
            m_kLabel.color = MathF.Abs((m_nIndex * m_kGrid.cellHeight) - m_kSpring.target.Y) < 1 ? _chosen : Color.White;
        }
    }
}
