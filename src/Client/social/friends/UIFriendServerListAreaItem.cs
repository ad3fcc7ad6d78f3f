using Engine;
using Widgets;

namespace Client;

/// <summary>A page of the list of servers.</summary>
public class UIFriendServerListAreaItem : Component
{
    private static readonly Color _amber = new(236 / 255f, 142 / 255f, 23 / 255f);

    [Layout] public UIFriendServerList m_kPanelMain;
    [Layout] public UILabel m_kLabName;
    [Layout] public SceneObject m_kObjSelect;

    public int m_nIndex;

    public void SetData(int nIndex, int nMaxServerCount)
    {
        const int Page = UIFriendServerList.Max_ServerCount_In_Page;
        m_nIndex = nIndex;
        Owner.SetActive(true);
        m_kLabName.text = ConstString.LanFormat("UI_Login_AreaName", "", (nIndex * Page) + 1,
            Math.Min(nMaxServerCount, (nIndex + 1) * Page));
        m_kLabName.color = _amber;
    }

    public void SetSelect(bool bSelect) => m_kObjSelect.SetActive(bSelect);

    public int GetAreaIndex() => m_nIndex;

    protected void OnClick() => m_kPanelMain.OnSelectArea(this);
}
