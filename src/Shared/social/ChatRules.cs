using System.Globalization;

namespace Shared;

/// <summary>What the chat's channels ask of those who speak in them.</summary>
public static class ChatRules
{
    /// <summary>Of <see cref="ERewardType.RG_NORMAL"/>: what a line to all countries or servers costs.</summary>
    public const int Flyer = 69;

    public const int LongestLine = 100;

    /// <summary>One pause for all the channels that have one.</summary>
    public const int SecondsBetween = 21;

    public const int WorldPower = 4900, CountryPower = 20700, NewcomerPower = 50000;
    public const int FlyersToAllServers = 10, LikesADay = 50;

    /// <summary>Why the server refuses a line.</summary>
    public enum ErrorState { ChatCD = 1, LevelLimit, WorldChatUsedOut, FriendOffLine, NotFriend, ServerBusy }

    public static bool HasPause(EChatMsgType channel) =>
        channel is EChatMsgType.CMT_World or EChatMsgType.CMT_Country or EChatMsgType.CMT_Kungfu
            or EChatMsgType.CMT_AllCountry or EChatMsgType.CMT_Date or EChatMsgType.CMT_Global_World
            or EChatMsgType.CMT_NewPlayer;

    /// <param name="setting">Reads the operators' number of a section and a key, or gives the usual one.</param>
    public static int LeastPower(EChatMsgType channel, Func<string, string, int, int> setting) => channel switch
    {
        EChatMsgType.CMT_World or EChatMsgType.CMT_Global_World => setting("Chat", "ZhanliLimit", WorldPower),
        EChatMsgType.CMT_Country or EChatMsgType.CMT_AllCountry => setting("CupCountry", "ZhanliLimit", CountryPower),
        _ => 0,
    };

    /// <inheritdoc cref="LeastPower"/>
    public static int Flyers(EChatMsgType channel, Func<string, string, int, int> setting) => channel switch
    {
        EChatMsgType.CMT_AllCountry => 1,
        EChatMsgType.CMT_Global_World => setting("Chat", "GlobalCost", FlyersToAllServers),
        _ => 0,
    };

    /// <summary>The numbers of a private line that only goes with a gift: nobody has to read or answer it.</summary>
    public static List<int> WithAGift => [1];

    public static bool IsWithAGift(velmorprotocol.ChatMsg line) =>
        line.iChatType == (int)EChatMsgType.CMT_Friend && line.iParams is [1, ..];

    /// <summary>A number of CSVMiscConfig, whose rows are found by the hash of their name.</summary>
    public static int Setting(string name, int usual) =>
        CSVMiscConfig.Instance().GetItem(unchecked((int)name.Aggregate(2166136261u,
            (hash, letter) => (hash ^ letter) * 16777619))) is { } row
        && int.TryParse(row.strConfig, CultureInfo.InvariantCulture, out var value) ? value : usual;
}
