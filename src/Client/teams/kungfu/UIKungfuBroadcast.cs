using Engine;
using Widgets;
using static Client.SYSBroadcastSystem;
using static Client.UIBroadcastBackstage;

namespace Client;

/// <summary>The marquee of the kungfu lobby, which takes its texts from the mode's own queue.</summary>
public class UIKungfuBroadcast : Component
{
    [Layout] public UILabel m_kText;

    public int m_nTextDirtyflag = BroadcastDataSingleton.GetTextDirtyflag();
    public int m_nPosDirtyflag = BroadcastDataSingleton.GetPosDirtyflag();

    protected override void OnEveryFrame()
    {
        var broadcasts = SYSBroadcastSystem.Instance();
        if (m_nTextDirtyflag != BroadcastDataSingleton.GetTextDirtyflag() && broadcasts.kKungfuInfoList.Count > 0)
        {
            m_kText.text = BroadcastDataSingleton.GetText();
            broadcasts.FinishOneText(EBroadcastSceneType.Kungfu);
            m_nTextDirtyflag = BroadcastDataSingleton.GetTextDirtyflag();
        }

        if (m_nPosDirtyflag != BroadcastDataSingleton.GetPosDirtyflag())
        {
            m_kText.Transform.LocalPosition = BroadcastDataSingleton.GetTextPos();
            m_nPosDirtyflag = BroadcastDataSingleton.GetPosDirtyflag();
        }
    }
}
