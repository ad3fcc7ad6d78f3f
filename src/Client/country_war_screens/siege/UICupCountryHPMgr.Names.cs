using System.Numerics;
using Engine;

namespace Client;

// What the troops have to tell stands neither on each other nor on the panels of the screen.
public partial class UICupCountryHPMgr
{
    private const float NameHeight = 34;

    /// <summary>Over a name its losses rise.</summary>
    private const float NumberHeight = 44;

    private readonly List<(Vector2 Place, float Width)> _names = [];
    private readonly ScreenRoom _room = new();

    protected override void OnAfterFrame()
    {
        if (!bInitFlag || !m_kHPObj.Active || Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        _names.Clear();
        _room.Measure(m_kHPObj.Transform);
        var items = m_kRedUIItems.Concat(m_kBlueUIItems).Where(static item => item != null).ToList();
        var pointedAt = items.Select(item => (Item: item, Distance: item.DistanceUnder(Pointer.Position, camera)))
            .Where(static troop => troop.Distance is not null).OrderBy(static troop => troop.Distance).FirstOrDefault().Item;
        foreach (var item in items.OrderBy(static item => item.Transform.LocalPosition.Y))
        {
            item.IsPointedAt = item == pointedAt;
            var (place, width) = (item.Transform.LocalPosition.AsVector2(), item.NameWidth);
            if (item.IsNamed)
            {
                foreach (var (other, otherWidth) in _names)
                {
                    if (Math.Abs(other.X - place.X) < (width + otherWidth) / 2
                        && Math.Abs(other.Y - place.Y) < NameHeight + NumberHeight)
                    {
                        place.Y = other.Y + NameHeight + NumberHeight;
                    }
                }
            }

            var hasRoom = _room.IsFree(
                ScreenRoom.Around(place + new Vector2(0, NumberHeight / 2), new(width, NameHeight + NumberHeight)));
            if (item.IsNamed && hasRoom)
            {
                _names.Add((place, width));
                _names.Sort(static (one, other) => one.Place.Y.CompareTo(other.Place.Y));
                item.LiftName(place.Y - item.Transform.LocalPosition.Y);
            }

            item.Show(hasRoom);
        }
    }
}
