using System.Numerics;

namespace Client;

// In the melee many troops stand close together. Names that would cover each other are stacked, the nearest lowest.
public partial class UICupCountryHPMgr
{
    private const float NameHeight = 34;

    private readonly List<(Vector2 Place, float Width)> _names = [];

    private void StackNames()
    {
        _names.Clear();
        foreach (var item in m_kRedUIItems.Concat(m_kBlueUIItems).Where(static item => item != null && item.m_kName.ActiveInScene)
            .OrderBy(static item => item.Transform.LocalPosition.Y))
        {
            var (place, width) = (new Vector2(item.Transform.LocalPosition.X, item.Transform.LocalPosition.Y), item.NameWidth);
            foreach (var (other, otherWidth) in _names)
            {
                if (Math.Abs(other.X - place.X) < (width + otherWidth) / 2 && Math.Abs(other.Y - place.Y) < NameHeight)
                {
                    place.Y = other.Y + NameHeight;
                }
            }

            _names.Add((place, width));
            _names.Sort(static (one, other) => one.Place.Y.CompareTo(other.Place.Y));
            item.LiftName(place.Y - item.Transform.LocalPosition.Y);
        }
    }
}
