using Engine;

namespace Client;

/// <summary>Shows a card that was drawn.</summary>
public class UILotteryShow : Component
{
    public UIShareHide? GetShareHide() => null;
    public void Init(bool flag) => Unfinished.Request();
}
