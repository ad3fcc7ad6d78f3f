namespace Client;

/// <summary>The graphics quality level and what follows from it.</summary>
public class QualityManager : Singleton<QualityManager>
{
    public int MaxActivePlayer { get; set; } = 15;

    public QualityLevel GetQualityLevel() => QualityLevel.High;
    public void SetQualityLevel(QualityLevel level) => Unfinished.Request();
}
