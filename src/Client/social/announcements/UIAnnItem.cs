/*
 * Shows one announcement's title and holds its data for UIAnn. A click passes the key to
 * UIAnn.SelectItem, which marks the rows and reads the text back through GetContent.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>A title in the announcement window.</summary>
public class UIAnnItem : Component
{
    [Layout] public UIAnn m_kMainPanel;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UISprite m_kSpriteBg;

    private AnnData m_kData = new();

    public void SetData(AnnData data)
    {
        m_kData = data;
        // With BeConnectLan set, the sort value is appended: a title News with nSort 5 reads
        // "News(5)".
        m_kLabContent.text = SYSServerSystem.Instance().BeConnectLan ? $"{data.strTitle}({data.nSort})" : data.strTitle;
        Owner.SetActive(true);
    }

    public void SetSelect(bool selected) => m_kSpriteBg.Sprite = selected ? "bg_ComBig02_Tex" : "bg_ComBig01_Tex";

    public int GetKey() => m_kData.nKey;

    public string GetContent() => m_kData.strContent;

    public void OnClick() => m_kMainPanel.SelectItem(GetKey());
}
