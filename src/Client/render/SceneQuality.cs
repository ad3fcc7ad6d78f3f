using Engine;

namespace Client;

/// <summary>Parts of a scene that are shown from a quality level up.</summary>
public class SceneQuality : Component
{
    [Layout(Optional = true)] public SceneObject? _lowQualityRoot;
    [Layout(Optional = true)] public SceneObject? _midQualityRoot;
    [Layout(Optional = true)] public SceneObject? _highQualityRoot;

    protected override void OnSwitchedOn()
    {
        QualityManager.Changed += Show;
        Show(QualityManager.CurrentQualityLevel);
    }

    protected override void OnSwitchedOff() => QualityManager.Changed -= Show;

    private void Show(QualityLevel level)
    {
        _lowQualityRoot.OrNull()?.SetActive(true);
        _midQualityRoot.OrNull()?.SetActive(level >= QualityLevel.Medium);
        _highQualityRoot.OrNull()?.SetActive(level >= QualityLevel.High);
    }
}
