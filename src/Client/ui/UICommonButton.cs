using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The common button with its states and an optional price.</summary>
public class UICommonButton : Component
{
    public delegate void OnClickButton(SceneObject go);

    public void SetStaticData(EButtonBgType eBgColorType, OnClickButton kFunClick, string strNormal, string strFinish, string strDisable, bool bFxFlag, bool bNotGray) => Unfinished.Request();
    public void SetButtonState(int nPrice, ERewardType eRewType, int nSubType) => Unfinished.Request();
    public void SetActivityRewardType(EActivityrRewardState eType) => Unfinished.Request();
    public void SetButtonContent(string strNormal, string strFinish, string strDisable) => Unfinished.Request();
    public void SetFxShow(bool bShow) => Unfinished.Request();
    public void HidePrice() => Unfinished.Request();
    public void SetLabContentPositon(Vector3 position) => Unfinished.Request();
}
