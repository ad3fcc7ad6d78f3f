using Engine;

namespace Client;

/// <summary>Shows lines one after another.</summary>
public class RollText : Component
{
    public float m_kTime;

    public void SetData(List<string> data, Color color) => Unfinished.Request();

    public bool Showing()
    {
        Unfinished.Request();
        return false;
    }
}
