using Engine;
using Widgets;

namespace Client;

/// <summary>The button of an area of ten servers.</summary>
public class UIServerAreaItem : Component
{
    private const int ServersEach = 10;

    private static readonly Color _quiet = new(236 / 255f, 142 / 255f, 23 / 255f);
    private static readonly Color _selected = new(1, 238 / 255f, 2 / 255f);

    [Layout] public UILabel m_kLabName;
    [Layout] public SceneObject m_kSelectBg;
    [Layout] public UIServerList m_kServerList;

    public int m_nId = -1;

    public void SetData(string strPlatName, int nAreaId, int nMaxIndex)
    {
        var last = Math.Min(nMaxIndex, ServersEach * nAreaId);
        SetData(ConstString.LanFormat("UI_Login_AreaName", "", (ServersEach * nAreaId) - ServersEach + 1, last), nAreaId);
        Owner.SetActive(true);
    }

    public void SetData(string info, int id)
    {
        m_nId = id;
        m_kLabName.text = info;
        m_kLabName.color = _quiet;
    }

    public void SetSelected(bool bFlag)
    {
        m_kSelectBg.SetActive(bFlag);
        m_kLabName.color = bFlag ? _selected : _quiet;
    }

    public bool hasAccountInServerItem() => m_nId == 0;

    public void OnClick() => m_kServerList.RefreshServerUI(m_nId);
}
