using Engine;

namespace Client;

/// <summary>Says what a rise in stars still needs, with a way to get it.</summary>
public class UIAdvStarNotice : Component
{
    public void SetNotic(string strNotice) => Unfinished.Request();
}
