using Engine;

namespace Client;

/// <summary>A number drawn with pictures.</summary>
public class UITextureNumber : Component
{
    public void SetNumber(int nNumber, float fItemGapPercent) => Unfinished.Request();

    public void SetColor(Color color) => Unfinished.Request();
}
