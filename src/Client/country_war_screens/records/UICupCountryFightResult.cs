using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's last battles of the season.</summary>
public class UICupCountryFightResult : Component
{
    private const int Max_Count = 10;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public UICupCountryFightResultItem m_kItem;
    [Layout] public SceneObject m_kLabEmpty;

    private readonly List<UICupCountryFightResultItem> m_kListItem = [];
    private CCSelfBRecordList? m_kBattleRecord;

    public void SetData()
    {
        SYSCupCountrySystem.Instance().OnReqBattleRecord();
        m_kItem.Owner.SetActive(false);
        Owner.SetActive(true);
    }

    public void RefreshUI()
    {
        m_kBattleRecord = SYSCupCountrySystem.Instance().GetBattleRecord();
        var battles = m_kBattleRecord?.battleList ?? [];
        UIRows.Fill(m_kListItem, m_kItem, m_kGrid.Owner, Math.Min(battles.Count, Max_Count),
            (row, place) => row.SetData(battles[place]));
        m_kGrid.Reposition();
        m_kLabEmpty.SetActive(battles.Count == 0);
    }

    protected override void OnCreated() => this.Listen(MessageName.MN_CC_GetFightReport, RefreshUI);
}

/// <summary>One of the player's battles.</summary>
public class UICupCountryFightResultItem : Component
{
    [Layout] public UILabel m_kLabTime;
    [Layout] public UILabel m_kLabType;
    [Layout] public UILabel m_kLabKill;
    [Layout] public UILabel m_kLabDestroy;
    [Layout] public UILabel m_kLabReward;

    public void SetData(CCSelfBRecord data)
    {
        m_kLabTime.text = UT_TimeSystem.FormatTime((ulong)data.time, UT_TimeSystem.Moment);
        m_kLabType.text = GetBattleTypeDesc(data.side, data.battleType);
        m_kLabKill.text = $"{data.playerDmgs:N0}";
        m_kLabDestroy.text = $"{data.chengfangDmgs:N0}";
        m_kLabReward.text = $"{data.zhangong:N0}";
    }

    public static string GetBattleTypeDesc(int nSide, int nType) => nType switch
    {
        0 => ConstString.Lan("UI_GuildFlag_Text10"),
        1 => ConstString.Lan(nSide == 0 ? "UI_GuildFlag_Text08" : "UI_GuildFlag_Text09"),
        _ => "",
    };
}
