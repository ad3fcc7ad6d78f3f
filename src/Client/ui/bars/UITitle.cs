using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The title bar with its counters and the return button.</summary>
public class UITitle : Component
{
    public void SetTitleName(string strName) => Unfinished.Request();
    public void SetTitleType(ERewardType eType1, ERewardType eType2, ERewardType eType3, int nBgType, bool bLeftOffset, bool bShowBgIcon, int nSubType1, int nSubType2, int nSubType3, bool notShow) => Unfinished.Request();
    public void Pause(bool pause) => Unfinished.Request();
    public void OnReturn() => Unfinished.Request();
    public void OnHideInfo(bool bShow) => Unfinished.Request();
    public void SetLockedBuyRes(bool bLocked) => Unfinished.Request();

    public UIPicture? m_kTexBg;
}
