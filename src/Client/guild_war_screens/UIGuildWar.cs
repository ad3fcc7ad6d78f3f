using Engine;

namespace Client;

/// <summary>The window of the guild war.</summary>
public class UIGuildWar : Component
{
    public void DisplayBattle(string battleid, string targetname, int tired) => Unfinished.Request();
    public void ShowNormalView(bool bShow) => Unfinished.Request();
    public void ShowGlobalView(bool bShow) => Unfinished.Request();
    public void ShowDetailView(bool bShow) => Unfinished.Request();
    public void SetNamePos(bool bShow, bool bNormal) => Unfinished.Request();
    public void ShowActionButton(bool bShow, int iCityID, List<uint> path) => Unfinished.Request();
    public bool IsInfoViewShow() => false;
    public bool IsRankViewShow() => false;
}
