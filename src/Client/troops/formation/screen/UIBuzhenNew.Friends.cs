using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The friend who lends a skill for the battle: chosen ahead, at the start, or by himself.</summary>
public partial class UIBuzhenNew
{
    private const int FriendPanelAbove = 3;
    private const int NoFriend = 0;

    private static readonly Vector3 _withoutFriendPlace = new(280, -240, 0);

    [Layout] public SceneObject m_kFriendAuto;
    [Layout] public UIPicture m_kFriendIcon;

    private UIFriendSelectPanel? m_kPanelFriend;

    // Null until a choice was made ahead.
    private int? m_kAutoSetFriendId;

    public bool CanShowFriend() =>
        m_eBattleType is EBattleType.EBT_PVE or EBattleType.EBT_Challenge or EBattleType.EBT_PlunderPVEBattle
            or EBattleType.EBT_GLOBALBOSS_PVE
        || (m_eBattleType == EBattleType.EBT_Activity && SYSBuzhen.ActivityType is not (null or YellowScarvesActivity));

    protected void OnFightClick()
    {
        if (!Formation.IsCanAutoFriendLevel() || Formation.IsGlobalBosslevel()
            || SYSFriendSystem.Instance().GetStrangerList() is not [var first, ..])
        {
            Fight();
        }
        else if ((m_kAutoSetFriendId ?? (UIFriendSelectPanel.TakesAny ? first.iPlayerID : null)) is { } friend)
        {
            FightWith(friend);
        }
        else
        {
            OpenFriendPanel(FightWith, () => FightWith(first.iPlayerID));
        }
    }

    protected void OnFriendClick()
    {
        if (!ELimitIndex.LI_AutoFriend.IsOpen())
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc((int)ELimitIndex.LI_AutoFriend));
            return;
        }

        m_kAutoSetFriendId = null;
        OpenFriendPanel(friend =>
        {
            m_kPanelFriend.OrNull()?.Owner.SetActive(false);
            m_kAutoSetFriendId = friend;
        }, null);
    }

    private void SetUpFriends()
    {
        m_kFriendAuto.SetActive(Formation.IsCanAutoFriendLevel());
        Windows.SetGray(m_kFriendAuto, !ELimitIndex.LI_AutoFriend.IsOpen());
        ShowFriendIcon(UIFriendSelectPanel.TakesAny);
        SYSFriendSystem.Instance().OnReqStrangerList();
    }

    private void ShowFriendIcon(bool auto) =>
        RenderUtility.LoadUITextureColored(
            m_kFriendIcon,
            auto || !ELimitIndex.LI_AutoFriend.IsOpen() ? "UI/_Word/icon_zidongyuanjun" : "UI/_Word/icon_yuanjun", true);

    private void OpenFriendPanel(UIFriendSelectPanel.FuncSelectFriend chosen, UIFriendSelectPanel.FuncSelectFriendBase? anyChosen)
    {
        if ((m_kPanelFriend = m_kPanelFriend.OrNull() ?? Adopt(Windows.GetFriendSelectUI())) is not { } panel)
        {
            return;
        }

        Windows.SetDepth(panel.Owner, Windows.GetDepth(Owner) + FriendPanelAbove);
        panel.SetSelectFriendFunc(chosen);
        panel.SetSelectFriendBaseFunc(() => chosen(NoFriend), _withoutFriendPlace);
        panel.SetSelectFriendAutoFunc(anyChosen);
        panel.SetChangedAutoFunc(ShowFriendIcon);
        m_kPanelFactory.OrNull()?.Owner.SetActive(false);
        panel.Owner.SetActive(true);
    }

    private void FightWith(int friend)
    {
        if (friend != NoFriend)
        {
            Wire.Send(new GameEvent { eventtype = (int)ProtocolType.CS_FRIEND_REQ_SKILL, intparam = [friend] },
                ProtocolType.CS_FRIEND_REQ_SKILL);
        }

        SYSFriendSystem.Instance().SetLastBattleFriendID(friend);
        m_kPanelFriend.OrNull()?.Owner.SetActive(false);
        Fight();
    }
}
