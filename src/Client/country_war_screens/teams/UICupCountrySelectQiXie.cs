using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One of the three engines that the player can take along.</summary>
public class UICupCountrySelectQiXie : Component
{
    private static readonly Color _missing = new(0.6f, 0.6f, 0.6f);

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public SceneObject m_kTexIconHave;
    [Layout] public SceneObject m_kTexIconNotHave;
    [Layout] public SceneObject m_kTexCurSelected;
    [Layout] public UICupCountryMemberList m_kPanelMember;

    private int m_nIndex;
    private bool bHasFlag;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(int index, CCPlayer? player)
    {
        if (player is null || War.getMyselfInfo()?.qixies is not { } owned || index >= owned.Count)
        {
            return;
        }

        (m_nIndex, bHasFlag) = (index, owned[index] != 0);
        m_kLabName.text = CSVCupCountryQixie.Instance().GetItem(index)?.strName ?? "";
        m_kLabDesc.text = ConstString.Lan($"UI_CupCountry_InstructionsQixie{index + 1}");
        m_kLabName.color = m_kLabDesc.color = bHasFlag ? Color.White : _missing;
        m_kTexIconHave.SetActive(bHasFlag);
        m_kTexIconNotHave.SetActive(!bHasFlag);
        m_kTexCurSelected.SetActive(bHasFlag);
    }

    protected void OnClick()
    {
        if (bHasFlag)
        {
            War.ReqModifyQixie(m_nIndex);
            m_kPanelMember.ShowSelectUI(false);
        }
    }
}
