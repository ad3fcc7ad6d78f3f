using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Stands on the holder of a list's items and, after each touch, springs the item nearest the middle of the view into the middle.
/// </summary>
public sealed class CentreOnChild : Component
{
    [Layout] public float Pull = 8;

    /// <summary>Another item has come to the middle.</summary>
    public Action<SceneObject>? CentredChanged;

    /// <summary>The spring has arrived.</summary>
    public Action? finished;

    private UIScrollArea? _area;

    // Asked for before there was an area.
    private Transform? _first;

    public SceneObject? Centred { get; private set; }

    protected override void OnFirstFrame()
    {
        _area = Owner.GetAbove<UIScrollArea>();
        if (_area is null)
        {
            EngineLog.Warning($"{Owner.Name} has no scroll area above it to centre its children in.");
            return;
        }

        // The first and the last item reach the middle only with a gap beside them.
        _area.restrictWithinPanel = false;
        _area.Released += Recentre;
        if (_first.OrNull() is { } first)
        {
            CentreOn(first);
        }
        else
        {
            Recentre();
        }
    }

    protected override void OnDestroyed()
    {
        if (_area.OrNull() is { } area)
        {
            area.Released -= Recentre;
        }
    }

    /// <summary>Centres the nearest active child, taking into account how far the momentum would still carry.</summary>
    public void Recentre()
    {
        if (_area.OrNull() is not { } area)
        {
            return;
        }

        var corners = area.panel.CornersInWorld;
        var momentum = area.Speed;
        var middle = (corners[0] + corners[2]) / 2 - Springs.Dampen(ref momentum, 9, 1);
        area.Speed = default;
        var nearest = default(Transform);
        foreach (var child in Transform)
        {
            if (child.Owner.Active && (nearest is null
                || Vector3.DistanceSquared(child.Position, middle) < Vector3.DistanceSquared(nearest.Position, middle)))
            {
                nearest = child;
            }
        }

        CentreOn(nearest);
    }

    public void CentreOn(Transform? target)
    {
        if (target == null || _area.OrNull() is not { } area)
        {
            _first = target;
            return;
        }

        var corners = area.panel.CornersInWorld;
        var space = area.panel.Transform;
        var step = space.PointToLocal((corners[0] + corners[2]) / 2) - space.PointToLocal(target.Position);
        step = new Vector3(area.CanMove(0) ? step.X : 0, area.CanMove(1) ? step.Y : 0, 0);
        SpringPanel.Start(area.Owner, space.LocalPosition + step, Pull).finished = finished;
        if (!ReferenceEquals(Centred, target.Owner))
        {
            Centred = target.Owner;
            CentredChanged?.Invoke(Centred);
        }
    }
}
