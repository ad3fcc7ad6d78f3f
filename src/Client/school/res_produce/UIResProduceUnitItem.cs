using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>An estate. A tap harvests what has gathered, or else opens its panel.</summary>
public class UIResProduceUnitItem : Component
{
    private const string Pictures = "UI/Icon/ResProduce/";

    // Minutes of production: worth a harvest, then the sizes of the heap.
    private const int Ripe = 4;
    private const int Middle = 60;
    private const int Big = 240;

    [Layout] public UIResProduce m_kPanelBase;
    [Layout] public UIPicture m_kTexCityBG;
    [Layout] public UIPicture m_kTexValueBG;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public SceneObject m_kObjRes;

    private int m_nIndex;

    /// <summary>What waits, and from where on it is harvested.</summary>
    private long m_nTotelRes;
    private int m_nMinRes;

    public void SetData(SCResourceProduceAsset.ResUnit rData, int iIndex)
    {
        m_nIndex = iIndex;
        m_kLabName.text = UIResProduce.Manor.GetCityName(iIndex);
        var isOpen = rData.iLevel > 0;
        var rate = UIResProduce.Manor.GetResProduceRate(iIndex, false);
        m_nTotelRes = isOpen ? Estates.Held(rData, rate, (long)UT_TimeSystem.Instance().GetServerTime()) : 0;
        m_nMinRes = isOpen ? Ripe * rate : 0;
        var heap = m_nTotelRes >= Big * rate ? "big" : m_nTotelRes >= Middle * rate ? "middle" : "small";
        RenderUtility.LoadUITextureColored(m_kTexCityBG, Pictures + (isOpen ? "ChengChi" : "ChengChi_Hei"), true);
        RenderUtility.LoadUITextureColored(m_kTexValueBG,
            $"{Pictures}value_{(m_nTotelRes > m_nMinRes ? heap : "small")}_Tex", true);
        m_kObjRes.SetActive(m_nTotelRes > m_nMinRes);
        m_kLabLevel.text = isOpen ? StringHelper.Level(rData.iLevel) : "";
        Owner.SetActive(true);
    }

    public void OnClick()
    {
        if (m_nTotelRes > m_nMinRes)
        {
            UIResProduce.Manor.SendReqHarvest(m_nIndex);
        }
        else
        {
            m_kPanelBase.ShowManageUI(m_nIndex);
        }
    }
}
