using Client.Tests.city;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.activity;

public sealed class JigsawPanelTests : MainScreenTest
{
    private const int Jigsaw = 301;

    private static UIJigsawPanel Panel => Scenes.All<UIJigsawPanel>().Single();

    [Fact]
    public void ATileIsTurnedForItsPrice()
    {
        OpenPicture();
        Assert.Equal("[FF0000]0/35", Panel.m_kLabProgress.text);
        Assert.Equal("Picture Tile: [00FF00]500/1[-]", Panel.m_kLabCost[0].text);
        Assert.False(Panel.m_kLabCost[1].Owner.Active);
        Tap("JigsawCell2");
        Assert.Equal("[FF0000]0/35", Panel.m_kLabProgress.text);
        Tap("JigsawCell1");
        Tick(20, 0.05f);
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal(("[FF0000]1/35", "Picture Tile: [00FF00]499/1[-]"), (Panel.m_kLabProgress.text, Panel.m_kLabCost[0].text));
    }

    [Fact]
    public void TheLastTileShowsTheWholePicture()
    {
        Play("demo");
        for (var tile = 1; tile < JigsawCells.Count; tile++)
        {
            SYSJigsawSystem.Instance().SendActiveCell(Jigsaw);
            Tick(2, 0.02f);
        }

        Show();
        Assert.Equal("[FF0000]34/35", Panel.m_kLabProgress.text);
        Assert.True(Panel.m_kLabCost[1].Owner.Active);
        Tap("JigsawCell35");
        Tick(20, 0.05f);
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal(("[00FF00]35/35", true, false),
            (Panel.m_kLabProgress.text, Panel.m_kTexWhole.Owner.Active, Panel.m_kGridCell.Owner.Active));
        Assert.True(Panel.m_kObjCostFinish.Active);
    }

    private void OpenPicture()
    {
        Play("demo");
        Show();
    }

    private static void Show()
    {
        Manager.ShowUI(FULLSCREENUI.UI_ACTIVITY_BASE, Jigsaw, 0);
        Settle();
    }
}
