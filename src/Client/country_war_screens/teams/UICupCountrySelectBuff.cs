using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One of the boosts that a leader can buy for his team.</summary>
public class UICupCountrySelectBuff : Component
{
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabMoney;
    [Layout] public UICupCountryMemberList m_kPanelMain;

    private CSVCupCountryTeamBuff.Item? m_kItem;

    public void SetData(CSVCupCountryTeamBuff.Item? item)
    {
        m_kItem = item;
        if (item is not null)
        {
            WarUI.Show(m_kTexIcon, item.strTex);
            (m_kLabName.text, m_kLabDesc.text) = (item.strName, item.strDesc);
            m_kLabMoney.text = $"{item.nCost:N0}";
        }
    }

    protected void OnClick()
    {
        if (m_kItem is not { } buff)
        {
            return;
        }

        if (SYSInfoSystem.Instance().GetMoney() < buff.nCost)
        {
            WarUI.Notice("MoneyNotEnough");
            return;
        }

        m_kPanelMain.Ask(ConstString.LanFormat("UI_GuildFlag_Text30", buff.nCost, buff.strName), () =>
        {
            SYSCupCountrySystem.Instance().OnReqSelectBuff(buff.id);
            m_kPanelMain.OnShowSelectBuffPanel(false);
        });
    }
}
