using Engine;

namespace Client;

/// <summary>The panel of the stone draw.</summary>
public class UILotteryStone : Component
{
    public void SetParent(SceneObject kCardShop) => Unfinished.Request();
}
