using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Orders refills of the player's troops, which the server makes whenever they have sunk far enough.</summary>
public class UICupCountryZhuJun : Component
{
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnAdd;
    [Layout] public SceneObject m_kBtnDel;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public UILabel m_kLabZhuJunCount;
    [Layout] public UILabel m_kLabNeedRice;
    [Layout] public UILabel m_kLabStaticRes;

    /// <summary>Percentages of the most troops, one for each box.</summary>
    [Layout(Optional = true)] public int[] m_kAutoLimit = [30, 50, 70];
    [Layout] public UICheckBox[] m_kToggleBtns = [];
    [Layout] public UILabel[] m_kToggleTips = [];

    private int m_nZhujunCount;
    private int m_nCost;
    private int m_nMaxZhujunCount;
    private int nCurLimit;
    private HeldButton[] _held = [];

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData()
    {
        (m_nZhujunCount, m_nCost, m_nMaxZhujunCount) = (0, 0, 0);
        if (War.getMyselfInfo() is not { resource: [_, _, var grain, ..] })
        {
            return;
        }

        m_nCost = War.getBuyBlCostLC();
        m_nMaxZhujunCount = m_nCost == 0 ? 0 : grain / m_nCost;
        ShowCount();
        nCurLimit = Math.Clamp(ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.CCBingLiGate, 0), 0,
            m_kAutoLimit.Length - 1);
        Owner.SetActive(true);
        foreach (var (option, box) in m_kToggleBtns.Index())
        {
            box.value = option == nCurLimit;
        }

        ShowLimit();
    }

    public void OnAdd() => OnChangeCount(m_kBtnAdd);

    public void OnDel() => OnChangeCount(m_kBtnDel);

    /// <summary>Once there is one, there is always at least one.</summary>
    public void OnChangeCount(SceneObject button)
    {
        m_nZhujunCount += button == m_kBtnAdd
            ? m_nZhujunCount < m_nMaxZhujunCount ? 1 : 0
            : m_nZhujunCount >= 2 ? -1 : 0;
        ShowCount();
    }

    public void OnValueChange()
    {
        if (UICheckBox.Reporting.OrNull() is { value: true })
        {
            nCurLimit = Math.Max(0, Array.FindIndex(m_kToggleBtns, static box => box.value));
            ShowLimit();
        }
    }

    protected override void OnFirstFrame()
    {
        foreach (var (option, tip) in m_kToggleTips.Index())
        {
            tip.text = $"{m_kAutoLimit[option]}%";
        }

        Array.ForEach(m_kToggleBtns, box => box.changed.Add(OnValueChange));
        _held = [new HeldButton(m_kBtnAdd, OnAdd), new HeldButton(m_kBtnDel, OnDel)];
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        UIEventListener.Get(m_kBtnConfirm).onClick = _ => Confirm();
    }

    protected override void OnEveryFrame() => Array.ForEach(_held, static button => button.Update());

    private void ShowCount()
    {
        m_kLabZhuJunCount.text = $"{m_nZhujunCount:N0}";
        m_kLabNeedRice.text = $"{m_nCost * m_nZhujunCount:N0}";
    }

    private void ShowLimit() =>
        m_kLabStaticRes.text = ConstString.LanFormat("UI_GuildFlag_Text26", $"{m_kAutoLimit[nCurLimit]}%");

    private void Confirm()
    {
        if (m_nZhujunCount == 0)
        {
            WarUI.Notice("UI_GuildFlag_Text25");
            return;
        }

        ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.CCBingLiGate, nCurLimit);
        War.OnReqSetZhujunCount(m_nZhujunCount, m_kAutoLimit[nCurLimit]);
        Owner.SetActive(false);
    }
}
