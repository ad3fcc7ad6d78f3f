namespace Server;

/// <summary>The demo account has friends, and some who would like to be.</summary>
internal static class DemoFriends
{
    private const int FriendsMade = 15;
    private const int FriendsAsking = 3;

    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Company, Fill);

    private static void Fill(Turn turn)
    {
        var player = turn.Player;

        // The first ones walk about in the city, where strangers are to be met.
        var bots = turn.World.Players.Bots.TakeLast(FriendsMade + FriendsAsking).ToList();
        bots.Take(FriendsMade).ToList().ForEach(friend => Friends.Join(player, friend));
        bots.Skip(FriendsMade).ToList().ForEach(asker => Friends.Knock(asker, player));
    }
}
