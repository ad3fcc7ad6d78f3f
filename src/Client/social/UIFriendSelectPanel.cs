using Engine;

namespace Client;

/// <summary>The panel that picks several friends.</summary>
public class UIFriendSelectPanel : Component
{
    public void SetSelectFriendFunc(Action<int> kFunc) => Unfinished.Request();
    public void SetSelectFriendBaseFunc(Action kFunc, float x, float y, float z) => Unfinished.Request();
    public void SetSelectFriendAutoFunc(Action kFunc) => Unfinished.Request();
    public void SetChangedAutoFunc(Action<bool> kFunc) => Unfinished.Request();
}
