using System.Collections;
using TVG;

namespace Client;

/// <summary>Starts the client systems in their fixed order, a step in each frame so that the start screen keeps moving.</summary>
public class GameSystemInitializer : TVG.Game.SystemInitializer
{
    /// <summary>Ends the systems that a new boot makes afresh. The others start again on what they have.</summary>
    public static readonly Action[] Releases =
    [
        GameGlobalData.Release,
        CupCountryInstance.Release,
        SYSActivitySystem.Release,
        SYSCupCountrySystem.Release,
        SYSGlobalBattleSystem.Release,
        SYSGuildAndGlobleInterface.Release,
        SYSGuildBattleSystem.Release,
        SYSRuneSystem.Release,
        SysAdventureEvent.Release,
        SYSAdventureSystem.Release,
        SYSArenaSystem.Release,
        SYSBagSystem.Release,
        SYSBattleArraySystem.Release,
        SYSBattleSystem.Release,
        SYSBroadcastSystem.Release,
        SYSBuduiSystem.Release,
        SYSBuzhen.Release,
        SYSCardSystem.Release,
        SYSChallengeSystem.Release,
        SYSChat.Release,
        SYSCompetitor.Release,
        SYSDate.Release,
        SYSDefeatGuideSystem.Release,
        SysDispatch.Release,
        SYSEquipmentSystem.Release,
        SYSEventSystem.Release,
        SYSFriendSystem.Release,
        SYSFriendSystemKK.Release,
        SYSFriendSystem_Line.Release,
        SYSGuild.Release,
        SYSGuildTeamBattleSystem.Release,
        SYSHoliday.Release,
        SYSJigsawSystem.Release,
        SYSJueXing.Release,
        SYSKungfuSystem.Release,
        SYSLevelSystem.Release,
        SYSLogin.Release,
        SYSLotteryCard.Release,
        SYSLuckyBag.Release,
        SYSMagicWeapon.Release,
        SYSMailSystem.Release,
        SYSMsgWaitSystem.Release,
        SYSNewPlayer.Release,
        SYSNoticeSystem.Release,
        SYSOther.Release,
        SYSPlayerReturn.Release,
        SYSRankingSystem.Release,
        SYSRemoteEventSystem.Release,
        SYSRemotePlayerSystem.Release,
        SYSRepeat.Release,
        SysResProduce.Release,
        SYSRuneLevel.Release,
        SYSRunePlan.Release,
        SYSSceneHelp.Release,
        SYSSchool.Release,
        SYSSensitiveWord.Release,
        SYSShopSystem.Release,
        SYSSingleArenaSystem.Release,
        SYSSMarket.Release,
        SYSTaskSystem.Release,
        SYSTeamBattleSystem.Release,
        SYSTopArenaSystem.Release,
        SysTrainingWarrior.Release,
        SYSYanwuBudui.Release,
        SYSYanwuBuzhen.Release,
        GameSystems.Release,
        UT_TimeSystem.Release,
        UT_IniConfigSystem.Release,
    ];

    public override IEnumerator InitProcess()
    {
        var game = Game.Instance()!;
        game.InitSystemProcess = 10;
        ConstString.InitStrings();
        yield return null;

        // A table bundle that an update has replaced is opened again.
        ResourceMgr.UnloadTextBundle("csv.uab");
        game.InitSystemProcess = 30;
        CsvManager.PreloadAssets();
        yield return null;

        UT_IniConfigSystem.Instance().Load("config");
        yield return null;

        ScriptMgr.Instance().Init("bootstrap");
        game.InitSystemProcess = 50;
        yield return null;

        game.InitNetModule();
        game.InitSystemProcess = 80;
        yield return null;

        InitSystems();
        game.InitSystemProcess = 100;
    }

    // Each registers its handlers here, so the order is the order in which they hear of a message.
    // A new system derives from GameSystem and needs no line here.
    private static void InitSystems()
    {
        _ = QualityManager.Instance();
        _ = DebugOutput.Instance();
        PlayerData.Instance().Init();
        UT_TimeSystem.Instance().Init();
        GameGlobalData.Instance().Init();
        SYSBagSystem.Instance().Init();
        TechSystem.Init();
        SYSBroadcastSystem.Instance().Init();
        SYSCardSystem.Instance().Init();
        SYSTaskSystem.Instance().Init();
        SYSInfoSystem.Instance().Init();
        SYSBattleSystem.Instance().Init();
        SysResProduce.Instance().Init();
        SYSAreaPathSystem.Instance().Init();
        SYSLevelSystem.Instance().Init();
        SYSLotteryCard.Instance().Init();
        SYSRemotePlayerSystem.Instance().Init();
        SYSDefeatGuideSystem.Instance().Init();
        SYSActivitySystem.Instance().Init();
        SYSSensitiveWord.Instance().Init();
        SYSFriendSystem.Instance().Init();
        SYSFriendSystemKK.Instance().Init();
        SYSShopSystem.Instance().Init();
        SYSArenaSystem.Instance().Init();
        SYSTopArenaSystem.Instance().Init();
        SYSNoticeSystem.Instance().Init();
        SYSChat.Instance().Init();
        SYSRemoteEventSystem.Instance().Init();
        SYSOther.Instance().Init();
        SYSChallengeSystem.Instance().Init();
        SYSServerMessage.Instance().Init();
        SYSMagicWeapon.Instance().Init();
        SYSSMarket.Instance().Init();
        SYSRankingSystem.Instance().Init();
        SYSOpenServerRewardSystem.Instance().Init();
        SYSGuild.Instance().Init();
        SYSCompetitor.Instance().Init();
        SYSTeamBattleSystem.Instance().Init();
        SysDispatch.Instance().Init();
        SysAdventureEvent.Instance().Init();
        SYSGuildBattleSystem.Instance().Init();
        SYSGlobalBattleSystem.Instance().Init();
        SYSBuduiSystem.Instance().Init();
        SYSEquipmentSystem.Instance().Init();
        SYSGuildTeamBattleSystem.Instance().Init();
        SYSFriendSystem_Line.Instance().Init();
        SYSCupCountrySystem.Instance().Init();
        SysTrainingWarrior.Instance().Init();
        GameSystems.InitNow(SYSGiftPackageSystem.Instance());
        SYSMailSystem.Instance().Init();
        SYSJueXing.Instance().Init();
        SYSPlayerReturn.Instance().Init();
        SYSNewPlayer.Instance().Init();
        SYSHoliday.Instance().Init();
        SYSKungfuSystem.Instance().Init();
        SYSRuneLevel.Instance().Init();
        SYSRuneSystem.Instance().Init();
        SYSBattleArraySystem.Instance().Init();
        GameSystems.InitNow(SYSPlayerAvatarIconSystem.Instance());
        SYSDate.Instance().Init();
        SYSSchool.Instance().Init();
        SYSBanditSystem.Instance().Init();
        SYSJigsawSystem.Instance().Init();
        SYSRunePlan.Instance().Init();
        SYSLuckyBag.Instance().Init();
        SYSSingleArenaSystem.Instance().Init();
        SYSGlobalBossSystem.Instance().Init();
        SYSRedPoint.Instance().Init();
        GameSystems.Init();
    }
}
