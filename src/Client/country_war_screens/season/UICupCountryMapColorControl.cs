using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>A small map of the country war, on which each city's land has the colour of its owner.</summary>
public class UICupCountryMapColorControl : Component
{
    /// <summary>Letters before the city's id in the name of its land.</summary>
    [Layout(Optional = true)] public int m_kNameSubLength = 8;

    private readonly Dictionary<int, UIPicture> m_kCityDic = [];
    private Dictionary<int, Color> m_kCityColor = [];

    public void SetData(Dictionary<int, Color> cityColorDic)
    {
        m_kCityColor = cityColorDic;
        Paint();
    }

    public UIPicture? GetArea(int id) => m_kCityDic.GetValueOrDefault(id);

    protected override void OnCreated()
    {
        foreach (var child in Transform)
        {
            if (child.ChildCount > 0 && child.Child(0).Owner.Get<UIPicture>() is { } area
                && child.Owner.Name.Length > m_kNameSubLength
                && int.TryParse(child.Owner.Name.AsSpan(m_kNameSubLength), CultureInfo.InvariantCulture, out var id))
            {
                m_kCityDic.Add(id, area);
            }
        }
    }

    protected override void OnFirstFrame() => Paint();

    private void Paint()
    {
        foreach (var (id, area) in m_kCityDic)
        {
            area.color = m_kCityColor.GetValueOrDefault(id, area.color);
        }
    }
}
