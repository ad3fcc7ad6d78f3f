using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What one can do in the window about a player.</summary>
public partial class UICharacterInfo
{
    private const int ChallengeFlag = 4;
    private const int NamePriceChecked = 50;
    private const int NamePriceShown = 20000;

    private static readonly Vector2 _sharedPart = new(711, 401);

    public void ShowCardTip(int nIndex, int nType)
    {
        List<Card?> cards = nType == 0 ? m_kPlayerInfo.m_kWarriorCards : nType == 1 ? m_kPlayerInfo.m_kMercenaryCards : [];
        if (nIndex < cards.Count && cards[nIndex] is { } card && card.GetCsvId() != -1)
        {
            SYSCardSystem.Instance().ShowCardTip(card.GetCsvId(), false, false, true, card.GetSkinId());
        }
    }

    public void ShowCardIllustrateUI(SceneObject? kGo)
    {
        int index = m_kBtnPortraitSelectList.FindIndex(button => button == kGo);
        if (index >= 0 && index < m_kPlayerInfo.m_kWarriorCards.Count && m_kPlayerInfo.m_kWarriorCards[index] is { } card)
        {
            SYSCardSystem.Instance().ShowCardTip(card.GetCsvId(), false, false, true, 0);
        }
    }

    public void OnChangeHead(SceneObject? go)
    {
        if (m_kTexChangeHead.Active)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Player_Avatar_Config, 0, 0);
        }
    }

    public void OnSkillOrder() => m_kSkillPanel.Owner.SetActive(true);

    public void OnBtnChangeName()
    {
        SYSInfoSystem info = SYSInfoSystem.Instance();
        UIManager.Instance().ShowInputUI(
            Owner, ConstString.Lan("UI_Char_Info_Title2"), "", OnCheckName, OnChangeNameOk, null,
            info.GetNameLimit(0), info.GetNameLimit(1), ERewardType.RT_Money, NamePriceShown, OnBtnRandomName, false);
    }

    public string OnBtnRandomName() => SYSNameSystem.Instance().GetRandomName(PlayerData.Instance().GetCharAvatarID());

    public string OnCheckName(string strName) =>
        SYSNameSystem.Instance().OnCheckName(strName) is { Length: > 0 } fault
            ? fault
            : SYSInfoSystem.Instance().CheckResource(NamePriceChecked, ERewardType.RT_Money, 0);

    public void OnChangeNameOk(string strName) =>
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_CHANGENAME_REQUEST, strName);

    public void OnChanllengeToggle(SceneObject? go)
    {
        int wanted = 1 - PlayerData.Instance().GetReservedInt32Value(ChallengeFlag);
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_CHALLENGE_TOGGLE, wanted);
        Tick(m_kSpriteChallenge, wanted == 1);
    }

    public void OnBtnAuto(SceneObject? go)
    {
        m_bAuto = !m_bAuto;
        Prefs.Set(AutoFight, m_bAuto ? "1" : "0");
        Tick(m_kSpriteAuto, m_bAuto);
    }

    public void OnAddFriend() => SYSFriendSystem.Instance().AskForFriendship(unchecked((int)m_kPlayerInfo.m_nPlayerId),
        SYSServerSystem.Instance().GetRealServerID());

    public void OnFight()
    {
        int player = unchecked((int)m_kPlayerInfo.m_nPlayerId);
        if (!m_kPlayerInfo.m_bChallengeDisable && !SYSFriendSystem.Instance().IsMyFriend(player))
        {
            SYSInfoSystem.ToastKey("ChallengeDenied");
            return;
        }

        if (SYSBuzhen.Instance().AsksBeforeOther(OnFight))
        {
            return;
        }

        OnBtnClose();
        SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_Casual_Fight, player, m_bAuto, false, false, 0);
        List<Card> enemies = [.. m_kPlayerInfo.m_kWarriorCards.OfType<Card>()];
        (strEnemyName, m_kListEnemyHead, m_kSkinList) =
            (m_kPlayerInfo.m_strPlayerName, [.. enemies.Select(static card => card.GetCsvId())],
                [.. enemies.Select(static card => card.GetSkinId())]);
        SYSBuzhen.Instance().SetBuzhenDataHead(ESide.SIDE_Blue, strEnemyName, m_kListEnemyHead, m_kSkinList,
            m_kPlayerInfo.m_nMaxZhanli, null);
    }

    public void OnBtnShareClick()
    {
        if (m_kUIShareHide != null)
        {
            m_kUIShareHide.RefreshUI(2);
            MessageHelper.Broadcast(MessageName.MN_CAPTURE_SCREEN, new UT_CaptureCameraParam(m_kUIShareHide.Owner, _sharedPart,
                CAPTURE_NAME, 1 << (int)EnumDefines.ELayer.Hiden, CAPTURE_KEY));
        }
    }

    public void OnCaptureCamera(string strKey, string strPath)
    {
        if (strKey == CAPTURE_KEY && m_kUIShareHide != null)
        {
            m_kUIShareHide.SetShareBtns(UT_CaptureCamera.GetCaptureTexture(strKey), new Vector3(_sharedPart, 1));
            m_kUIShareHide.SetSharePicturePath(strPath);
        }
    }

    public void OnBtnResInfoClick(SceneObject? go)
    {
        OnBtnClose();
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_PLAYER_RESOURCE, 0, 0);
    }
}
