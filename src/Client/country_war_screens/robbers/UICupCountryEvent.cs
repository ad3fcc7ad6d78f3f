using Engine;
using Shared;

namespace Client;

/// <summary>What a raid meets on its way: somebody who talks, or a choice.</summary>
public class UICupCountryEvent : Component
{
    private const int Duel = 1;
    private const int Talk = 2;
    private const int Choice = 3;

    [Layout] public UICupCountryEventChoice m_kPanelChoice;
    [Layout] public UICupCountryEventTalk m_kPanelTalk;

    /// <param name="kList">The step, and the numbers of the answers offered.</param>
    public void SetData(List<int> kList)
    {
        if (kList.Count == 0)
        {
            return;
        }

        m_kPanelChoice.Owner.SetActive(false);
        m_kPanelTalk.Owner.SetActive(false);
        switch (CSVCupCountryQuest.Instance().GetItem(kList[0])?.nType)
        {
            case null:
                UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_Event);
                break;
            case Duel:
                WarUI.Notice("UI_CupCountry_RaidDuel");
                break;
            case Talk:
                m_kPanelTalk.SetData(kList[0]);
                break;
            case Choice:
                m_kPanelChoice.SetData(kList);
                break;
        }
    }

    protected override void OnCreated() => this.Listen<List<int>>(MessageName.MN_CC_UpdateHarassingEvent, SetData);
}
