using Engine;

namespace Client;

/// <summary>The red dot on a button.</summary>
public class UIPrompt : Component
{
    public void SetData(int num) => Unfinished.Request();
}
