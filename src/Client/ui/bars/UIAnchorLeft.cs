using Engine;

namespace Client;

/// <summary>The tab bar at the left edge.</summary>
public class UIAnchorLeft : Component
{
    public delegate void OnClickItem(int nIndex);
    public delegate void OnClickItem2(int nBigIndex, int nIndex);

    public void SetLeftTabData(Dictionary<int, TabData> data, OnClickItem kFunClick, int nDefaultIndex) => Unfinished.Request();
    public void SetLeftTabData(Dictionary<TabData, List<TabData>> data, OnClickItem2 kFunClick, int nBigIndex, int nDefaultIndex) => Unfinished.Request();
    public void SetLeftTabDataForLua(List<string> kTabName, OnClickItem kFunClick, int nDefaultIndex, string strTitleTex) => Unfinished.Request();
    public void SelectItemType2(int bigType, int smallType) => Unfinished.Request();
    public void ShowBtnTypeFormIndex(int index) => Unfinished.Request();
}
