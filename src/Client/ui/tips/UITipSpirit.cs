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
        var (row, held) = (data.kParam.ElementAtOrDefault(0), data.kParam.ElementAtOrDefault(1));
        m_kSpirit.CallMethod(held == 0 ? "SetDataByRow" : "SetDataById", held == 0 ? row : held);
    }

    public void SetNumberLan(ResData data) => m_kLabNum.text = UITipCommon.OwnedText(data, numUtf8);
}
