using Engine;
using Widgets;

namespace Client;

/// <summary>A row with a title and its rewards.</summary>
public class UIMultiRewardMainItem : UIDragBaseItem
{
    [Layout] public UILabel labTitle;
    [Layout] public UIGridBox grid;

    private readonly List<UIResIcon> resList = [];

    public override void RefreshData()
    {
        base.RefreshData();
        if (Data is not MultiRewardModel model)
        {
            return;
        }

        labTitle.text = model.title;
        UIRows.Fill(resList, () => UIIcons.Make(grid.Owner), model.strRewardList.Count, (icon, i) =>
        {
            var reward = model.strRewardList[i];
            icon.SetResData(SYSInfoSystem.Instance().FillResData(reward));
            if (reward.Split('|') is [_, _, _, var special, ..])
            {
                icon.SetSpecialString(special);
            }

            icon.SetTip(1, ETipPosititon.ETC_Nomarl);
        });
        grid.Reposition();
    }
}
