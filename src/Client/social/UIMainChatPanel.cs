using Engine;

namespace Client;

/// <summary>The small chat on the main screen.</summary>
public class UIMainChatPanel : Component
{
    public void SetFilterList(List<int> kList) => Unfinished.Request();
    public void SetDefaultChannel(int nChannel) => Unfinished.Request();
}
