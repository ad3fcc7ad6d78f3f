using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The buttons of the main screen: their pictures, their bars and what listens to them.</summary>
public partial class UIMain
{
    public enum NDirection
    {
        ND_Up = 0,
        ND_Down = 1,
        ND_Left = 2,
        ND_Right = 3,
        ND_Count = 4,
    }

    public record struct _ButtonInfo(ELimitIndex index, SceneObject go, NDirection dir, int pos);

    public Dictionary<ELimitIndex, _ButtonInfo> m_mapBtn = [];

    public void SetMenuBtnsTex()
    {
        (SceneObject Button, string Picture)[] pictures =
        [
            (m_kBtnTroop, "BuDui"), (m_kBtnTech, "KeJi"), (m_kBtnSmriti, "ChuanCheng"), (m_kBtnLottery, "ChouKa"),
            (m_kBtnCard, "KaPian"), (m_kBtnAdvStar, "ShengXing"), (m_kBtnWeapon, "zhanqi"),
            (m_kBtnFactory, "icon_MainEquipment_Tex"), (m_kBtnRuneSystem, "icon_BingFu_Tex"), (m_kBtnSchool, "icon_ZhanYi_Tex"),
            (m_kConfigBtn, "ConfigIcon_Tex"), (m_kBtnMail, "YouJian"), (m_kBtnFriend, "HaoYou"), (m_kBtnChat, "ChatInkBrush_Tex"),
            (m_kBtnGuild, "GongHui"), (m_kBtnHero, "GuangKa"), (m_kBtnArena, "JingJi"), (m_kBtnDailyPlay, "RiChang"),
            (m_kActiveTask, "icon_task"), (m_kBtnCardDecompose, "FenJie"), (m_kBtnCardAdvance, "JinJie"),
            (m_kBtnAttendant, "SuiCong"), (m_kBtnCardUpgrade, "ShengJi"), (m_kBtnStone, "SiShengShi"),
            (m_kBtnDivination, "Zhangua"), (m_kBtnShop, "ShangDian"), (m_kBtnRemotePlayers, "CangKu"),
            (m_kActivityBtn, "HuoDong"), (m_kNormalGiftPackage, "JunBei"), (m_kBattleRecordCenter, "LuXiang"),
            (m_kRankBtn, "icon_PaiHang_Tex"), (m_kBtnAnn, "icon_Bulletin_Tex"), (m_kBtnReturn, "huigui"),
            (m_kBtnReCall, "yaoqinglaoyou"), (m_kBtnCustom, "zizhiwujiang"), (m_kBtnNewPlayer, "icon_NewPlayer_Tex"),
            (m_kBtnNewServer, "icon_NewServer_Tex"), (m_kBtnHoliday, "icon_ZhouNian_Tex"), (m_kBtnGlobalBoss, "icon_JiJie_Tex"),
            (m_kBtnOperationAct, "icon_Yunying_Huodong_Tex"), (m_kBtnMainActCustom, "Hefu"),
            (m_kBtnStrengthenPoint, "Bianqiang"), (m_kBtnGiftBag, "icon_gift_bag"), (m_kBtnService, "icon_service"),
            (m_kBtnUnlimitedResources, "icon_unlimited_resources"), (m_kBtnMonopoly, "ZhenLongQiJu_icon"),
            (m_kOpenServerRushBtn, "LongHuBang"), (m_kBtnKakaoRank, "KaKaoPaiHang"), (m_kBtnLine, "OrvelLine"),
            (m_kBtnFacebook, "Facebook_Tex"),
        ];
        foreach ((SceneObject button, string picture) in pictures)
        {
            Picture(button, "Icon", "UI/Main/" + picture);
        }

        Picture(m_kBtnFormation, "Icon", "UI/Icon/icon_zhenfa_zhenbu");
        Picture(m_kBtnHotReminder, "Tex_Icon", "UI/Main/icon_hotreminder_tex");
        Picture(m_kBtnLimit, "Bg", "UI/Texture/Bg/bg_di");
    }

    public void InitMenuBtns()
    {
        (ELimitIndex System, SceneObject Button, NDirection Bar, int Rank)[] buttons =
        [
            (ELimitIndex.LI_Troop, m_kBtnTroop, NDirection.ND_Down, 0),
            (ELimitIndex.LI_Tech, m_kBtnTech, NDirection.ND_Down, 1),
            (ELimitIndex.LI_Smriti, m_kBtnSmriti, NDirection.ND_Down, 2),
            (ELimitIndex.LI_CardLottery, m_kBtnLottery, NDirection.ND_Down, 3),
            (ELimitIndex.LI_Card, m_kBtnCard, NDirection.ND_Down, 4),
            (ELimitIndex.LI_AdvStar, m_kBtnAdvStar, NDirection.ND_Down, 5),
            (ELimitIndex.LI_Weapon, m_kBtnWeapon, NDirection.ND_Down, 6),
            (ELimitIndex.LI_Equipment, m_kBtnFactory, NDirection.ND_Down, 7),
            (ELimitIndex.LI_Rune_System, m_kBtnRuneSystem, NDirection.ND_Down, 8),
            (ELimitIndex.LI_School, m_kBtnSchool, NDirection.ND_Down, 9),
            (ELimitIndex.LI_Config, m_kConfigBtn, NDirection.ND_Down, 10),
            (ELimitIndex.LI_SystemLimit_Open, m_kBtnLimit, NDirection.ND_Left, 0),
            (ELimitIndex.LI_Mail, m_kBtnMail, NDirection.ND_Left, 1),
            (ELimitIndex.LI_Friend, m_kBtnFriend, NDirection.ND_Left, 2),
            (ELimitIndex.LI_Chat, m_kBtnChat, NDirection.ND_Left, 3),
            (ELimitIndex.LI_Guild, m_kBtnGuild, NDirection.ND_Left, 4),
            (ELimitIndex.LI_Hero, m_kBtnHero, NDirection.ND_Right, 0),
            (ELimitIndex.LI_Arena, m_kBtnArena, NDirection.ND_Right, 1),
            (ELimitIndex.LI_Manor, m_kBtnDailyPlay, NDirection.ND_Right, 2),
            (ELimitIndex.LI_ActiveTask, m_kActiveTask, NDirection.ND_Right, 3),
            (ELimitIndex.LI_CardDecompose, m_kBtnCardDecompose, NDirection.ND_Left, 4),
            (ELimitIndex.LI_Advance, m_kBtnCardAdvance, NDirection.ND_Left, 5),
            (ELimitIndex.LI_Attendant, m_kBtnAttendant, NDirection.ND_Right, 6),
            (ELimitIndex.LI_CardUpgrade, m_kBtnCardUpgrade, NDirection.ND_Down, 7),
            (ELimitIndex.LI_Stone, m_kBtnStone, NDirection.ND_Down, 8),
            (ELimitIndex.LI_Divination, m_kBtnDivination, NDirection.ND_Down, 9),
            (ELimitIndex.LI_BattleFormation, m_kBtnFormation, NDirection.ND_Down, 10),
        ];
        foreach ((ELimitIndex system, SceneObject button, NDirection bar, int rank) in buttons)
        {
            m_mapBtn[system] = new _ButtonInfo(system, button, bar, rank);
            ToStartLine(m_mapBtn[system]);
        }
    }

    public void UIListen()
    {
        (SceneObject Button, UIEventListener.BoolDelegate Press)[] presses =
        [
            (m_kBtnTask, OnBtnGoClick), (m_kBtnTroop, OnBtnTroopClick), (m_kBtnTech, OnBtnTechClick),
            (m_kBtnCard, OnCardBtnClick), (m_kBtnLottery, OnBtnLotteryClick), (m_kBtnFriend, OnBtnFriendClick),
            (m_kBtnHead, OnBtnHeadClick), (m_kActivityBtn, OnBtnActivityClick), (m_kNormalGiftPackage, OnNormalGiftPackage),
            (m_kBtnHotReminder, OnBtnHotReminderClick), (m_kBattleRecordCenter, OnBtnBattleRecordCenterClick),
            (m_kRankBtn, OnBtnRankClick), (m_kBtnAnn, OnBtnAnnClick), (m_kNavBtn, OnBtnNavClick),
            (m_kBtnMail, OnBtnMailClick), (m_kBtnRemotePlayers, OnBtnRemotePlayersClick), (m_kBtnArena, OnBtnArenaClick),
            (m_kBtnDailyPlay, OnBtnDailyPlayClick), (m_kBtnHero, OnBtnHeroClick), (m_kBtnShop, OnClickShop),
            (m_kBtnStrengthenPoint, ClickBtnStrengthen), (m_kButton, OnPanelClick), (m_kConfigBtn, OnConfig),
            (m_kBtnLimit, OnLimit), (m_kBtnSmriti, OnSmriti), (m_kBtnChat, OnBtnChat), (m_kBtnAdvStar, OnBtnAdvStar),
            (m_kBtnWeapon, OnBtnWeapon), (m_kBtnGuild, OnBtnGuild), (m_kBtnFactory, OnBtnFactory),
            (m_kBtnRuneSystem, OnBtnRuneSystem), (m_kBtnSchool, OnBtnSchool), (m_kBtnKakaoRank, OnBtnKakaoRank),
            (m_kBtnLine, OnBtnLine), (m_kBtnReturn, OnShowPlayerReturn), (m_kBtnReCall, OnShowPlayerReCall),
            (m_kBtnCustom, OnShowCustomCard), (m_kBtnNewPlayer, OnShowNewPlayer), (m_kBtnNewServer, OnShowNewServer),
            (m_kBtnHoliday, OnShowHoliday), (m_kBtnSixthAnniversary, OnSixthAnniversary),
            (m_kBtnOperationAct, OnClickOperationAct), (m_kBtnMainActCustom, OnClickMainCustomActivity),
            (m_kOpenServerRushBtn, OnBtnOpenServerRushClick), (m_kBtnFacebook, OnShowFaceBookUI),
        ];
        foreach ((SceneObject button, UIEventListener.BoolDelegate press) in presses)
        {
            UIEventListener.Get(button).onClick += go => press(go, false);
        }

        UIEventListener.Get(m_kActiveTask).onPress = OnActiveTask;
        UIEventListener.Get(m_kBtnGlobalBoss).onPress = OnGlobalBoss;

        (SceneObject Button, UIEventListener.VoidDelegate Click)[] clicks =
        [
            (m_kBtnToolbarExpand, onExpandBtnClick), (m_kBtnTeamTime, OnTeamBattle),
            (m_kBtnShowID, OnClickBtnShowID), (m_kBtnGiftBag, OnClickBtnGiftBag), (m_kBtnService, OnClickBtnService),
            (m_kBtnUnlimitedResources, OnClickBtnBtnUnlimitedResources), (m_kBtnMonopoly, OnClickBtnMonopoly),
        ];
        foreach ((SceneObject button, UIEventListener.VoidDelegate click) in clicks)
        {
            UIEventListener.Get(button).onClick += click;
        }

        SdkInterface? sdk = Game.Instance()?.GetSdk();
        m_kBtnKakaoRank.SetActive(CSVUtility.IsKakao());
        m_kBtnLine.SetActive(sdk?.GetChannelType() == LineChannel);
        m_kBtnFacebook.SetActive(UT_IniConfigSystem.Instance().GetIntValue("Audit", "SDK_Facebook", 0) == 1
            && sdk?.CallSdkMethodReturnBool("HasFacebook") == true);
    }

    private const int LineChannel = 1300;

    private static void Picture(SceneObject button, string child, string path) =>
        RenderUtility.LoadUITextureColored(button.Transform.FindChild(child)?.Owner.Get<UIPicture>(), path, true);
}
