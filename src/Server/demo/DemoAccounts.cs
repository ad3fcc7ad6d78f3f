using Shared;

namespace Server;

/// <summary>Accounts to look at the game with: one rich, one new, one at the beginning, one barred.</summary>
internal static class DemoAccounts
{
    private const int Level = 60;
    private const int Generals = 40;
    private const int Plenty = 2_000_000;
    private const int Power = 25000;

    private static readonly Dictionary<string, Action<Turn>?> accounts = new() { ["demo"] = MakeRich, ["early"] = MakeEarly, ["new"] = null, ["barred"] = null };

    /// <summary>Removes the accounts and their players, so that the next start makes them anew.</summary>
    public static void Remove(Database database)
    {
        var documents = new Documents(database);
        foreach (var user in accounts.Keys)
        {
            foreach (var player in Account.PlayerIds(documents, 0, user))
            {
                database.Delete(Players.Key(player));
            }

            database.Delete(Account.Key(0, user));
        }
    }

    /// <summary>Makes the accounts that are missing.</summary>
    public static void Make(Turn turn)
    {
        foreach (var (user, fill) in accounts)
        {
            if (Account.Of(turn.World, 0, user) is { players: null } account)
            {
                var player = Account.Player(turn.World, account);
                fill?.Invoke(turn.For(player));
                account.barredUntil = user == "barred" ? long.MaxValue : 0;
            }
        }
    }

    private static void MakeRich(Turn turn)
    {
        var player = turn.Player;
        Name(player, "Demo", 0);
        Reserved.Of(player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = Power;
        Limits.OpenAll(player);
        Limits.Of(player).IntFlag = [Troops.Count, 100];

        var assets = Assets.Of(player);
        assets.stars = assets.cardsoul = assets.money = assets.nTechPower = assets.nGoldCoin = assets.nSilverCoin = assets.nJade = assets.nBlood = Plenty;
        assets.nMilitaryOrder = assets.nGoldKey = assets.nSilverKey = assets.nSmritiReel = 500;
        assets.nStone = [Plenty, Plenty, Plenty, Plenty];

        foreach (var general in CSVCard.Instance().m_kItems.Values.Where(card => card.nOnlyAvatar == 0).OrderByDescending(card => card.nQuality).Take(Generals))
        {
            Cards.Put(player, general.id, Level);
        }

        foreach (var (troop, card) in Troops.Of(player).InUse.troops!.Zip(Cards.Of(player).cards!))
        {
            troop.commandercardguid = card.guid;
        }

        var levels = Campaign.Of(player);
        var reached = levels.normalopen!.Count * 2 / 3;
        levels.normalopen = [.. levels.normalopen.Select((_, level) => level <= reached ? 1 : 0)];
        levels.normalstars = [.. levels.normalstars!.Select((_, level) => level >= reached ? 0 : (level % 3) + 1)];

        Story.Of(player).finishedtaskid = CSVStory.Instance().m_kItems.Values.Where(row => row.nSaveAnchor == 1).Select(row => row.id).DefaultIfEmpty(0).Max();
        Story.GuidesOf(player).nGuideData = -1;
        Friends.Of(player).AddRange(turn.World.Players.All.Where(other => other.IsBot).Take(15).Select(other => other.Id));
        for (var letter = 1; letter <= 12; letter++)
        {
            Mails.Put(turn, player, "Old Ke", $"Ferry report {letter}", "The river is where it was. The beam is still under the nets. Nobody has asked.", [.. Enumerable.Range(0, letter % 3).Select(_ => new velmorprotocol.OneAttachment { iType = (int)ERewardType.RT_CardSoul, iCount = 100 * letter })]);
        }
    }

    private static void MakeEarly(Turn turn)
    {
        Name(turn.Player, "Early", 3);
        if (CSVFirstCard.Instance().m_kItems.Values.FirstOrDefault() is { } first)
        {
            Troops.Of(turn.Player).InUse.troops![0].commandercardguid = Cards.Put(turn.Player, first.nCardID).guid;
        }
    }

    private static void Name(Player player, string name, int avatar) =>
        (player.User.playername, player.User.avatarmodel, player.User.avatarInfo) = (name, avatar, Avatars.Default(avatar));
}
