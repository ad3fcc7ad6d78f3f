using Engine;
using Widgets;
using static Client.UIBroadcastBackstage;

namespace Client;

/// <summary>The marquee on a screen.</summary>
public class UIBroadcast : Component
{
    [Layout] public UILabel m_kText;

    private int m_nTextDirtyflag;
    private int m_nPosDirtyflag;

    /// <summary>The text that brought it up, or that ran on behind another screen.</summary>
    protected override void OnSwitchedOn() => m_kText.text = BroadcastDataSingleton.GetText();

    protected override void OnSwitchedOff() => m_kText.text = "";

    protected override void OnEveryFrame()
    {
        var broadcasts = SYSBroadcastSystem.Instance();
        if (m_nTextDirtyflag != BroadcastDataSingleton.GetTextDirtyflag() && broadcasts.GetBroadcastListCount() > 0)
        {
            m_kText.text = BroadcastDataSingleton.GetText();

            // Behind another screen a newer one may have come, which nobody has seen yet.
            if (broadcasts.kInfoList[^1] == BroadcastDataSingleton.GetText())
            {
                broadcasts.FinishOneText(SYSBroadcastSystem.EBroadcastSceneType.Common);
            }

            m_nTextDirtyflag = BroadcastDataSingleton.GetTextDirtyflag();
        }

        if (m_nPosDirtyflag != BroadcastDataSingleton.GetPosDirtyflag())
        {
            m_kText.Transform.LocalPosition = BroadcastDataSingleton.GetTextPos();
            m_nPosDirtyflag = BroadcastDataSingleton.GetPosDirtyflag();
        }
    }
}
