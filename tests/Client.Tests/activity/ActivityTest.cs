using Client.Tests.city;
using Engine;
using Shared;

namespace Client.Tests.activity;

public abstract class ActivityTest : MainScreenTest
{
    /// <summary>Those parts that are on the screen.</summary>
    protected static IEnumerable<T> Shown<T>()
        where T : Component => Scenes.All<T>().Where(static part => part.Owner.ActiveInScene);

    /// <summary>Taps, and closes the boxes in which the game shows what came, which it gathers for a moment first.</summary>
    protected static void TapAndTake(params string[] buttons)
    {
        foreach (var button in buttons)
        {
            Tap(button);
            Settle();
        }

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
