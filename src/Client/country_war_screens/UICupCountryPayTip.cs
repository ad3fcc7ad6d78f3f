using Engine;

namespace Client;

/// <summary>Tells of three gained resources.</summary>
public class UICupCountryPayTip : Component
{
    public void SetData(int resource1, int resource2, int resource3) => Unfinished.Request();
}
