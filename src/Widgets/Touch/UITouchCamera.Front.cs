using System.Numerics;
using Engine;

namespace Widgets;

public sealed partial class UITouchCamera
{
    private static readonly List<Hit> _hits = [];

    /// <summary>The object that a touch at this place of the screen would reach.</summary>
    public SceneObject? Front(Vector2 position, out Vector3 worldHit)
    {
        Casts.All(camera.ScreenRay(new Vector3(position, 0)), _hits, float.PositiveInfinity, camera.LayerMask);
        SceneObject? front = null;
        var best = default(Rank);
        worldHit = camera.ScreenToWorld(new Vector3(position, 0));
        foreach (var hit in _hits)
        {
            if (hit.Collider is not BoxCollider)
            {
                continue;
            }

            var go = hit.Collider.Owner;
            var panel = UIDrawPanel.Find(go.Transform, false);
            if (panel is not null && !panel.IsVisible(hit.Point))
            {
                continue;
            }

            var rank = new Rank(panel, go.GetAbove<UIWidget>()?.depth ?? 0, go.Transform);
            if (front is null || rank.IsBefore(best))
            {
                (front, best, worldHit) = (go, rank, hit.Point);
            }
        }

        return front ?? Catcher.OrNull();
    }

    /// <summary>What decides between objects under one touch.</summary>
    private readonly record struct Rank(UIDrawPanel? Panel, int Depth, Transform Place)
    {
        public bool IsBefore(in Rank other)
        {
            if (!ReferenceEquals(Panel, other.Panel))
            {
                return Panel is not null && (other.Panel is null || UIDrawPanel.CompareRealDepth(Panel, other.Panel) > 0);
            }

            return Depth != other.Depth ? Depth > other.Depth : ComesLater(Place, other.Place);
        }

        /// <summary>By the hierarchy: children after their parent, later siblings after earlier ones.</summary>
        private static bool ComesLater(Transform a, Transform b)
        {
            var (up, over) = (Chain(a), Chain(b));
            var i = 0;
            while (i < up.Count && i < over.Count && ReferenceEquals(up[i], over[i]))
            {
                i++;
            }

            return i == up.Count ? false : i == over.Count || up[i].SiblingIndex > over[i].SiblingIndex;
        }

        private static List<Transform> Chain(Transform t)
        {
            var chain = new List<Transform>();
            for (Transform? step = t; step is not null; step = step.Parent)
            {
                chain.Insert(0, step);
            }

            return chain;
        }
    }
}
