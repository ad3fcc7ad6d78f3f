using Engine;
using Widgets;

namespace Client;

/// <summary>A dot for each card of a row, of which the one in the middle is lit.</summary>
public class UICardShowSpot : Component
{
    [Layout] public string m_strChecked = "";
    [Layout] public string m_strUncheck = "";
    [Layout] public UISprite[] m_arrSprite = [];

    public void SetChecked(int nIndex)
    {
        var lit = Math.Clamp(nIndex, 0, Math.Max(0, m_arrSprite.Length - 1));
        foreach (var (place, dot) in m_arrSprite.Index())
        {
            dot.Sprite = place == lit ? m_strChecked : m_strUncheck;
        }
    }
}
