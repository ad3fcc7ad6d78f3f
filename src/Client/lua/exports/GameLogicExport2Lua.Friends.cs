using Client;
using Engine;
using Lua;
using velmorprotocol;

namespace Script;

/// <summary>Friends, and the players who could become some.</summary>
public static partial class GameLogicExport2Lua
{
    private const int MostProposed = 15;

    /// <summary>
    /// Some of the players in the rankings of a table, each once;
    /// with true as the second value, only those who aren't friends yet.
    /// </summary>
    public static int GetRankListByTypeTable(in LuaArguments a)
    {
        using var asked = a.Table(1);
        var kinds = asked.Pairs().Select(static kind => (int)ScriptValues.To(kind.Value, typeof(int))!);
        HashSet<int> seen = [unchecked((int)PlayerData.Instance().GetPlayerID())];
        if (a.Bool(2, false))
        {
            seen.UnionWith((Friends.GetMyFriendList(true) ?? []).Select(static friend => friend.iPlayerID));
        }

        var found = kinds.SelectMany(static kind => SYSRankingSystem.Instance().GetRankItems(kind)!)
            .Where(row => seen.Add(row.playerID)).ToList();
        var first = found.Count > MostProposed ? Chance.Range(0, found.Count - MostProposed) : 0;
        return a.ReturnTable(found.Skip(first).Take(MostProposed));
    }

    public static int GetFriendLineInfoStr(in LuaArguments a) => a.Return(((FriendData)a.Any(1)!).LastSeen);

    /// <summary>Keeps a conversation with a friend ready in the chat.</summary>
    public static void CreatFriendTalk(in LuaArguments a) =>
        SYSChat.Instance().AddChatRecords(SYSChat.ConversationWith(Friends.GetFriend(a.Int(1))!));
}
