using Engine;
using Widgets;

namespace Client;

/// <summary>Shares a card with friends of the platform.</summary>
public class UIKakaoFlaunt : Component
{
    public void Fill(string key, string message, string tempid, byte[] pic) => Unfinished.Request();
}
