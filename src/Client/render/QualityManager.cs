using Engine;

namespace Client;

/// <summary>The graphics quality level and what follows from it.</summary>
public class QualityManager : Singleton<QualityManager>
{
    private readonly record struct Rules(int DrawLevel, int ShaderDetail, int People, string Keyword);

    private static readonly Dictionary<QualityLevel, Rules> _rules = new()
    {
        [QualityLevel.Low] = new(0, 200, 15, "QUALITY_LOW"),
        [QualityLevel.Medium] = new(1, 300, 15, "QUALITY_MEDIUM"),
        [QualityLevel.High] = new(2, 600, 30, "QUALITY_HIGH"),
        [QualityLevel.Max] = new(3, int.MaxValue, 30, "QUALITY_MAX"),
    };

    private QualityLevel _level;

    public QualityManager() =>
        Apply((QualityLevel)ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Effect_Quality, (int)QualityLevel.High));

    /// <summary>Tells the parts of scenes that come and go with the level.</summary>
    public static event Action<QualityLevel>? Changed;

    public static QualityLevel CurrentQualityLevel => Instance()._level;

    /// <summary>How many people walk in the city.</summary>
    public int MaxActivePlayer { get; set; } = 15;

    public QualityLevel GetQualityLevel() => _level;

    public void SetQualityLevel(QualityLevel level)
    {
        if (level != _level && _rules.ContainsKey(level))
        {
            Apply(level);
            ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.Effect_Quality, (int)level);
        }
    }

    private void Apply(QualityLevel level)
    {
        _level = _rules.ContainsKey(level) ? level : QualityLevel.High;
        foreach (var (other, rules) in _rules)
        {
            Quality.SetKeyword(rules.Keyword, other == _level);
        }

        // The level itself also sets how large the armies are.
        // Without a graphics card, the processor can draw whole armies, but only in the plainest light.
        var chosen = _rules[Quality.InSoftware && _level != QualityLevel.Max ? QualityLevel.Low : _level];
        Quality.Level = chosen.DrawLevel;
        Shader.MaxDetail = chosen.ShaderDetail;
        MaxActivePlayer = chosen.People;
        Changed?.Invoke(_level);
    }
}
