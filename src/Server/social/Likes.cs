using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Players like what others say to newcomers, each of them once a day.</summary>
internal static class Likes
{
    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.InCity, Send);
        routes.EachDay(Send);
    }

    public static void Give(Turn turn, int target)
    {
        var other = turn.World.Players.Find(target);
        Refusal.Unless(other is { HasCharacter: true } && other != turn.Player, Refusal.NoSuchPlayer);
        var today = Daily.Part<LikedToday>(turn).players;
        Refusal.Unless(!today.Contains(target), "UI_Chat_Like_Same_Person");
        Refusal.Unless(today.Count < ChatRules.Setting("MaxLikeCount", ChatRules.LikesADay), "UI_Chat_Like_Limit");
        today.Add(target);
        turn.Send(ProtocolType.SC_THUMBS_UP, new ThumbsUp { iType = (int)ELikes.Added, kPlayerList = [(uint)target] });
        turn.For(other).Send(ProtocolType.SC_THUMBS_UP,
            new ThumbsUp { iType = (int)ELikes.Added, iTotalThumbsUp = ++other.Part<LikesReceived>().total });
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_THUMBS_UP, new ThumbsUp
    {
        iType = (int)ELikes.All,
        kPlayerList = [.. Daily.Part<LikedToday>(turn).players.Select(id => (uint)id)],
        iTotalThumbsUp = turn.Player.Look<LikesReceived>().total,
    });

    private sealed class LikedToday
    {
        public List<int> players = [];
    }

    private sealed class LikesReceived
    {
        public int total;
    }
}
