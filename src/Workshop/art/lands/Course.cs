using System.Globalization;
using System.Numerics;

namespace Workshop;

/// <summary>The way that a road or a river takes, seen from above: a smooth line through some points.</summary>
public sealed class Course
{
    const int Steps = 4;

    public Course(float width, IReadOnlyList<Vector2> through)
    {
        Width = width;
        Vector2 At(int i) => through[Math.Clamp(i, 0, through.Count - 1)];
        Vector2 Between(int i, float t) =>
            .5f * (2 * At(i) + (At(i + 1) - At(i - 1)) * t + (2 * At(i - 1) - 5 * At(i) + 4 * At(i + 1) - At(i + 2)) * t * t
                + (3 * At(i) - At(i - 1) - 3 * At(i + 1) + At(i + 2)) * t * t * t);
        Points = [.. Enumerable.Range(0, (through.Count - 1) * Steps + 1)
            .Select(step => Between(step / Steps, step % Steps / (float)Steps))];
        (Low, High) = (Points.Aggregate(Vector2.Min), Points.Aggregate(Vector2.Max));
    }

    public float Width { get; }

    public Vector2[] Points { get; }

    Vector2 Low { get; }

    Vector2 High { get; }

    /// <summary><c>river WIDTH x,z x,z ...</c></summary>
    public static Course Of(Words words) =>
        new(words.Value(0), [.. Enumerable.Range(1, words.Count - 1).Select(i => PointOf(words[i]))]);

    public static Vector2 PointOf(string text) =>
        new([.. text.Split(',').Select(part => float.Parse(part, CultureInfo.InvariantCulture))]);

    /// <summary>How far a place is from the edge, below 0 inside; <paramref name="most"/> for all that is further.</summary>
    public float Gap(Vector2 place, float most)
    {
        if (Vector2.Distance(place, Vector2.Clamp(place, Low, High)) > most + Width / 2)
        {
            return most;
        }

        for (int i = 1; i < Points.Length; i++)
        {
            var way = Points[i] - Points[i - 1];
            var nearest = Points[i - 1] + way * Math.Clamp(Vector2.Dot(place - Points[i - 1], way) / way.LengthSquared(), 0, 1);
            most = MathF.Min(most, Vector2.Distance(place, nearest) - Width / 2);
        }

        return most;
    }

    /// <summary>Where this one crosses the middle of another, and in which direction.</summary>
    public IEnumerable<(Vector2 Place, Vector2 Way)> Crossings(Course other)
    {
        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
        for (int i = 1; i < Points.Length; i++)
        {
            for (int k = 1; k < other.Points.Length; k++)
            {
                var (way, across, apart) =
                    (Points[i] - Points[i - 1], other.Points[k] - other.Points[k - 1], other.Points[k - 1] - Points[i - 1]);
                float here = Cross(apart, across) / Cross(way, across),
                    there = Cross(apart, way) / Cross(way, across);
                if (here is >= 0 and < 1 && there is >= 0 and < 1)
                {
                    yield return (Points[i - 1] + way * here, way);
                }
            }
        }
    }
}
