using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>An entry of a list of texts, with a line below it.</summary>
public class UITextTipItem : Component
{
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabContent;
    [Layout] public SceneObject m_kLine;
    [Layout] public float fDefaultOffset = 75;

    private float fOffset;

    private float TextHeight => m_kLabContent.Transform.LocalScale.Y * (m_kLabContent.height - 1);

    public void SetData(string strName, string strContent, string strLevel, int nZhanli)
    {
        m_kLabName.text = strLevel.Length > 0 ? $"{strName} {strLevel}" : strName;
        m_kLabZhanli.text = nZhanli < 1 ? "" : $"[ffe07a]{ConstString.Lan("FightingCapacity")}[-]{nZhanli:N0}";
        m_kLabContent.text = strContent;
        fOffset = fDefaultOffset - TextHeight;
        m_kLine.Transform.LocalPosition = new Vector3(0, fOffset, 0);
    }

    /// <summary>How far below this entry the next one begins.</summary>
    public Vector3 GetOffset() => new(0, fDefaultOffset + TextHeight + 25, 0);
}
