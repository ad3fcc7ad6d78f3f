using Engine;

namespace Client;

/// <summary>The jigsaw of an event.</summary>
public class UIJigsawPanel : Component
{
    public void SetData(int nActivityID, int nParam) => Unfinished.Request();
}
