using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The names over the people who stand in a city, and over its ways out.</summary>
public class UIPlaceNames : Component
{
    [Layout] public UILabel m_kPerson;
    [Layout] public UILabel m_kWay;

    private const float OverPerson = 1.95f;
    private const float OverWay = 1.5f;
    private const float Sight = 24.5f;

    private readonly List<(UILabel Label, FloatingName Name, Vector3 Place, SceneObject? Person)> _names = [];

    protected override void OnFirstFrame()
    {
        int map = CityHelper.CurrentMap();
        foreach (CSVNPC.Item row in CSVNPC.Instance().m_kItems.Values.Where(row =>
            row.iMapID == map && row.iType != (int)ENPCTYPE.EGiftBox))
        {
            if (CityHelper.GetNpcGo(row.id) is { } person)
            {
                Add(m_kPerson, row.strName, person.Transform.Position + new Vector3(0, OverPerson, 0), person);
                Mark(_names[^1].Label, row);
            }
        }

        foreach (CSVAreaPath.Item row in CSVAreaPath.Instance().m_kItems.Values.Where(row => row.nCurMapID == map))
        {
            Add(m_kWay, row.strName, new Vector3(row.fX, OverWay, row.fZ), null);
        }

        if (CityPlayer.CampaignSpots.TryGetValue((ELevel)map, out Vector3 spot))
        {
            Add(m_kWay, ConstString.Lan("UI_Guanka01"), spot with { Y = OverWay }, null);
        }
    }

    protected override void OnAfterFrame()
    {
        Camera? camera = UIPlayerNameBarMgr.IsCovered() ? null : Camera.Main.OrNull();
        foreach ((UILabel label, FloatingName name, Vector3 place, SceneObject? person) in _names)
        {
            Vector3 seen = camera?.WorldToScreen(place) ?? default;
            label.Owner.SetActive(seen.Z is > 0 and < Sight && (person is null || person.OrNull() is { Active: true }));
            if (label.Owner.Active)
            {
                name.Follow(seen, UIPlayerNameBarItem.ScreenScale(), label.TextSize, FloatingName.Rank.Place);
            }
        }
    }

    private void Add(UILabel pattern, string name, Vector3 place, SceneObject? person)
    {
        UILabel label = UITree.Copy(Owner, pattern.Owner).Get<UILabel>()!;
        label.text = name;
        _names.Add((label, new FloatingName(label.Transform), place, person));
    }

    /// <summary>People who have something to offer carry a sign.</summary>
    private static void Mark(UILabel name, CSVNPC.Item row)
    {
        NPCIcon sign = name.Owner.GetBelow<NPCIcon>(true)!;
        sign.m_strNPCIndex = $"{row.id}";
        sign.Owner.SetActive(row.nFunction > 0);
    }
}
