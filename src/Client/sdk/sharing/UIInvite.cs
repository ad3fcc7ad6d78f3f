using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Rewards for inviting friends and for sharing the game, each given once.</summary>
public class UIInvite : UIScriptBase
{
    private const int Unseen = -1;

    [Layout] public SceneObject m_kBtnExit;
    [Layout] public SceneObject m_kBtnInvite;
    [Layout] public SceneObject m_kBtnShare;
    [Layout] public UILabel m_kLabelBtnInvite;
    [Layout] public UILabel m_kLabelBtnShare;
    [Layout] public UILabel m_kLabelInvite;
    [Layout] public UILabel m_kLabelShare;
    [Layout] public UIPicture m_kTexRewardInvite;
    [Layout] public UIPicture m_kTexRewardShare;
    [Layout] public UISprite m_kSpriteBtnInvite;
    [Layout] public UISprite m_kSpriteBtnShare;
    [Layout] public SceneObject m_kShareNode;
    [Layout] public SceneObject m_kInviteNode;

    private bool m_bHasInvited;
    private int m_nInviteIndex = Unseen;
    private bool m_bHasShared;
    private int m_nShareIndex = Unseen;

    private static SYSInfoSystem Info => SYSInfoSystem.Instance();

    public void OnExit(SceneObject go) => OnReturn();

    /// <summary>The back key.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Invite);

    public void OnClickInvite(SceneObject go) => Invite();

    public void OnClickShare(SceneObject go) => Share();

    public void EnableInvite() => Show(m_kBtnInvite, m_kLabelBtnInvite, m_kSpriteBtnInvite, "SocialInvite", true);

    public void DisableInvite() => Show(m_kBtnInvite, m_kLabelBtnInvite, m_kSpriteBtnInvite, "SocialInvited", false);

    public void EnableShare() => Show(m_kBtnShare, m_kLabelBtnShare, m_kSpriteBtnShare, "SocialShare", true);

    public void DisableShare() => Show(m_kBtnShare, m_kLabelBtnShare, m_kSpriteBtnShare, "SocialShared", false);

    public void UpdateInvite()
    {
        if (Moved(ref m_bHasInvited, Info.GetInvited(), ref m_nInviteIndex, Info.GetInviteIndex())
            && ShowReward(m_nInviteIndex, m_kTexRewardInvite, m_kLabelInvite))
        {
            (m_bHasInvited ? (Action)DisableInvite : EnableInvite)();
        }
    }

    public void UpdateShare()
    {
        if (Moved(ref m_bHasShared, Info.GetShared(), ref m_nShareIndex, Info.GetShareIndex())
            && ShowReward(m_nShareIndex, m_kTexRewardShare, m_kLabelShare))
        {
            (m_bHasShared ? (Action)DisableShare : EnableShare)();
        }
    }

    /// <summary>Has the platform invite friends, and asks for the reward.</summary>
    internal static void Invite() => Call("FacebookSendRequest", ProtocolType.CS_INVITE_FRIEND);

    /// <summary>Has the platform share the game, and asks for the reward.</summary>
    internal static void Share() => Call("FacebookPublishFeed", ProtocolType.CS_SHARE_GAME);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnInvite).onClick += OnClickInvite;
        UIEventListener.Get(m_kBtnShare).onClick += OnClickShare;
        UIEventListener.Get(m_kBtnExit).onClick += OnExit;
    }

    protected override void OnEveryFrame()
    {
        UpdateInvite();
        UpdateShare();
    }

    private static void Call(string method, ProtocolType request)
    {
        Game.Instance()?.GetSdk()?.CallSdkMethod(method);
        SYSEventSystem.Instance().SendGameEvent((int)request, 0);
    }

    private static bool Moved(ref bool isDone, bool wasDone, ref int letter, int ofLetter)
    {
        var moved = (isDone, letter) != (wasDone, ofLetter);
        (isDone, letter) = (wasDone, ofLetter);
        return moved;
    }

    /// <summary>Shows the first reward in the letter; false when the tables have none for it.</summary>
    private static bool ShowReward(int letter, UIPicture icon, UILabel count)
    {
        if (CSVMail.Instance().GetItem(letter) is not { } mail || CSVMailAttachment.Instance().m_kItems.Count == 0)
        {
            return false;
        }

        if (CSVMailAttachment.Instance().m_kItems.Values.FirstOrDefault(row => row.nType == mail.nAttachmentType) is { } reward)
        {
            var path = Info.GetResourceTextureName((ERewardType)reward.nGoodsType, 0, -1, 0);
            RenderUtility.LoadUITexture(icon, path, RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED,
                "UI/Bg/Transparent", true);
            count.text = $"{reward.nGoodsCount:N0}";
        }

        return true;
    }

    private static void Show(SceneObject button, UILabel label, UISprite ground, string key, bool isOffered)
    {
        label.text = ConstString.Lan(key);
        ground.Sprite = isOffered ? "ButtoneConfig03" : "ButtoneConfig00";
        button.Get<Collider>()!.Enabled = isOffered;
    }
}
