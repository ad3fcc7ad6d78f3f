using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Lines in the corner of the screen that show values as they are now, each under its key.</summary>
public sealed class RealTimeWhiteboard : Component
{
    private const string LineName = "DisplayContent_";

    private static RealTimeWhiteboard? s_instance;

    /// <summary>The first line, from which the others are copied.</summary>
    [Layout] public UILabel m_kLine;

    /// <summary>A share of the screen's height.</summary>
    [Layout] public float lineSpacing = 0.02f;

    private readonly OrderedDictionary<string, DisplayContent> displayContentDict = [];
    private readonly List<UILabel> labels = [];
    private int maxLabelCount = 30;

    public static RealTimeWhiteboard Instance => s_instance = s_instance.OrNull()
        ?? TVG.ResourceMgr.SyncLoadResource("Devtools/Whiteboard", true, false)!.Get<RealTimeWhiteboard>()!;

    /// <summary>The lines are made when the whiteboard is.</summary>
    public int MaxLabelCount
    {
        get => maxLabelCount;
        set => maxLabelCount = Math.Max(1, value);
    }

    public static void Set(string key, string value) => Set(key, value, DisplayContent.defaultColor);

    public static void Set(string key, string value, Color color) =>
        Instance.displayContentDict[key] = new DisplayContent(value, color, null);

    public static void SetByFunction(string key, Func<string> func) =>
        Instance.displayContentDict[key] = new DisplayContent("", DisplayContent.defaultColor, func);

    protected override void OnFirstFrame()
    {
        Owner.Name = nameof(RealTimeWhiteboard);
        labels.Add(m_kLine);
        for (int i = 1; i < maxLabelCount; i++)
        {
            SceneObject line = Scenes.Copy(m_kLine.Owner, Transform);
            line.Transform.LocalPosition = m_kLine.Transform.LocalPosition
                - new Vector3(0, lineSpacing * UIScreenRoot.ScreenHeight * i, 0);
            labels.Add(line.Get<UILabel>()!);
        }

        foreach (var (place, label) in labels.Index())
        {
            label.Owner.Name = $"{LineName}{place + 1}";
            label.Transform.SetParent(place == 0 ? Transform : m_kLine.Transform);
        }
    }

    protected override void OnEveryFrame()
    {
        foreach (var ((key, content), label) in displayContentDict.Zip(labels))
        {
            label.text = $"[00ff00]{key}: [-]{content.value}";
            label.color = content.color;
        }
    }

    /// <summary>What a key shows: a text, or a function that gives a new one in every frame.</summary>
    public sealed class DisplayContent(string value, Color color, Func<string>? valueFunc)
    {
        public static readonly Color defaultColor = new(1, 0.9215686f, 0.01568628f);

        public Color color { get; } = color;

        public string value => valueFunc is null ? _value : _value = valueFunc();

        private string _value = value;
    }
}
