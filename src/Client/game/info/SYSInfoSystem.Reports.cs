using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the platform is told about the player: reports, track events, achievements and shares.</summary>
public partial class SYSInfoSystem
{
    public enum SdkGameEvent { Create, Login, LvUp }

    private const int AchievementSeconds = 1200;

    /// <summary>True until the city has been loaded.</summary>
    public bool bFirstLogin = true;

    private static readonly HashSet<int> _achievementChannels = [750, 850, 851, 950, 951];

    private string m_strCreateCharName = "";
    private string[]? arrSDKTrackEventZhanliLevels;
    private string[]? arrSDKTrackEventStorys;
    private ulong m_nLoginStartTime;
    private int m_nOldForceValue;
    private int m_nOldTroopNum;
    private bool m_bSocialShared;
    private int m_nSocialShareReward;
    private bool m_bSocialInvited;
    private int m_nSocialInviteReward;
    private int[] nShareType = [0, 0];

    private static SCDataUser? User => PlayerData.Instance().GetDataObject<SCDataUser>(DataTypeIndex.DTI_User);

    private static bool HasAchievements =>
        Sdk is { } sdk && _achievementChannels.Contains(sdk.Data.ChannelType) && sdk.CallSdkMethodReturnBool("HasGoogleService");

    public void SubmitPlayerInfo(SdkGameEvent gameEvent, int nZhanli)
    {
        var server = SYSServerSystem.Instance().GetRealServerID();
        var guild = SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info;
        DebugEx.Log($"SDK GameEvent = {(int)gameEvent}");
        Sdk?.SubmitPlayerInfo(
            Text(User?.uiUID ?? 0),
            Text(User?.uiPlayerID ?? 0),
            User?.playername ?? "0",
            Text(GetZhanliLevel()),
            "0",
            Text(GetMoney()),
            Text(server),
            SYSServerSystem.Instance().GetServerNameByID(server),
            Text(nZhanli == 0 ? GetMaxZhanli() : nZhanli),
            guild is { id: not 0 } ? guild.name ?? "" : "0",
            0,
            0,
            0,
            (int)gameEvent);
    }

    public void SubmitPlayerInfoTVG(SdkGameEvent gameEvent, int nZhanli)
    {
        var server = SYSServerSystem.Instance().GetRealServerID();
        var power = nZhanli == 0 ? GetMaxZhanli() : nZhanli;
        DebugEx.Log($"TVG SDK GameEvent = {(int)gameEvent}");
        Sdk?.CallSdkMethod(
            "SubmitPlayerInfoTVG",
            (int)gameEvent,
            Text(User?.uiPlayerID ?? 0),
            gameEvent == SdkGameEvent.Create ? m_strCreateCharName : User?.playername ?? "0",
            Text(server),
            SYSServerSystem.Instance().GetServerNameByID(server),
            Text(GetZhanliLevel(power)),
            Text(power),
            Text(PlayerData.Instance().GetMaxOpenedIndex(0)),
            Text(GetMoney()),
            "0");
    }

    public bool CheckSubmitChannel() => true;

    public void SetCreateCharName(string strName) => m_strCreateCharName = strName;

    public string GetCreateCharName() => m_strCreateCharName;

    /// <summary>Sends the event that the settings name for a key in the player's language.</summary>
    public void SDKTrackEventIO(string strData)
    {
        var section = Game.Instance()?.Data?.GetCurrentLanguage(true) switch
        {
            ELanguage.ko => "AppsFlyer",
            ELanguage.zh_CN => "ZiZerUre",
            _ => null,
        };
        if (section is not null && UT_IniConfigSystem.Instance().Get(section, strData, out var value) && value.Length > 0)
        {
            Sdk?.CallSdkMethod("trackEvent", value);
            DebugEx.Log($"trackEvent:{strData}|{value}");
        }
    }

    /// <summary>For each level that the player rose by.</summary>
    public void SDKTrackEventIOZhanliLevel(int newLevel, int oldLevel)
    {
        for (var level = oldLevel + 1; level <= newLevel; level++)
        {
            Track("ZhanliLevelTag", "ZhanliLevel", ref arrSDKTrackEventZhanliLevels, level);
        }
    }

    public void SDKTrackEventIOStory(int nId) => Track("StoryTag", "Story", ref arrSDKTrackEventStorys, nId);

    public void SetFirstLogin(bool flag) => bFirstLogin = flag;

    public void SetLoginStartTime(ulong nTime)
    {
        if (!ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.AchievementIndex03, false))
        {
            m_nLoginStartTime = nTime;
        }
    }

    /// <summary>The achievement for time played.</summary>
    public void RecordLoginTime()
    {
        if (!bFirstLogin && m_nLoginStartTime != 0 && HasAchievements
            && UT_TimeSystem.Instance().GetServerTime() >= m_nLoginStartTime + AchievementSeconds)
        {
            Sdk?.CallSdkMethod("UnlockAchievement", 2);
            m_nLoginStartTime = 0;
        }
    }

    /// <summary>The achievements for power and troops.</summary>
    public void ListenAchievement()
    {
        if (!HasAchievements || Sdk is not { } sdk || !sdk.CallSdkMethodReturnBool("IsGoogleServiceAvailable"))
        {
            return;
        }

        var (power, troops) = (GetMaxZhanli(), PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_TroopCount));
        if (troops > 1 && troops != m_nOldTroopNum)
        {
            sdk.CallSdkMethod("UnlockAchievement", 1);
            m_nOldTroopNum = troops;
        }

        if (power >= 1000 && power != m_nOldForceValue)
        {
            sdk.CallSdkMethod("UnlockAchievement", power switch { < 5000 => 0, < 10000 => 3, _ => 4 });
            m_nOldForceValue = power;
        }
    }

    /// <summary>The device as the platform names it.</summary>
    public string GetMacInfo() => Sdk?.CallSdkMethodReturnString("TVGSdkIDFAOrIMEI") is { Length: > 0 } id ? id : "STUMB";

    public string GetMD5String(string strInput) => Md5Sum.Calc(strInput);

    /// <summary>The client runs under one of the American edition's channels.</summary>
    public bool IsDLXsdktype() => Game.Instance()?.IsDLXsdktype() ?? false;

    public bool CanSocialShare() => CSVChannelName.Instance().GetItem(Game.Instance()?.GetGameId() ?? 0) is { } channel
        && channel.sShareConfig.Trim() != "-1";

    public bool SetSocialShareType(int hideType, int shareType)
    {
        nShareType = [hideType, shareType];
        return true;
    }

    public int[] GetSocialShareType() => nShareType;

    public bool GetShared() => m_bSocialShared;

    public bool GetInvited() => m_bSocialInvited;

    public int GetShareIndex() => m_nSocialShareReward;

    public int GetInviteIndex() => m_nSocialInviteReward;

    /// <summary>The number by which friends find the player.</summary>
    public uint GetMyFriendID() =>
        unchecked(PlayerData.Instance().GetPlayerID() + (uint)PlayerData.Instance().GetCharAvatarID() * 100000000u);

    /// <summary>The friend number with a letter that betrays slips of the pen.</summary>
    public string GetInviteIDOnly() => WithCheckLetter(unchecked((int)GetMyFriendID()));

    internal static string WithCheckLetter(int number)
    {
        var text = Text(number);
        return text + (char)('A' + (number < 1 ? 0 : text.Sum(digit => digit - '0') % 26));
    }

    private void OnEventInvite()
    {
        if (ServerEvent?.intparam is not [var kind, var isDone, var reward, ..])
        {
            return;
        }

        if (kind == (int)ESocialFavour.Invited)
        {
            (m_bSocialInvited, m_nSocialInviteReward) = (isDone == 1, reward);
        }
        else
        {
            (m_bSocialShared, m_nSocialShareReward) = (isDone == 1, reward);
        }
    }

    private void Track(string prefixKey, string listKey, ref string[]? listed, int number)
    {
        const string Section = "SDKTrackEvent";
        if (UT_IniConfigSystem.Instance().Get(Section, prefixKey, out var prefix))
        {
            listed ??= UT_IniConfigSystem.Instance().GetText(Section, listKey).Split('|');
            if (listed.Contains(Text(number)))
            {
                SDKTrackEventIO(prefix + Text(number));
            }
        }
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
