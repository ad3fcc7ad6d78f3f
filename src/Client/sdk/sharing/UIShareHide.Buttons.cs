using System.Globalization;
using System.Numerics;
using Engine;
using Lua;
using Shared;
using Widgets;

namespace Client;

/// <summary>The captured picture and a button for each place where it can go.</summary>
public partial class UIShareHide
{
    [Layout] public SceneObject m_kPanelShareBtns;
    [Layout] public SceneObject m_kBtnWXAppMessage;
    [Layout] public SceneObject m_kBtnWXTimeLine;
    [Layout] public SceneObject m_kBtnShareSina;
    [Layout] public SceneObject m_kBtnShareQQ;
    [Layout] public SceneObject m_kBtnShareLocal;
    [Layout] public SceneObject m_kCollider;
    [Layout] public UIGridBox m_kGridBtns;

    private readonly List<SceneObject> m_lShareBtns = [];
    private int m_nShareType;
    private string m_sShareType = "";
    private string? m_strSharePicturePath;
    private string sdkMethodName = "LotteryShare";
    private LuaFunction? m_kCloseLuaFunc;

    /// <summary>Offers what the channel's row allows, in its order.</summary>
    public void InitShareBtns()
    {
        m_kPanelShareBtns.SetActive(false);
        m_nShareType = 0;
        Array.ForEach([m_kBtnWXAppMessage, m_kBtnWXTimeLine, m_kBtnShareSina, m_kBtnShareQQ, m_kBtnShareLocal],
            static button => button.SetActive(false));
        if (SYSInfoSystem.Instance().CanSocialShare()
            && CSVChannelName.Instance().GetItem(Game.Instance()!.GetGameId()) is { } channel)
        {
            foreach (var code in channel.sShareConfig.Split('|'))
            {
                if (ButtonOf(code) is { } button)
                {
                    button.Transform.SetParent(m_kGridBtns.Transform, false);
                    button.SetActive(true);
                    UIEventListener.Get(button).onClick += OnBtnShareClick;
                    m_lShareBtns.Add(button);
                }
            }
        }

        m_kGridBtns.Reposition();
        UIEventListener.Get(m_kCollider).onClick += OnColliderClick;
    }

    public void SetShareBtns(Texture? texture, Vector3 texScale)
    {
        m_kShareTexture.SetSize((int)texScale.X, (int)texScale.Y);
        m_kShareTexture.Texture = texture;
        m_kPanelShareBtns.SetActive(true);
    }

    public void SetSharePicturePath(string strPath) => m_strSharePicturePath = strPath;

    /// <summary>Called when the player taps beside the buttons.</summary>
    public void SetCloseFunc(LuaFunction? close) => m_kCloseLuaFunc = close;

    public void OnBtnShareClick(SceneObject go)
    {
        if (string.IsNullOrEmpty(m_strSharePicturePath))
        {
            return;
        }

        m_sShareType = go == m_kBtnWXTimeLine ? "wechatmoment"
            : go == m_kBtnWXAppMessage ? "wechat"
            : go == m_kBtnShareSina ? "sinablog"
            : go == m_kBtnShareQQ ? "qqzone"
            : go == m_kBtnShareLocal ? "localsave"
            : m_sShareType;
        SYSInfoSystem.Instance().SetSocialShareType(m_nShareHideType, m_nShareType);
        Game.Instance()?.GetSdk()?.CallSdkMethod(sdkMethodName, m_sShareType, m_strSharePicturePath);
    }

    public void OnColliderClick(SceneObject go)
    {
        m_kPanelShareBtns.SetActive(false);
        m_kCloseLuaFunc?.Call();
    }

    private SceneObject? ButtonOf(string code) => int.TryParse(code, CultureInfo.InvariantCulture, out var number)
        ? number switch
        {
            0 => m_kBtnWXAppMessage,
            1 => m_kBtnWXTimeLine,
            3 => m_kBtnShareSina,
            4 => m_kBtnShareQQ,
            5 => m_kBtnShareLocal,
            _ => null,
        }
        : null;
}
