/*
 * Times how the client works out the power of a large set of generals, and how it sorts them by
 * it. ArmyOfAServer starts a server without bots, fills the demo account with a random army and
 * serialises its state into messages. Run first initialises the client's systems, then hands them
 * these messages through the MessageDispatcher, and measures when the data is in place.
 */
using Client;
using Server;
using Shared;
using Workshop;

namespace Benchmarks;

/// <summary>The power of a full bag of generals in which every source counts, as the game works it out.</summary>
internal static class CardPower
{
    public static void Run()
    {
        PreviewGame.Use(new PreviewAssets(), "en");
        PlayerData.Instance().Init();
        SYSCardSystem.Instance().Init();
        SYSBuduiSystem.Instance().Init();
        SYSMagicWeapon.Instance().Init();
        SYSBagSystem.Instance().Init();
        SYSRuneSystem.Instance().Init();
        SysTrainingWarrior.Instance().Init();
        SYSSchool.Instance().Init();
        ArmyOfAServer().ForEach(static told =>
            MessageDispatcher.Instance().ProcessMsg((int)told.Id, new MemoryStream(told.Body)));
        // Runs once after the last message and before the first measure, so its work isn't timed.
        SYSBuduiSystem.Instance().Update();

        var cards = SYSCardSystem.Instance();
        var guids = cards.GetAllCardGuid();
        Measure.Time($"power of {guids.Count} generals", 5,
            () => guids.ForEach(guid => cards.GetCardAbility(guid, null, ECardAbility.CA_Zhanli, out _, null, 0)));

        var sorter = new CardSorter();
        sorter.AddDecomposeSorter();
        // Sorts a fresh copy in each round; sorting guids itself would give the later rounds a
        // list already in order.
        Measure.Time("sorting them by power", 10, () => sorter.Sort([.. guids], EFilterType.CFT_Normal));
    }

    /// <summary>
    /// Returns plain bytes, so the result can still be used after the host is disposed at the end
    /// of the method.
    /// </summary>
    private static List<(ProtocolType Id, byte[] Body)> ArmyOfAServer()
    {
        using var host = new Host(new ServerOptions { GamePort = 0, WebPort = 0, Bots = 0, Log = _ => { } });
        var told = new List<(ProtocolType, byte[])>();
        host.World.Ask(turn =>
        {
            var player = turn.World.Players.Find("Demo")!;
            // The fixed seed keeps the army the same from run to run, as far as the random choices
            // go. It must be made before the records below are taken from the player.
            new RandomArmy(player, new Random(1)).Make();
            Tell(ProtocolType.SC_LIMIT_ASSET, Limits.Of(player));
            Tell(ProtocolType.SC_MYCARDS, Cards.Of(player));
            Tell(ProtocolType.SC_MWEAPON_SYNC_WEAPON, Weapons.Of(player));
            Tell(ProtocolType.SC_ITEM_ASSET, Runes.Bag(player));
            Tell(ProtocolType.SC_SOLDIRES, Runes.Tech(player));
            Tell(ProtocolType.SC_TRANING_CARD_INFO, player.Part<velmorprotocol.TrainingCardInfo>());
            Tell(ProtocolType.SC_SCHOOL_INFO, School.Of(player));
            Tell(ProtocolType.SC_PLAN_TROOPS, Troops.Of(player).InUse);
            Tell(ProtocolType.SC_TROOPS, Troops.Of(player).InUse);
        });
        return told;

        // Serialises at once, so a message holds the player's state at the moment of the call.
        void Tell(ProtocolType id, object record) => told.Add((id, new velmorSerializer().Serialize(record).ToArray()));
    }
}
