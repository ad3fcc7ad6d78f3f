using Engine;
using Widgets;

namespace Client;

/// <summary>A level on the campaign map, with the road that leads to it.</summary>
public class UITuituItem : Component
{
    public const int ms_nMaxStars = Shared.CampaignLevels.AllStars;

    [Layout] public UILabel m_kLevelName;
    [Layout] public SceneObject m_kLevelBtn;
    [Layout] public UIPicture m_kLevelBtnBG;
    [Layout] public SceneObject m_kLevelCityBtn;
    [Layout] public UIPicture m_kLevelCityBtnBG;
    [Layout] public SceneObject m_kLineRight;
    [Layout] public SceneObject m_kLineBottom;
    [Layout] public SceneObject m_kLineLeft;
    [Layout] public SceneObject m_kLIneTop;
    [Layout] public SceneObject m_kCurlevelFlag;
    [Layout] public List<UISprite> m_kStars = [];

    /// <summary>Makes a level that was never won stand out.</summary>
    [Layout] public SceneObject m_kObjUnwon;

    public int m_iType;

    private int m_nIndex;
    private bool m_bOpened;
    private bool m_bCity;

    /// <param name="nLinkType">The roads, as bits: up, down, left, right.</param>
    public void SetData(int nIndex, bool bOpen, bool bCity, int nLinkType, int nStars, string strLevelName, int iType)
    {
        (m_nIndex, m_bOpened, m_bCity, m_iType) = (nIndex, bOpen, bCity, iType);
        Owner.SetActive(bOpen);
        if (!bOpen)
        {
            return;
        }

        m_kLevelBtn.SetActive(!bCity);
        m_kLevelCityBtn.SetActive(bCity);
        foreach (var (bit, road) in new[] { m_kLIneTop, m_kLineBottom, m_kLineLeft, m_kLineRight }.Index())
        {
            road.SetActive(((nLinkType >> bit) & 1) != 0);
        }

        m_kLevelName.text = strLevelName;
        m_kObjUnwon.SetActive(nStars == 0);
        ShowSelected(false);
        for (var k = 0; k < ms_nMaxStars; k++)
        {
            m_kStars[k].Owner.SetActive(k < nStars);
        }
    }

    /// <summary>The id of the level.</summary>
    public int GetIndex() => m_nIndex;

    public void OnBtnClick() => MessageHelper.Broadcast(MessageName.MN_UITuituItemSelected, m_nIndex);

    public void OnMSGSetSelectedLevelItem(int nCurSelectedLevel, int nCurTaskLevel)
    {
        if (m_bOpened)
        {
            ShowSelected(nCurSelectedLevel == m_nIndex);
            m_kCurlevelFlag.SetActive(nCurTaskLevel == m_nIndex);
        }
    }

    protected override void OnCreated() => this.Listen<int, int>(MessageName.MN_SetSelectedLevelItem, OnMSGSetSelectedLevelItem);

    private void ShowSelected(bool isSelected) => RenderUtility.LoadUITextureColored(
        m_bCity ? m_kLevelCityBtnBG : m_kLevelBtnBG,
        $"UI/Icon/icon_{(m_bCity ? "city" : "btn")}0{(isSelected ? 1 : 2)}_tex", true);
}
