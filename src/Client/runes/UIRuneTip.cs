using Engine;

namespace Client;

/// <summary>The tip that shows a rune.</summary>
public class UIRuneTip : Component
{
    public void SetData(RuneInfo? rune, bool tip, bool root, int nShowType, bool bShowConsume) => Unfinished.Request();
}
