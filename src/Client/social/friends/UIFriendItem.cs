using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.EFriendListType;

namespace Client;

/// <summary>A player in a list of players. What it shows, and where, depends on the kind of list.</summary>
public partial class UIFriendItem : UIDragBaseItem
{
    private const float HeadScale = 0.7f;

    [Layout] public UIFriendListNew m_kPanelMain;
    [Layout] public UISprite m_kSpriteFrame;
    [Layout] public SceneObject m_kHeadRoot;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabPlayerID;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabLoginTime;
    [Layout] public UILabel m_kLabCardName;
    [Layout] public UILabel m_kLabGuildName;
    [Layout] public UILabel m_kLabGuildNameStatic;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabButton3Content;
    [Layout] public BoxCollider m_kCollider;
    [Layout] public UIPicture[] m_kTexButtons;
    [Layout] public SceneObject m_kBtnDetail;
    [Layout] public SceneObject m_kBtnBase;

    private readonly Color colorGray = new(0.7f, 0.7f, 0.7f);
    private UIPlayerAvatarIcon? m_kHeadIcon;
    private FriendData? m_kData;

    public override void RefreshData()
    {
        m_kData = Data as FriendData;
        if (m_kData is null)
        {
            return;
        }

        ShowPlayerAvatarIcon();
        ShowWhatAllHave(m_kData);
        LayOut(m_kData);
        m_kCollider.Centre = m_kSpriteFrame.Transform.LocalPosition;
        m_kCollider.Size = new Vector3(m_kSpriteFrame.width, m_kSpriteFrame.height, 0);
        Owner.SetActive(true);
    }

    public void ShowPlayerAvatarIcon()
    {
        m_kHeadIcon = PlayerHeads.Show(m_kHeadIcon, m_kHeadRoot, m_kData!.avatarInfo, m_kData.iCardID);
        m_kHeadIcon.OrNull()?.Transform.LocalScale = new Vector3(HeadScale, HeadScale, 1);
        m_kHeadIcon.OrNull()?.EnableCollider(false);
    }

    public void SetPicSize(UIWidget kWidget, Vector2 size) => kWidget.SetSize((int)size.X, (int)size.Y);

    protected void OnButtonFunc1()
    {
        if (m_kData is not { } player)
        {
            return;
        }

        m_kPanelMain.OnClickButton01(player);
        if (m_kPanelMain.m_eType == EFLT_RemotePlayer)
        {
            m_kPanelMain.AddFriendList(player.iPlayerID);
        }
    }

    protected void OnButtonFunc2()
    {
        if (m_kData is { } player)
        {
            m_kPanelMain.OnClickButton02(player);
        }
    }

    protected void OnButtonFunc3()
    {
        if (m_kData is { } player)
        {
            m_kPanelMain.OnClickButton03(player);
        }
    }

    protected void OnShowDetail()
    {
        if (m_kData is not { iPlayerID: > 0 } player)
        {
            return;
        }

        if (player.iServerID == SYSServerSystem.Instance().GetRealServerID())
        {
            SYSRemotePlayerSystem.Instance().ReqRemotePlayerDetailedInfo((uint)player.iPlayerID);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_FriendNotice13");
        }
    }

    private void ShowWhatAllHave(FriendData player)
    {
        m_kLabName.text = player.strName ?? "";
        m_kLabGuildNameStatic.text = string.Create(CultureInfo.InvariantCulture, $"ID: {player.iPlayerID}");
        m_kLabZhanli.text = SYSInfoSystem.Instance().GetZhanliTitle(player.iZhanli);
        m_kLabGuildName.text = "";
        m_kLabCardName.text = string.IsNullOrEmpty(player.guildName)
            ? ""
            : ConstString.LanFormat("UI_RankTitle03", player.guildName);
        m_kLabPlayerID.text = SYSServerSystem.Instance().GetServerNameByID(player.iServerID) is { Length: > 0 } server
            ? server : ConstString.Lan("UT_ResProduce20");
        foreach (var (picture, path) in m_kTexButtons.Zip([m_kPanelMain.strButtonBg01, m_kPanelMain.strButtonBg02,
            m_kPanelMain.strButtonBg03]))
        {
            picture.Owner.SetActive(path.Length > 0);
            if (path.Length > 0)
            {
                RenderUtility.LoadUITextureColored(picture, path, true);
            }
        }

        m_kBtnBase.SetActive(false);
    }
}
