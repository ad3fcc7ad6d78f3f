using System.Numerics;
using Engine;

namespace Client;

// In the melee many troops stand close together. Names that would cover each other are stacked, the nearest lowest, and none
// stands on a panel of the screen.
public partial class UICupCountryHPMgr
{
    private const float NameHeight = 34;

    private readonly List<(Vector2 Place, float Width)> _names = [];
    private readonly ScreenRoom _room = new();

    protected override void OnAfterFrame()
    {
        if (!bInitFlag || !m_kHPObj.Active)
        {
            return;
        }

        _names.Clear();
        _room.Measure(m_kHPObj.Transform);
        foreach (var item in m_kRedUIItems.Concat(m_kBlueUIItems).Where(static item => item != null && item.m_kName.ActiveInScene)
            .OrderBy(static item => item.Transform.LocalPosition.Y))
        {
            var (anchor, width) = (item.Transform.LocalPosition.AsVector2(), item.NameWidth);
            var place = anchor + _room.WayOut(ScreenRoom.Around(anchor, new(width, NameHeight)));
            foreach (var (other, otherWidth) in _names)
            {
                if (Math.Abs(other.X - place.X) < (width + otherWidth) / 2 && Math.Abs(other.Y - place.Y) < NameHeight)
                {
                    place.Y = other.Y + NameHeight;
                }
            }

            _names.Add((place, width));
            _names.Sort(static (one, other) => one.Place.Y.CompareTo(other.Place.Y));
            item.MoveName(place - anchor);
        }
    }
}
