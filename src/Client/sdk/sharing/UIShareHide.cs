using System.Collections;
using System.Numerics;
using Engine;
using Lua;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The panel from which a picture of the game is shared: first it is laid out and captured, with the player's name on it, then
/// it shows the picture and where it can go.
/// </summary>
public partial class UIShareHide : Component
{
    private const int HiddenLayer = (int)EnumDefines.ELayer.Hiden;
    private const int ms_nMaxWJCount = 5;
    private const int OnCard = 1, WithTroops = 2, Nothing = 3, Picture = 4, FullScreen = 5;
    private const float HeadScale = 0.88f;

    private static readonly Vector3 _avatarPlace = new(25, 45, 0);

    [Layout] public SceneObject m_kPanelHiden;
    [Layout] public SceneObject m_kLogo;
    [Layout] public SceneObject m_kPlayerInfo;
    [Layout] public UILabel m_kLabelPlayerName;
    [Layout] public UILabel m_kLabelZhanLi;
    [Layout] public UILabel m_kLabelServerName;
    [Layout] public SceneObject m_kCode;
    [Layout] public UIPicture m_kTexCode;
    [Layout] public SceneObject m_kPlayerCode;
    [Layout] public UIGridBox m_kTroopsGrid;
    [Layout] public UIPicture m_kShareTexture;
    [Layout] public SceneObject m_kNormal;
    [Layout] public UIPicture m_kTexNormal;
    [Layout] public UILabel m_kLabelCode;
    [Layout] public SceneObject goShadow;
    [Layout] public SceneObject bgNormal;

    private readonly List<UIPortraitById> m_kHeadList = [];
    private int m_nShareHideType;
    private string strCodePath = "";
    private bool offOnce;
    private UIPlayerAvatarIcon? m_kHeadIcon;

    /// <summary>Keeps from the screen what only belongs on the picture.</summary>
    public void Init() => m_kPanelHiden.SetLayerBelow(HiddenLayer);

    /// <summary>Hides things for the frame in which the picture is taken.</summary>
    public void KeepOff(SceneObject[] things)
    {
        var shown = Array.FindAll(things, static thing => thing.Active);
        Array.ForEach(shown, static thing => thing.SetActive(false));
        RunRoutine(BringBack(shown));
    }

    private static IEnumerator BringBack(SceneObject[] things)
    {
        yield return new WaitFrameEnd();
        yield return null;
        foreach (var thing in things.Where(static thing => thing != null))
        {
            thing.SetActive(true);
        }
    }

    /// <summary>Lays the panel out for what is to be shared.</summary>
    public void RefreshUI(int iType)
    {
        (Transform.LocalPosition, Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        m_nShareHideType = iType;
        m_kHeadIcon.OrNull()?.Owner.SetActive(false);
        m_kNormal.SetActive(false);
        switch (iType)
        {
            case OnCard:
                m_kPlayerCode.SetActive(false);
                m_kNormal.SetActive(true);
                SetOnCardPos();
                PlaceGroups(iType);
                break;
            case WithTroops:
                OnSetWarrior();
                m_kPlayerCode.SetActive(true);
                PlaceGroups(iType);
                break;
            case Nothing:
                m_kPanelHiden.SetActive(false);
                return;
            case Picture:
                m_kPlayerCode.SetActive(false);
                m_kLogo.SetActive(false);
                m_kNormal.SetActive(true);
                SetNormalPos();
                break;
            case FullScreen:
                m_kPlayerCode.SetActive(false);
                m_kNormal.SetActive(true);
                SetFullScreenPos();
                break;
        }

        SetPlayInfo();
        Owner.SetActive(true);
    }

    /// <summary>Prepares a picture of its own, with or without the player beside it.</summary>
    public void SetNormalParam(string bgPath, bool showselfInfo, string code, string sdkMethod, float offset)
    {
        if (!offOnce)
        {
            offOnce = true;
            m_kNormal.Transform.LocalPosition += new Vector3(0, offset, 0);
        }

        RenderUtility.LoadUITextureColored(m_kTexNormal, bgPath, true);
        m_kPlayerInfo.SetActive(showselfInfo);
        if (code.Length > 0)
        {
            m_kLabelCode.text = code;
        }

        sdkMethodName = sdkMethod;
    }

    /// <summary>An invitation is nothing without its code.</summary>
    public void ShowCode(Vector3 place)
    {
        m_kPlayerCode.SetActive(true);
        m_kPlayerCode.Transform.LocalPosition = place;
    }

    public void SetShareCodePath(string path)
    {
        strCodePath = path;
        RenderUtility.LoadUITextureColored(m_kTexCode, path, true);
    }

    public void LoadTex()
    {
        RenderUtility.LoadUITextureColored(m_kLogo.GetBelow<UIPicture>(), "ForceBuildIn/Lan/icon_Logo_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexCode, strCodePath, true);
    }

    public void SetPlayInfo()
    {
        var servers = SYSServerSystem.Instance();
        m_kLabelPlayerName.text = PlayerData.Instance().GetPlayerName();
        m_kLabelServerName.text = servers.GetServerNameByID(servers.GetRealServerID());
        m_kLabelZhanLi.text = SYSInfoSystem.Instance().GetMyZhanliLevelTitle();
    }

    /// <summary>The commanders of the player's troops.</summary>
    public void OnSetWarrior()
    {
        while (m_kHeadList.Count < ms_nMaxWJCount && UICardFactory.GetUIPortraitById() is { } made)
        {
            UIManager.Instance().AddChild(m_kTroopsGrid.Owner, made.Owner);
            made.Owner.SetActive(false);
            made.Transform.LocalScale = new Vector3(HeadScale, HeadScale, 1);
            m_kHeadList.Add(made);
        }

        if (PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops is not { } troops
            || troops.Count > m_kHeadList.Count)
        {
            return;
        }

        foreach (var (place, troop) in troops.Index())
        {
            if (troop.commandercardguid != VelmorDef.INVALID_CARD_GUID
                && SYSCardSystem.Instance().FindOneCard(troop.commandercardguid) is { } card)
            {
                m_kHeadList[place].SetCard(card);
                m_kHeadList[place].SetLightLevel(0);
                m_kHeadList[place].Owner.SetActive(true);
            }
        }

        m_kTroopsGrid.Reposition();
    }

    public void SetTexBg()
    {
        // Scripts call it; the picture has its ground already.
    }

    protected override void OnCreated()
    {
        InitShareBtns();
        strCodePath = UT_IniConfigSystem.Instance().GetText("SocialShare", "TexPath");
        LoadTex();
        if (m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kPlayerInfo).PlaceAt(_avatarPlace) is { } icon)
        {
            m_kHeadIcon = icon;
            icon.Owner.SetActive(false);
            icon.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
        }

        m_kLabelCode.text = ConstString.LanFormat("UI_MyInvite_Code", SYSActivitySystem.Instance().GetInviteCode());
        Init();
    }
}
