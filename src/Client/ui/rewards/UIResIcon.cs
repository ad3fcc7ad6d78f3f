using Engine;

namespace Client;

/// <summary>The icon of a resource with its frame and count.</summary>
public class UIResIcon : Component
{
    public void SetResData(ResData? data) => Unfinished.Request();
    public void SetTip(int nType, ETipPosititon eShowType) => Unfinished.Request();
    public void SetGray(bool bGray) => Unfinished.Request();
    public void SetEnable(bool bEnable) => Unfinished.Request();
    public void SetEnableNoBroder(bool bEnable) => Unfinished.Request();
    public void SetGameObjectScale(float fScale) => Unfinished.Request();
    public void SetSelect(bool bShow, bool bAnimated) => Unfinished.Request();
    public void SetNoBroderType() => Unfinished.Request();
    public void ResetTex(ResData? data) => Unfinished.Request();
    public void ResSetFakeRes(string strName, string strDesc) => Unfinished.Request();

    public void OnClick() => Unfinished.Request();
}
