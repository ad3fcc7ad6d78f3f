using Engine;
using Widgets;

namespace Client;

/// <summary>A weapon's spirit; a script draws it.</summary>
public class UITipSpirit : Component
{
    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kLabNum;
    [Layout] public UIScript m_kSpirit;
    [Layout] public string numUtf8 = "UI_Own_Number";

    public void SetData(ResData? data)
    {
        if (data is null)
        {
            return;
        }

        Owner.SetActive(true);
        m_kName.text = data.resIconData?.strName ?? "";
        SetNumberLan(data);
        m_kSpirit.CallMethod("SetDataById", data.kParam.Count > 1 ? data.kParam[1] : 0);
    }

    public void SetNumberLan(ResData data) => m_kLabNum.text = UITipCommon.OwnedText(data, numUtf8);
}
