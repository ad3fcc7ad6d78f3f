using System.Numerics;
using Engine;

namespace Client;

// In the melee many troops stand close together. None of their names covers another, nor a panel of the screen.
public partial class UICupCountryHPMgr
{
    private const float NameHeight = 34;

    /// <summary>
    /// The camera sways: troops whose heights on the screen differ by less keep their order. Else their names would change places
    /// again and again.
    /// </summary>
    private const float Sway = 10;

    private readonly List<UICupCountryHPItem> _order = [];

    private readonly List<Rect> _names = [];

    /// <summary>Their troops, and where they are shown while they move to their places.</summary>
    private readonly List<(UICupCountryHPItem Item, Rect Place, Rect Shown)> _shown = [];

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
        Order();
        foreach (var item in _order)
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
            _shown.Add((item, _names[^1], default));
            _names.Sort(static (one, other) => one.Y.CompareTo(other.Y));
            Show(_shown.Count - 1, false);
        }
    }

    // From the lowest to the highest.
    private void Order()
    {
        var all = m_kRedUIItems.Concat(m_kBlueUIItems).Where(static item => item != null && item.m_kName.ActiveInScene).ToList();
        _order.RemoveAll(item => !all.Contains(item));
        _order.AddRange(all.Except(_order));
        for (var next = 1; next < _order.Count; next++)
        {
            var (item, at) = (_order[next], next);
            while (at > 0 && _order[at - 1].Transform.LocalPosition.Y > item.Transform.LocalPosition.Y + Sway)
            {
                _order[at] = _order[--at];
            }

            _order[at] = item;
        }
    }

    // Where a name would pass over another, both stand at their places at once.
    private void Show(int name, bool atOnce)
    {
        var (item, place, _) = _shown[name];
        var anchor = item.Transform.LocalPosition.AsVector2();
        var way = anchor + item.MoveName(place.Centre - anchor, atOnce);
        var shown = atOnce ? place : ScreenRoom.Around(way, new Vector2(place.Width, place.Height));
        _shown[name] = (item, place, shown);
        for (var other = 0; other < _shown.Count; other++)
        {
            if (other == name || !ScreenRoom.Touch(_shown[other].Shown, shown))
            {
                continue;
            }

            if (!atOnce)
            {
                Show(name, true);
                return;
            }

            if (_shown[other].Shown != _shown[other].Place)
            {
                Show(other, true);
            }
        }
    }
}
