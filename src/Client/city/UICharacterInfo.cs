using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The window about one player: about oneself with all that can be changed,
/// about others with what one can do with them.
/// </summary>
public partial class UICharacterInfo : UIScriptBase
{
    public const string AutoFight = "CasualAutoFight";
    public const string CAPTURE_NAME = "DUVPlayer.png";

    [Layout] public SceneObject m_kPanelBase;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabGuildName;
    [Layout] public UILabel m_kLabArena;
    [Layout] public UILabel m_kLabMaxZhanli;
    [Layout] public UILabel m_kLabMaxZhanliLevel;
    [Layout] public UILabel m_kLabTechLevelQiang;
    [Layout] public UILabel m_kLabTechLevelGong;
    [Layout] public UILabel m_kLabTechLevelQi;
    [Layout] public SceneObject m_kBtnChangeHead;
    [Layout] public SceneObject m_kTexChangeHead;
    [Layout] public SceneObject m_kObjMyInfo;
    [Layout] public SceneObject m_kObjTargetInfo;
    [Layout] public SceneObject m_kBtnFightAuto;
    [Layout] public SceneObject m_kBtnChalleng;
    [Layout] public UISprite m_kSpriteChallenge;
    [Layout] public UISprite m_kSpriteAuto;
    [Layout] public UIGridBox m_kGridTroop;
    [Layout] public UIGridBox m_kGridMercenary;
    [Layout] public UILabel m_kLabMercenaryPlanName;
    [Layout] public SceneObject m_kSingleArenaBorder;
    [Layout] public UISprite[] m_kSingleArenaBordersSprite = [];
    [Layout] public UILabel m_kLabLiked;
    [Layout] public UICharacterInfoSkillPanel m_kSkillPanel;
    [Layout(Optional = true)] public List<SceneObject> m_kBtnPortraitSelectList = [];

    public UIPlayerAvatarIcon? m_kHeadIcon;
    public List<UIPortraitById> m_kHeadList = [];
    public List<UIPortraitById> m_kMercenaryHeadList = [];
    public UICommonButton? m_kBtnFight;
    public UICommonButton? m_kBtnChangeName;
    public UICommonButton? m_kBtnShare;
    public UICommonButton? m_kBtnAddFriend;
    public UICommoneWindow2? m_kBgWindow2;
    public UIShareHide? m_kUIShareHide;
    public string strEnemyName = "";
    public List<int> m_kListEnemyHead = [];
    public List<int> m_kSkinList = [];
    public bool m_bAuto;
    public uint m_nPlayerId;
    public string CAPTURE_KEY = CAPTURE_NAME;
    public int m_iDirtyFlag = PlayerData.Changes(DataTypeIndex.DTI_User);
    public int m_iAvatarDirtyFlag = SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarDirtyFlag();
    public SelfAvatar? m_kAvatar;
    public int beLikedCount;
    public SYSRemotePlayerSystem.CommonPlayerInfo m_kPlayerInfo = new();
    public bool bAvatarConfigMode;

    private const int Portraits = 5;

    private static bool CanShare => ELimitIndex.LI_Share.IsOpen() && SYSInfoSystem.Instance().CanSocialShare();

    private bool IsOwn => m_kPlayerInfo.m_nPlayerId == PlayerData.Instance().GetPlayerID();

    public void ShowAvatarConfig(bool bFlag) => bAvatarConfigMode = bFlag;

    public void OnReturn()
    {
        if (m_kSkillPanel.Owner.Active)
        {
            m_kSkillPanel.OnClose();
        }
        else
        {
            OnBtnClose();
        }
    }

    public void OnBtnClose() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CHAR_INFO);

    public void UpdateRank(int nType) => SetData();

    public void SetData()
    {
        m_nPlayerId = unchecked((uint)m_nParam1);
        if (SYSRemotePlayerSystem.Instance().FillCommonPlayerInfo(m_nPlayerId) is not { } info)
        {
            return;
        }

        m_kPlayerInfo = info;
        SYSPlayerAvatarIconSystem avatars = SYSPlayerAvatarIconSystem.Instance();
        m_kAvatar = avatars.ValidSelfAvatar(info.m_kAvatarInfo) ? info.m_kAvatarInfo
            : info.m_kWarriorCards.Find(static card => card is not null) is { } first ? avatars.GetDefultAvatar(first.GetCsvId(),
                (int)EAvatarIconType.EAIT_CARD)
            : avatars.GetDefultAvatar(0, (int)EAvatarIconType.EAIT_ROLE);
        RefreshUI();
        RefreshLikedCount();
        BindAvatarPrompt();
    }

    public void RefreshLikedCount()
    {
        bool isShown = m_nPlayerId == PlayerData.Instance().GetPlayerID();
        m_kLabLiked.Owner.SetActive(isShown);
        m_kLabLiked.text = $"{SYSChat.Instance().GetPlayerSelfBeLikedCount()}";
    }

    public void BindAvatarPrompt() =>
        UIPromptManager.BindPrompt(m_kBtnChangeHead,
            m_nPlayerId == PlayerData.Instance().GetPlayerID() && SYSPlayerAvatarIconSystem.Instance().HasNotice(), true,
            55, 55, 0.8f);

    protected override void OnCreated()
    {
        m_kBgWindow2 = UIManager.Instance().AddCommonWindow2ToPanel(Owner, ConstString.Lan("UI_System_Title02"), OnBtnClose, null,
            ECommonWindowSize.EWS_Big_Two);
        this.Listen<string, string>(MessageName.MN_CAPTURE_SCREEN_SUCCESS, OnCaptureCamera);
        RefreshLikedCount();
    }

    protected override void OnSwitchedOn()
    {
        ShowPlayerAvatarIcon();
        BindAvatarPrompt();
    }

    protected override void OnFirstFrame()
    {
        InitShareHide();
        m_bAuto = Prefs.Text(AutoFight) == "1";
        Tick(m_kSpriteAuto, m_bAuto);
        Tick(m_kSpriteChallenge, m_bAuto);
        this.Listen<int>(MessageName.MN_Get_RankData, UpdateRank);
        UIEventListener.Get(m_kBtnChalleng).onClick = OnChanllengeToggle;
        UIEventListener.Get(m_kBtnFightAuto).onClick = OnBtnAuto;
        UIEventListener.Get(m_kBtnChangeHead).onClick += OnChangeHead;
        Owner.GetOrAdd<UT_CaptureCamera>();
        SetData();
        if (bAvatarConfigMode)
        {
            SYSPlayerAvatarIconSystem.Instance().RequestAvatarInfo();
        }
    }

    protected override void OnEveryFrame()
    {
        int user = PlayerData.Changes(DataTypeIndex.DTI_User);
        int avatar = SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarDirtyFlag();
        if (user != m_iDirtyFlag || avatar != m_iAvatarDirtyFlag)
        {
            (m_iDirtyFlag, m_iAvatarDirtyFlag) = (user, avatar);
            SetData();
        }

        int likes = PlayerData.Changes(DataTypeIndex.DTI_GiveChatLike);
        if (likes != beLikedCount)
        {
            beLikedCount = likes;
            RefreshLikedCount();
        }
    }

    private static void Tick(UISprite mark, bool isOn) => mark.Sprite = isOn ? "ButtonChoose_Tex" : "ButtonNot_Tex";

    private static string Caption(string key) => SYSInfoSystem.Instance().SetColor(ConstString.Lan(key), ETextColor.ETC_Yellow);

    private static UICommonButton? Button(
        UICommonButton? made, SceneObject parent, Vector3 place, string key, UICommonButton.OnClickButton click)
    {
        if (made == null && UIManager.Instance().GetCommonButton(parent, place) is { } button)
        {
            button.SetStaticData(EButtonBgType.EBBT_NormalYellow, click, ConstString.Lan(key), "", "", false, false);
            return button;
        }

        return made;
    }

    private void InitShareHide()
    {
        if (CanShare)
        {
            m_kUIShareHide = UIManager.Instance().AddChild(m_kPanelBase,
                ResourceMgr.SyncLoadResource("Prefab/UI_Share_Hide_Prefab", true, false))
                ?.Get<UIShareHide>();
        }
    }

    private void RefreshUI()
    {
        SYSRemotePlayerSystem.CommonPlayerInfo info = m_kPlayerInfo;
        m_kLabName.text = $"{Caption("UI_CharInfContent0")}{info.m_strPlayerName} ({info.m_nPlayerId})";
        m_kLabArena.text = Caption("UI_Arena_Adv_Level") + SYSArenaSystem.Instance().GetArenaLevelName(info.m_nArenaLevel);
        m_kLabGuildName.text = Caption("UI_CharInfContent2")
            + (info.m_strGuildName.Length > 0 ? info.m_strGuildName : ConstString.Lan("Info_NoGuild"));
        m_kLabMaxZhanli.text = $"{Caption("UI_CharInfContent3")}{info.m_nMaxZhanli:N0}";
        m_kLabMaxZhanliLevel.text = Caption("UI_CharInfContent4") + SYSInfoSystem.Instance().GetZhanliTitle(info.m_nMaxZhanli);
        m_kLabTechLevelQiang.text = ConstString.Pair("MilitaryName1", ConstString.LanFormat("Card_Level", info.m_nTechLevelQiang));
        m_kLabTechLevelGong.text = ConstString.Pair("MilitaryName2", ConstString.LanFormat("Card_Level", info.m_nTechLevelGong));
        m_kLabTechLevelQi.text = ConstString.Pair("MilitaryName3", ConstString.LanFormat("Card_Level", info.m_nTechLevelQi));
        ShowPlayerAvatarIcon();
        m_kBtnShare = Button(m_kBtnShare, m_kObjMyInfo, new Vector3(230, 40, 0), "UI_Facebook_Button3", OnBtnShareClick);
        m_kBtnAddFriend = Button(m_kBtnAddFriend, m_kObjTargetInfo, new Vector3(-188, -260, 0),
            "UI_FRIEND_BTN_addfriend", OnAddFriend);
        m_kBtnChangeName = Button(m_kBtnChangeName, m_kObjMyInfo, new Vector3(230, 197, 0), "UI_Char_Info_Title1",
            OnBtnChangeName);
        m_kBtnFight = Button(m_kBtnFight, m_kObjTargetInfo, new Vector3(215, -260, 0), "CharInfContent22", OnFight);
        m_kObjMyInfo.SetActive(IsOwn);
        m_kObjTargetInfo.SetActive(!IsOwn);
        m_kTexChangeHead.SetActive(IsOwn && bAvatarConfigMode && ELimitIndex.LI_Avatar.IsOpen());
        if (IsOwn)
        {
            m_kBtnChangeName.OrNull()?.Owner.SetActive(ELimitIndex.LI_ChangeName.IsOpen());
            m_kBtnShare.OrNull()?.Owner.SetActive(CanShare);
            Tick(m_kSpriteChallenge, PlayerData.Instance().GetReservedInt32Value(ChallengeFlag) == 1);
            m_kBtnChalleng.SetActive(true);
        }
        else
        {
            m_kBtnAddFriend.OrNull()?.Owner.SetActive(!SYSFriendSystem.Instance().IsMyFriend(unchecked((int)info.m_nPlayerId)));
        }

        ShowPortraits(m_kHeadList, m_kGridTroop, info.m_kWarriorCards, 0);
        ShowPortraits(m_kMercenaryHeadList, m_kGridMercenary, info.m_kMercenaryCards, 1);
        m_kLabMercenaryPlanName.text = "";
        m_kSingleArenaBorder.SetActive(info.m_nSingleArenaLevel > 0);
        if (info.m_nSingleArenaLevel != 0)
        {
            Array.ForEach(m_kSingleArenaBordersSprite, border => border.Sprite = $"bg_DanFu0{info.m_nSingleArenaLevel}");
        }
    }

    private void ShowPlayerAvatarIcon()
    {
        if (m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kBtnChangeHead) is { } icon)
        {
            m_kHeadIcon = icon;
            icon.Transform.LocalPosition = default;
            icon.Owner.SetActive(true);
        }

        m_kHeadIcon.OrNull()?.SetData(m_kAvatar);
    }

    private void ShowPortraits(List<UIPortraitById> portraits, UIGridBox grid, List<Card?> cards, int kind)
    {
        for (int i = portraits.Count; i < Portraits && UICardFactory.GetUIPortraitById() is { } portrait; i++)
        {
            UIManager.Instance().AddChild(grid.Owner, portrait.Owner);
            portrait.Transform.LocalPosition = default;
            portrait.Transform.LocalScale = new Vector3(0.9f, 0.9f, 1);
            portrait.Owner.GetOrAdd<BoxCollider>().Size = new Vector3(100, 100, 0);
            int index = i;
            UIEventListener.Get(portrait.Owner).onClick += _ => ShowCardTip(index, kind);
            portraits.Add(portrait);
        }

        for (int i = 0; i < portraits.Count; i++)
        {
            if (i < cards.Count && cards[i] is { } card && card.GetCsvId() != VelmorDef.INVALID_CARD_GUID)
            {
                portraits[i].SetCard(card);
            }
            else
            {
                portraits[i].SetEmptyCard();
            }

            portraits[i].Owner.SetActive(true);
        }

        grid.Reposition();
    }
}
