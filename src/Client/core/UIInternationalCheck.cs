using Engine;
using Widgets;

namespace Client;

/// <summary>Marks every label below, so that a tester sees which texts come from the layout.</summary>
public class UIInternationalCheck : Component
{
    protected override void OnFirstFrame()
    {
        foreach (UILabel label in Owner.GetAllBelow<UILabel>(true))
        {
            label.text += "(Load)";
        }
    }
}
