using Engine;

namespace Client;

/// <summary>The common window frame with tabs.</summary>
public class UICommoneWindow1 : Component
{
    public delegate void OnClickButton(int nId);
    public delegate void OnCloseWindow();

    public void SetCommonData(List<CommonWindowData> data) => Unfinished.Request();
    public void SetCommonDataForLua(List<string> strBtnName, List<string> strContent, List<string> strIcon, List<string> strTexBg, List<bool> bShowPrompt) => Unfinished.Request();
    public int GetDataCount() => 0;
    public void RefreshPrompt(List<bool> bShowPrompt) => Unfinished.Request();
    public void SetChoiceBanner(int nId) => Unfinished.Request();
}
