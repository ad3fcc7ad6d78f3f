using Engine;

namespace Client;

/// <summary>A champion's statue with his name in gold.</summary>
public class UICityStatue : Component
{
    public UIPlayerNameBarItem? m_kNameItem;
    public string? m_sChampionName;
    public int m_nChampionZhanli;
    public int m_nStatueIndex;
    public SceneObject? m_kGo;
    public bool isColorSet;
    public string? m_sLastChampionName;

    public void SetChampionInfo(string strName, int nZhanli, float fPosY, int nStatueIndex)
    {
        (m_sChampionName, m_nChampionZhanli, m_nStatueIndex) = (strName, nZhanli, nStatueIndex);
        if (m_kGo == null)
        {
            m_kGo = new SceneObject("StatueName");
        }

        m_kGo.Transform.Position = Transform.Position with { Y = fPosY };
    }

    protected override void OnEveryFrame()
    {
        if (m_kNameItem == null && m_nStatueIndex > 0 && UIPlayerNameBarMgr.Instance.OrNull() is { } bars)
        {
            m_kNameItem = m_nStatueIndex == 1 ? bars.GetStatueItem() : bars.GetGoldStatueItem();
        }

        if (m_kNameItem == null || m_sChampionName is null)
        {
            return;
        }

        if (m_sChampionName != m_sLastChampionName)
        {
            m_sLastChampionName = m_sChampionName;
            m_kNameItem.SetName(m_sChampionName, m_kGo.OrNull()?.Transform,
                SYSInfoSystem.Instance().GetZhanliLevel(m_nChampionZhanli), "");
        }

        if (!isColorSet)
        {
            m_kNameItem.SetNameLabColor();
            isColorSet = true;
        }
    }
}
