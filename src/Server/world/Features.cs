namespace Server;

/// <summary>Every feature that answers messages, and what begins with the world.</summary>
internal static class Features
{
    public static void Register(Routes routes)
    {
        Login.Register(routes);
        Characters.Register(routes);
        Limits.Register(routes);
        Bags.Register(routes);
        Reserved.Register(routes);
        Power.Register(routes);
        Cards.Register(routes);
        Troops.Register(routes);
        Streets.Register(routes);
        Avatars.Register(routes);
        Campaign.Register(routes);
        Story.Register(routes);
        Adventures.Register(routes);
        Shop.Register(routes);
        Offers.Register(routes);
        GiftPackages.Register(routes);
        Markets.Register(routes);
        Draws.Register(routes);
        Rankings.Register(routes);
        Mails.Register(routes);
        Chat.Register(routes);
        Friends.Register(routes);
        Guilds.Register(routes);
        Wars.Register(routes);
        Activities.Register(routes);
        Commands.Register(routes);
    }

    public static void Start(Turn turn)
    {
        turn.World.Players.Load(turn.World.Options.Log);
        ServerClock.Start(turn);
        Orders.Start(turn);
        Bots.Start(turn);
        if (turn.World.Options.IsLocal)
        {
            DemoAccounts.Make(turn);
        }
    }
}
