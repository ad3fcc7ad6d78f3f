using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A number drawn with digit sprites, which are copies of one, with the separators that other numbers have.</summary>
public class UITextureNumber : Component
{
    private const string Separator = "Comma";

    /// <summary>The template; its sprite's name without the last character begins the name of every digit.</summary>
    [Layout] public UISprite m_kNumSprite;

    /// <summary>The number grows to the right from its first digit, else to the left from its last.</summary>
    [Layout] public bool m_bNavRight;

    private readonly List<UISprite> m_kListNum = [];
    private int m_nNumber = -1;
    private float m_fItemGap = 0.08f;
    private Vector3 m_vMakeCenter;
    private float _length;

    /// <param name="fItemGapPercent">Between digits, in widths of a digit; negative lets them overlap.</param>
    public void SetNumber(int nNumber, float fItemGapPercent)
    {
        if (nNumber != m_nNumber)
        {
            (m_fItemGap, m_nNumber) = (fItemGapPercent, nNumber);
            Draw();
            Owner.SetActive(true);
        }
    }

    /// <summary>Moves the digits so that the number has its middle at the anchor.</summary>
    public void MakeCenter()
    {
        foreach (var digit in m_kListNum.Where(static digit => digit.Owner.Active))
        {
            digit.Transform.LocalPosition -= _length * m_vMakeCenter / 2;
        }
    }

    /// <summary>Hidden digits keep their colour.</summary>
    public void SetColor(Color c)
    {
        foreach (var digit in m_kListNum.Where(static digit => digit.Owner.Active))
        {
            digit.color = c;
        }
    }

    private void Draw()
    {
        var template = m_kNumSprite;
        var text = m_nNumber.ToString("N0", CultureInfo.InvariantCulture);
        var prefix = template.Sprite[..^1];
        m_vMakeCenter = new Vector3((m_bNavRight ? 1 : -1) * (m_fItemGap + 1) * template.width, 0, 0);
        _length = 0;
        UIRows.Fill(m_kListNum, template, Owner, text.Length, (digit, i) =>
        {
            var sign = At(i);
            _length += i == 0 ? 0 : (Width(At(i - 1)) + Width(sign)) / 2;
            digit.Transform.LocalPosition = m_vMakeCenter * _length;
            digit.Sprite = prefix + (sign == ',' ? Separator : sign);
            digit.TakeOwnSize();
        });
        template.Owner.SetActive(false);

        char At(int place) => text[m_bNavRight ? place : ^(place + 1)];
    }

    /// <summary>In widths of a digit.</summary>
    private static float Width(char sign) => sign == ',' ? 0.5f : 1;
}
