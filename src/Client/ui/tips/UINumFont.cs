using Engine;
using Widgets;

namespace Client;

/// <summary>A string of digits on a fixed row of sprites.</summary>
public class UINumFont : Component
{
    private static readonly string[] _digits =
        [
            "Zero0_Tex", "One1_Tex", "Two2_Tex", "Three3_Tex", "Four4_Tex",
            "Five5_Tex", "Six6_Tex", "Seven7_Tex", "Eight8_Tex", "Nine9_Tex",
        ];

    [Layout] public List<SpriteSheet> m_kListAtlas = [];
    [Layout] public List<UISprite> m_kListSprite = [];
    [Layout] public UIGridBox m_kGrid;

    private int m_nAtlasType;

    /// <param name="nOffset">From one digit to the next.</param>
    public void Init(int nType, int nOffset)
    {
        m_nAtlasType = nType;
        m_kListSprite.ForEach(sprite => sprite.Sheet = m_kListAtlas[nType]);
        m_kGrid.CellWidth = nOffset;
    }

    /// <summary>An empty string hides the number.</summary>
    public void SetData(string strNum)
    {
        for (var i = 0; i < m_kListSprite.Count && strNum.Length > 0; i++)
        {
            var isShown = i < strNum.Length;
            if (isShown)
            {
                m_kListSprite[i].Sprite = GetNumSpriteName(strNum[i]);
            }

            m_kListSprite[i].Owner.SetActive(isShown);
        }

        Owner.SetActive(strNum.Length > 0);
    }

    /// <param name="num">The character's code.</param>
    public string GetNumSpriteName(int num) => m_nAtlasType != 0 ? "" : _digits[num is >= '1' and <= '9' ? num - '0' : 0];
}
