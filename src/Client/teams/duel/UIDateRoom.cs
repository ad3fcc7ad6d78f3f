using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A duel room from within: two seats, blue and then red in every list, and those who watch.</summary>
public class UIDateRoom : UIScriptBase
{
    private const string Word = "UI/_Word/icon_Yuezhan02_Tex";
    private const string FightWord = "UI/_Word/icon_Fight_Tex";
    private const float AvatarScale = 1.3f;
    private const float HeadScale = 0.5f;

    private static readonly Vector3[] _avatarPlaces = [new(320, 125, 0), new(-320, 125, 0)];
    private static readonly Color _grey = new(0.5f, 0.5f, 0.5f);

    [Layout] public UIDate m_kPanelBase;
    [Layout] public List<UILabel> m_kListName;
    [Layout] public List<UILabel> m_kListServer;
    [Layout] public List<UILabel> m_kListZhanli;
    [Layout] public List<SceneObject> m_kListNoticeObj;
    [Layout] public List<SceneObject> m_kListPlayerObj;
    [Layout] public List<SceneObject> m_kListInviteObj;
    [Layout] public List<SceneObject> m_kListInviteBtn;
    [Layout] public List<UILabel> m_kListPlayerState;
    [Layout] public List<SceneObject> m_kListInviteInfoObj;
    [Layout] public SceneObject m_kBtnBuzhen;
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public UILabel m_kLabViewCount;
    [Layout] public UILabel m_kLabRoomId;
    [Layout] public List<UIPicture> m_kListTexButtonBg;
    [Layout] public List<UILabel> m_kListLabButtonBg;
    [Layout] public List<UIPicture> m_kListTexWords;
    [Layout] public SceneObject m_kFxFight;
    [Layout] public SceneObject m_kNobodyWatches;
    [Layout] public SceneObject m_kObjView;
    [Layout] public List<SceneObject> m_kListViewObj;
    [Layout] public List<UILabel> m_kListViewName;

    public SelfAvatar? m_kBlueAvatar;
    public SelfAvatar? m_kRedAvatar;
    public List<SelfAvatar> m_kListViewAvatar = [];
    public UIPlayerAvatarIcon? m_kAvatarBlue;
    public UIPlayerAvatarIcon? m_kAvatarRed;
    public List<UIPlayerAvatarIcon> m_kListViewHead = [];
    public SCDateInfo? m_kDate;
    public EDateRoomSide m_eSide = EDateRoomSide.ES_View;
    public EDatePlayerState m_eMyState = EDatePlayerState.ED_STATE_WAIT;

    private bool IsMine => m_eSide is EDateRoomSide.ES_Blue or EDateRoomSide.ES_Red;

    public static bool IsSeated(GlobalPlayer? player) => player is { iPlayerId: > 0 };

    public void SetData(SCDateInfo? kDate)
    {
        if (kDate is null)
        {
            return;
        }

        m_kDate = kDate;
        if (kDate.kRoom is not null)
        {
            Owner.SetActive(true);
            RefreshUI();
        }
    }

    public void RefreshUI()
    {
        if (m_kDate?.kRoom is not { } room)
        {
            return;
        }

        m_eSide = SYSDate.Instance().GetMySide();
        (m_kBlueAvatar, m_kAvatarBlue) = ShowSeat(EDateRoomSide.ES_Blue, room.kBlue, m_kBlueAvatar, m_kAvatarBlue);
        (m_kRedAvatar, m_kAvatarRed) = ShowSeat(EDateRoomSide.ES_Red, room.kRed, m_kRedAvatar, m_kAvatarRed);
        ShowViewers(room.kViewer);
        m_kBtnBuzhen.SetActive(IsMine);
        m_kBtnFight.SetActive(IsMine);
        m_kLabRoomId.text = $"{room.iRoomId}";
        var waits = m_eMyState == EDatePlayerState.ED_STATE_WAIT;
        m_kListTexButtonBg.ForEach(picture => picture.color = waits ? Color.White : _grey);
        m_kListLabButtonBg.ForEach(label => label.color = waits ? Color.White : _grey);
        m_kFxFight.SetActive(waits);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnBuzhen).onClick += OnBuzhen;
        UIEventListener.Get(m_kBtnFight).onClick += OnFight;
        m_kListInviteBtn.ForEach(button => UIEventListener.Get(button).onClick += OnInvite);
        m_kListTexWords.ForEach(static picture => RenderUtility.LoadUITextureColored(picture, Word, true));
        if (MotorTools.FindRecursive(m_kBtnFight, "Tex_FightTxt")?.Get<UIPicture>() is { } caption)
        {
            RenderUtility.LoadUITextureColored(caption, FightWord, true);
        }
    }

    protected override void OnSwitchedOn() => m_kPanelBase.OrNull()?.ChangeTitle(false);

    protected override void OnSwitchedOff() => m_kPanelBase.OrNull()?.ChangeTitle(true);

    private void OnFight(SceneObject? go)
    {
        if (m_eMyState == EDatePlayerState.ED_STATE_WAIT)
        {
            SYSDate.Instance().OnReqRoom(EDateOP.ED_READY, 0, -1);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Date_Notice17");
        }
    }

    private void OnBuzhen(SceneObject? go)
    {
        if (m_eMyState == EDatePlayerState.ED_STATE_READY)
        {
            SYSInfoSystem.ToastKey("UI_Date_Notice17");
        }
        else
        {
            SYSBuzhen.Instance().Arrange(EBattleType.EBT_Date, false);
        }
    }

    private void OnInvite(SceneObject? go) => SYSDate.Instance().OnSendLink();

    private (SelfAvatar? Avatar, UIPlayerAvatarIcon? Icon) ShowSeat(
        EDateRoomSide side, GlobalPlayer? player, SelfAvatar? avatar, UIPlayerAvatarIcon? icon)
    {
        var seat = (int)side;
        var isTaken = IsSeated(player);
        m_kListPlayerObj[seat].SetActive(isTaken);
        m_kListInviteObj[seat].SetActive(!isTaken);
        if (!isTaken)
        {
            m_kListInviteInfoObj[seat].SetActive(IsMine);
            m_kListNoticeObj[seat].SetActive(false);
            return (avatar, icon);
        }

        icon = icon.OrNull()
            ?? UIManager.Instance().GetPlayerAvatarIcon(m_kListPlayerObj[seat]).PlaceAt(_avatarPlaces[seat], AvatarScale);
        icon.OrNull()?.SetData(player!.avatarInfo);
        m_kListName[seat].text = player!.strName ?? "";
        m_kListServer[seat].text =
            ConstString.Pair("UI_Loading_ServerName", SYSInfoSystem.Instance().GetAllRegionServerName(player.iServerId));
        m_kListZhanli[seat].text = ConstString.LanFormat("UI_CupCountry_Notice78", player.iZhanli);
        switch ((EDatePlayerState)player.iState)
        {
            case EDatePlayerState.ED_STATE_WAIT:
                m_kListNoticeObj[seat].SetActive(false);
                break;
            case EDatePlayerState.ED_STATE_READY:
                ShowBadge(seat, "UI_Date_Notice14");
                break;
            case EDatePlayerState.ED_STATE_FIGHT:
                ShowBadge(seat, "UI_Date_Notice15");
                break;
        }

        m_eMyState = m_eSide == side ? (EDatePlayerState)player.iState : m_eMyState;
        return (player.avatarInfo, icon);
    }

    private void ShowBadge(int seat, string key)
    {
        m_kListNoticeObj[seat].SetActive(true);
        m_kListPlayerState[seat].text = ConstString.Lan(key);
    }

    private void ShowViewers(List<GlobalPlayer>? viewers)
    {
        m_kLabViewCount.text = viewers is null ? "" : ConstString.LanFormat("UI_Date_Notice13", viewers.Count);
        m_kNobodyWatches.SetActive(viewers is null or []);
        while (viewers is not null && m_kListViewHead.Count < m_kListViewObj.Count
            && UIManager.Instance().GetPlayerAvatarIcon(m_kObjView) is { } head)
        {
            head.Owner.SetActive(false);
            m_kListViewHead.Add(head);
        }

        foreach (var (place, slot) in m_kListViewObj.Index())
        {
            var viewer = viewers?.ElementAtOrDefault(place);
            slot.SetActive(viewer is not null);
            if (viewer is not null && m_kListViewHead.ElementAtOrDefault(place).OrNull() is { } head)
            {
                head.Transform.SetParent(slot.Transform, false);
                head.PlaceAt(Vector3.Zero, HeadScale);
                m_kListViewName[place].text = viewer.strName ?? "";
                head.SetData(viewer.avatarInfo);
                head.Owner.SetActive(true);
            }
        }
    }
}
