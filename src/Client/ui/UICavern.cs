using Engine;

namespace Client;

/// <summary>Lets the guide's target show through the dark cover.</summary>
public class UICavern : Component
{
    public void DoCavern() => Unfinished.Request();
}
