using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// In a melee the numbers of several warriors rise at one spot;
/// each new one takes the nearest place without a number or a bar, or the one where it covers least.
/// </summary>
/// <param name="bars">All that are shown, with their middles.</param>
public sealed class NumberRoom(IReadOnlyList<(UIHPBarItem Bar, Vector2 Place)> bars)
{
    /// <summary>Steps up or down and aside in the units of a bar, and how many of each a number may go.</summary>
    private const float Row = 19, Column = 28;
    private const int MostRows = 5, MostColumns = 2;

    /// <summary>Digits don't fill the height of their sprites.</summary>
    private const float Touching = .8f;

    /// <summary>Numbers hold their place for a part of their way; then they fade, and the next may lie on them.</summary>
    private const float Held = .6f;

    /// <summary>The nearest first. A number that stands aside could be taken for another troop's.</summary>
    private static readonly Vector2[] _steps =
    [
        .. from row in Enumerable.Range(-MostRows, (MostRows * 2) + 1)
        from column in Enumerable.Range(-MostColumns, (MostColumns * 2) + 1)
        let step = new Vector2(column * Column, row * Row)
        orderby (step * new Vector2(1.5f, 1)).Length(), -step.Y, step.X
        select step,
    ];

    private readonly List<(Vector2 Place, Vector2 Reach, float Until)> _taken = [];

    /// <param name="reach">Half its width and height.</param>
    /// <returns>How far from its place it should stand.</returns>
    public Vector2 Take(Vector2 place, Vector2 reach, float seconds)
    {
        _taken.RemoveAll(static other => other.Until < FrameTime.Now);
        reach.Y *= Touching;
        var (best, least) = (default(Vector2), float.PositiveInfinity);
        foreach (var step in _steps)
        {
            if (Covered(place + step, reach) is var covered && covered < least)
            {
                (best, least) = (step, covered);
                if (covered == 0)
                {
                    break;
                }
            }
        }

        _taken.Add((place + best, reach, FrameTime.Now + (seconds * Held)));
        return best;
    }

    private float Covered(Vector2 place, Vector2 reach) =>
        _taken.Sum(other => Shared(place - other.Place, reach + other.Reach)) + bars.Sum(bar => bar.Bar.Covered(place - bar.Place, reach));

    /// <summary>How deep two boxes lie in each other.</summary>
    internal static float Shared(Vector2 apart, Vector2 reach) =>
        MathF.Max(0, reach.X - MathF.Abs(apart.X)) * MathF.Max(0, reach.Y - MathF.Abs(apart.Y));
}
