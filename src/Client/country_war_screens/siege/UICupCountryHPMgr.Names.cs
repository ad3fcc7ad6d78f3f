using System.Numerics;
using Engine;

namespace Client;

// In the melee many troops stand close together. None of their names covers another, nor a panel of the screen.
public partial class UICupCountryHPMgr
{
    private const float NameHeight = 34;

    private readonly List<Rect> _names = [];

    /// <summary>Where these names are shown while they move there.</summary>
    private readonly List<Rect> _shown = [];
    private readonly ScreenRoom _room = new();

    protected override void OnAfterFrame()
    {
        if (!bInitFlag || !m_kHPObj.Active)
        {
            return;
        }

        _names.Clear();
        _shown.Clear();
        _room.Measure(m_kHPObj.Transform);
        foreach (var item in m_kRedUIItems.Concat(m_kBlueUIItems).Where(static item => item != null && item.m_kName.ActiveInScene)
            .OrderBy(static item => item.Transform.LocalPosition.Y))
        {
            var (anchor, size) = (item.Transform.LocalPosition.AsVector2(), new Vector2(item.NameWidth, NameHeight));
            var place = anchor;
            foreach (var other in _names)
            {
                if (ScreenRoom.Around(place, size).Intersect(other) is { Width: > 0, Height: > 0 })
                {
                    place.Y = other.Centre.Y + NameHeight;
                }
            }

            place = _room.Settle(place, size, _names);
            _names.Add(ScreenRoom.Around(place, size));
            _names.Sort(static (one, other) => one.Y.CompareTo(other.Y));
            var shown = ScreenRoom.Around(anchor + item.MoveName(place - anchor), size);
            if (_shown.Exists(other => other.Intersect(shown) is { Width: > 0, Height: > 0 }))
            {
                // One would otherwise pass over the other.
                shown = ScreenRoom.Around(anchor + item.MoveName(place - anchor, true), size);
            }

            _shown.Add(shown);
        }
    }
}
