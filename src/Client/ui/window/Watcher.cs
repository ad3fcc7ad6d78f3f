using Engine;

namespace Client;

/// <summary>Looks in every frame at what the components of its object watch; see <see cref="Watching.Watch"/>.</summary>
public sealed class Watcher : Component
{
    private readonly List<Action> _looks = [];

    internal void Add(Action look) => _looks.Add(look);

    protected override void OnEveryFrame()
    {
        // By index, because a redraw may begin another watch.
        for (var i = 0; i < _looks.Count; i++)
        {
            _looks[i]();
        }
    }
}

public static class Watching
{
    /// <summary>
    /// Draws now, and again in each frame in which the value has changed: a system's counter, or a tuple of several.
    /// What changes while the owner is hidden or switched off is drawn once, when it is back.
    /// </summary>
    public static void Watch<T>(this Component owner, Func<T> read, Action draw)
    {
        owner.WhenChanged(read, draw);
        draw();
    }

    /// <summary>As <see cref="Watch"/>, for what is drawn already, or by whoever opens it.</summary>
    public static void WhenChanged<T>(this Component owner, Func<T> read, Action draw)
    {
        var drawn = read();
        (owner.Owner.Get<Watcher>() ?? owner.Owner.Add<Watcher>()).Add(() =>
        {
            if (owner != null && owner.Enabled && read() is var now && !EqualityComparer<T>.Default.Equals(now, drawn))
            {
                drawn = now;
                draw();
            }
        });
    }
}
