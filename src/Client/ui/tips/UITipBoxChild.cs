using System.Numerics;
using Engine;

namespace Client;

/// <summary>A reward in a treasure box.</summary>
public class UITipBoxChild : UIDragBaseItem
{
    private UIResIcon? resIcon;

    public override void RefreshData()
    {
        if (Data is ResData reward && UIIcons.Show(ref resIcon, Owner, reward) is { } icon)
        {
            icon.Transform.LocalScale = new Vector3(0.8f, 0.8f, 1);
            icon.SetTip(1, ETipPosititon.ETC_Nomarl);
        }
    }
}
