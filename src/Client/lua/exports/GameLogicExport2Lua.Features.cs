using Client;
using Engine;
using Lua;
using Shared;
using velmorprotocol;

namespace Script;

public static partial class GameLogicExport2Lua
{
    public static int GetZhanliTitle(in LuaArguments a) => a.Return(Info.GetZhanliTitle(a.Int(1)));

    public static int GetZhanliLevelTitle(in LuaArguments a) => a.Return(Info.GetZhanliLevelTitle(a.Int(1)));

    public static int GetMyZhanliLevel(in LuaArguments a) => a.Return(Info.GetZhanliLevel());

    public static int GetMyMaxZhanli(in LuaArguments a) => a.Return(Info.GetMaxZhanli());

    public static int GetActivityByShowType(in LuaArguments a) =>
        a.Return(SYSActivitySystem.Instance().GetActivityByShowType((EActivityShowType)a.Int(1)));

    public static int GetDefultAvatar(in LuaArguments a) => a.Return(Avatars.GetDefultAvatar(a.Int(1), a.Int(2)));

    public static int GetSelfAvatarData(in LuaArguments a) => a.Return(Avatars.GetSelfAvatarData());

    public static int FillSelfAvatar(in LuaArguments a) => a.Return(Avatars.FillSelfAvatar(a.Int(1), a.Int(2), a.Int(3)));

    public static int FillSelfAvatarForPhp(in LuaArguments a) => a.Return(Avatars.FillSelfAvatarForPhp(a.Text(1), a.Int(2, 1)));

    public static int ParseSelfAvatarForPhp(in LuaArguments a) => a.Return(Avatars.ParseSelfAvatarForPhp(a.Any(1) as SelfAvatar));

    public static int ValidSelfAvatar(in LuaArguments a) => a.Return(Avatars.ValidSelfAvatar(a.Any(1) as SelfAvatar));

    public static void ReqFriendInfo(in LuaArguments a) => Friends.ReqFriendInfo(a.Int(1), a.Bool(2, false));

    public static int GetMyFriendList(in LuaArguments a) => a.ReturnTable(Friends.GetMyFriendList(a.Bool(1)) ?? []);

    public static int IsFriend(in LuaArguments a) => a.Return(Friends.IsFriend(a.Int(1)));

    public static void AddFriend(in LuaArguments a) => Friends.ReqAddByFriendID(a.Int(1), a.Int(2));

    public static void ShowGuildUI(in LuaArguments a) => SYSGuild.Instance().ShowGuildUI(a.Bool(1));

    /// <summary>Known once the guild's members have been asked for.</summary>
    public static int IsGuildPresident(in LuaArguments a) => a.Return(SYSGuild.Instance().GetGuildMember()?.members?
        .FindLast(static member => member.uid == PlayerData.Instance().GetPlayerID())
        is { title: (uint)EGuildTitleType.GUILD_TITLE_MASTER });

    public static int CanShare(in LuaArguments a) => a.Return(ELimitIndex.LI_Share.IsOpen() && Info.CanSocialShare());

    public static int GetSysResProduceHasNotice(in LuaArguments a) => a.Return(SysResProduce.Instance().HasNotice());

    public static int GetSysDispatchHasAskOrNotice(in LuaArguments a) => a.Return(SysDispatch.Instance().HasAskOrNotice());

    public static int GetSysRuneLevelHasNotice(in LuaArguments a) => a.Return(SYSRuneLevel.Instance().HasNotice());

    public static void ShowRuneLevel(in LuaArguments a) => SYSRuneLevel.Instance().ShowRuneLevel(a.Int(1));

    public static void NavToNPC(in LuaArguments a) => CityHelper.WalkTo(a.Int(1));

    /// <summary>Whether a window has anything to offer yet.</summary>
    public static int HasWindow(in LuaArguments a) => a.Return(SystemWindows.Offers((FULLSCREENUI)a.Int(1)));

    public static void ShowCupTeam(in LuaArguments a) => UIManager.Instance().ShowCupTeam();

    /// <summary>Without a second value the state is asked for; any second value reports the guide as finished.</summary>
    public static int GetOrSetGuildeFinish(in LuaArguments a)
    {
        if (a.Count < 2)
        {
            return a.Return(PlayerData.Instance().IsGuideFinish(a.Int(1)));
        }

        Running().GetNetMsgSender()?.Send(
            new CSFinishGuide { prototype = (int)ProtocolType.CS_FINISH_GUIDE, eGuideType = a.Int(1) },
            ProtocolType.CS_FINISH_GUIDE);
        return 0;
    }

    public static int GetPlayerServerID(in LuaArguments a) => a.Return(SYSServerSystem.Instance().GetRealServerID());

    public static int GetPlayerLoginDays(in LuaArguments a) => a.Return(PlayerData.Instance().m_iLoginDays);

    public static int GetServerOpenDayByID(in LuaArguments a) =>
        a.Return(SYSServerSystem.Instance().GetServerOpenDayByID(a.Int(1)));

    public static int GetSubtracDay(in LuaArguments a) => a.Return(Info.GetSubtracDay(a.Long(1), a.Long(2)));

    public static int GetConfigBool(in LuaArguments a) =>
        a.Return(ConfigSystem.Instance().GetBool((ConfigSystem.ConfigType)a.Int(1), a.Bool(2)));

    public static void SetConfigBool(in LuaArguments a) =>
        ConfigSystem.Instance().SetBool((ConfigSystem.ConfigType)a.Int(1), a.Bool(2));

    /// <summary>0 for a bag that wasn't earned.</summary>
    public static int GetCashGiftExpireTime(in LuaArguments a) =>
        a.Return(unchecked((int)SYSGiftPackageSystem.Instance().expireCashGiftDic.GetValueOrDefault((uint)a.Int(1))));

    public static int GetRealMoneyTex(in LuaArguments a) => a.Return(SYSShopSystem.Instance().GetRealMoneyTex());

    public static void QuitGame(in LuaArguments a) => GameLoop.Quit();

    public static void QuitGameNew(in LuaArguments a)
    {
        if (a.Bool(1))
        {
            Running().OnRequestQuitGame();
        }
    }

    private static SYSPlayerAvatarIconSystem Avatars => SYSPlayerAvatarIconSystem.Instance();

    private static SYSFriendSystem Friends => SYSFriendSystem.Instance();
}
