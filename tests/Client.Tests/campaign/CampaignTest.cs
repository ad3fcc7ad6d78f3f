using Client.Tests.city;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.campaign;

/// <summary>What the map and the challenges share: the level window and the results of a sweep.</summary>
public abstract class CampaignTest : MainScreenTest
{
    protected static UILevelInfo Info => Scenes.All<UILevelInfo>().Single();

    protected static List<UIRepeatResultInfo> Runs =>
        [.. Scenes.All<UIRepeatResultInfo>().Where(static row => row.Owner.ActiveInScene).OrderBy(static row => row.RealIndex)];

    protected static IEnumerable<UIResIcon> Icons(SceneObject parent) =>
        parent.GetAllBelow<UIResIcon>().Where(static icon => icon.Owner.Active);

    protected static IEnumerable<string> Counts(SceneObject parent) =>
        Icons(parent).Select(static icon => icon.m_kLabResCount!.text);

    protected static void Press(SceneObject button)
    {
        Assert.Null(UIFinger.Tap(button));
        Settle();
    }
}
