using Engine;
using Widgets;

namespace Client;

/// <summary>Fills a row of labels with a list of texts.</summary>
public class CP_LabelFiller : Component
{
    /// <summary>All active labels of the branch when the layout gives none.</summary>
    [Layout(Optional = true)] public UILabel[] m_kLabels = [];

    public void Fill(List<string>? texts)
    {
        for (var i = 0; i < Math.Min(texts?.Count ?? 0, m_kLabels.Length); i++)
        {
            m_kLabels[i].text = texts![i];
        }
    }

    public void SetColor(Color color)
    {
        foreach (var label in m_kLabels)
        {
            label.color = color;
        }
    }

    public void Clear()
    {
        foreach (var label in m_kLabels)
        {
            label.text = "";
        }
    }

    protected override void OnCreated()
    {
        if (m_kLabels is not { Length: > 0 })
        {
            m_kLabels = Owner.GetAllBelow<UILabel>();
        }
    }
}
