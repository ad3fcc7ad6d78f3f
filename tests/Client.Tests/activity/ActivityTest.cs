using Client.Tests.city;
using Engine;
using Shared;

namespace Client.Tests.activity;

public abstract class ActivityTest : MainScreenTest
{
    protected static int Held(ERewardType kind) => SYSInfoSystem.Instance().GetResourceNum(kind, 0);

    /// <summary>Taps, and closes the boxes in which the game shows what came. It gathers for a moment before it does.</summary>
    protected static void TapAndTake(string button)
    {
        Tap(button);
        CloseBoxes();
    }

    protected static void CloseBoxes()
    {
        for (Settle(); Scenes.All<UIRewardBox>().Length > 0; Settle())
        {
            Tap("UIRewardBox.m_kBtnClose");
        }
    }
}
