using Engine;
using Widgets;

namespace Client;

/// <summary>Rows made from a template as they are needed. Surplus ones are hidden and used again.</summary>
public static class UIRows
{
    public static void Fill<T>(List<T> rows, T template, SceneObject parent, int count, Action<T, int> show) where T : Component
    {
        // Also when there is nothing to show yet: the template isn't one of the rows.
        if (rows.Count == 0 || rows.Count < count)
        {
            template.Owner.SetActive(false);
            while (rows.Count < count)
            {
                rows.Add(UITree.Copy(parent, template.Owner).Get<T>()!);
            }
        }

        Show(rows, count, show);
    }

    /// <summary>The same with rows that are made by the caller.</summary>
    public static void Fill<T>(List<T> rows, Func<T?> make, int count, Action<T, int> show) where T : Component
    {
        while (rows.Count < count && make() is { } row)
        {
            rows.Add(row);
        }

        Show(rows, Math.Min(count, rows.Count), show);
    }

    private static void Show<T>(List<T> rows, int count, Action<T, int> show) where T : Component
    {
        for (var i = 0; i < rows.Count; i++)
        {
            rows[i].Owner.SetActive(i < count);
            if (i < count)
            {
                show(rows[i], i);
            }
        }
    }
}
