using System.Numerics;
using Engine;

namespace Client;

/// <summary>The panel from which a picture of the game is shared.</summary>
public class UIShareHide : Component
{
    public void RefreshUI(int iType) => Unfinished.Request();
    public void SetNormalParam(string strBg, bool bShowInfo, string strCode, string strMethod, float fOffset) => Unfinished.Request();
    public void SetShareBtns(Texture? tex, Vector3 texScale) => Unfinished.Request();
    public void SetSharePicturePath(string strPath) => Unfinished.Request();
}
