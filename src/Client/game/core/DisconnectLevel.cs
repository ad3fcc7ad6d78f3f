using Engine;
using Widgets;

namespace Client;

/// <summary>The scene after a lost connection, with the way back.</summary>
public class DisconnectLevel : Component
{
    private const int ChannelThatLogsOut = 101;
    private const float LoginPatience = 5;

    [Layout] public SceneObject m_kConnectBtn;
    [Layout] public UILabel m_kLabelTimer;
    [Layout] public UIPicture m_kNpcHead;

    private bool m_bCountDown;

    public void OnReconnect(SceneObject? go)
    {
        if (m_bCountDown)
        {
            return;
        }

        var game = Game.Instance()!;
        if (game.GetSdk()?.GetChannelType() == ChannelThatLogsOut && game.GetCurScene() != ELevel.LVL_Start)
        {
            game.PostLogout();
            return;
        }

        m_kConnectBtn.SetActive(false);
        m_kLabelTimer.text = ConstString.Lan("UI_Disconnect_Notice01");
        CallLater(nameof(OnLoginFail), LoginPatience);
        m_bCountDown = true;

        // On a slow line the last login may still be answered, and a second one would end it.
        if (game.GetConnector()?.IsConnected() != true)
        {
            SYSLogin.Instance().Login(1);
        }
    }

    public void OnLoginFail()
    {
        m_kConnectBtn.SetActive(true);
        m_bCountDown = false;
        m_kLabelTimer.text = ConstString.Lan("UI_Disconnect_Notice02");
    }

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITexture(m_kNpcHead, "Character/Npc/broken_down_01",
            RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED, "UI/Bg/Transparent", true);
        UIEventListener.Get(m_kConnectBtn).onClick += OnReconnect;
        m_kLabelTimer.text = ConstString.Lan("UI_DISCONNECTION_Tip");
    }

    protected override void OnEveryFrame()
    {
        if (!m_bCountDown && Game.Instance() is { ComesBackByItself: true } game)
        {
            game.ComesBackByItself = false;
            OnReconnect(null);
        }
    }
}
