using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// In a melee the numbers of several warriors rise at one spot;
/// each new one takes the nearest place without a number or a bar.
/// </summary>
/// <param name="bars">All that are shown, with their middles.</param>
public sealed class NumberRoom(IReadOnlyList<(UIHPBarItem Bar, Vector2 Place)> bars)
{
    /// <summary>A step up or down in the units of a bar, and how many of them a number may stand aside.</summary>
    private const float Row = 19;
    private const int MostRows = 5;

    /// <summary>Digits don't fill the height of their sprites.</summary>
    private const float Touching = .8f;

    /// <summary>Numbers hold their place for a part of their way; then they fade, and the next may lie on them.</summary>
    private const float Held = .6f;

    private readonly List<(Vector2 Place, Vector2 Reach, float Until)> _taken = [];

    /// <param name="reach">Half its width and height.</param>
    /// <returns>How much higher it should stand; nothing where all is full.</returns>
    public float Take(Vector2 place, Vector2 reach, float seconds)
    {
        _taken.RemoveAll(static other => other.Until < FrameTime.Now);
        for (var step = 0; step <= MostRows * 2; step++)
        {
            var lift = (step % 2 == 0 ? step : -step - 1) / 2 * Row;
            var there = place with { Y = place.Y + lift };
            if (IsFree(there, reach))
            {
                _taken.Add((there, reach, FrameTime.Now + (seconds * Held)));
                return lift;
            }
        }

        return 0;
    }

    private bool IsFree(Vector2 place, Vector2 reach) =>
        !_taken.Exists(other => MathF.Abs(other.Place.X - place.X) < other.Reach.X + reach.X
            && MathF.Abs(other.Place.Y - place.Y) < (other.Reach.Y + reach.Y) * Touching)
        && !bars.Any(bar => MathF.Abs(bar.Place.X - place.X) < (UIHPBarItem.Wide / 2) + reach.X
            && place.Y - bar.Place.Y < bar.Bar.ReachUp + reach.Y && bar.Place.Y - place.Y < bar.Bar.ReachDown + reach.Y);
}
