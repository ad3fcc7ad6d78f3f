using Engine;

namespace Client;

/// <summary>The results of a sweep.</summary>
public class UIRepeatResult : Component
{
    public void SetData(List<RepeatResultData> data, string titleLabel, string itemLabel) => Unfinished.Request();
}
