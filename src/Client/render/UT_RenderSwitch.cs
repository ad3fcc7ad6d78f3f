using Engine;

namespace Client;

/// <summary>Switches the picture of the model beside it.</summary>
public class UT_RenderSwitch : Component
{
    public List<string> m_kTexPaths = [];

    public void Switch(int index) => Unfinished.Request();
}
