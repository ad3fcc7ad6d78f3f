using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Accounts to look at the game with: one rich, one new, one at the beginning, one barred.</summary>
internal static class DemoAccounts
{
    private const int Plenty = 2_000_000;
    private const int Power = 25000;
    private const int Level = 60;
    private const int FriendsMade = 15;

    private static readonly Dictionary<string, Action<Turn>?> _accounts = new() { ["demo"] = MakeRich, ["early"] = MakeEarly, ["new"] = null, ["barred"] = null };

    /// <summary>Removes the accounts and their players, so that the next start makes them anew.</summary>
    public static void Remove(Database database)
    {
        var documents = new Documents(database);
        foreach (var user in _accounts.Keys)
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
        foreach (var (user, fill) in _accounts)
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
        foreach (var row in CSVResources.Instance().m_kItems.Values.Where(row => !Rewards.IsThing((ERewardType)row.nType)))
        {
            Assets.Add(player, (ERewardType)row.nType, Plenty, row.nSubType);
        }

        FillBags(turn);
        FillTroops(player);
        FillCampaign(player);
        FillSchool(player);
        foreach (var friend in turn.World.Players.All.Where(other => other.IsBot && other.HasCharacter).Take(FriendsMade).ToList())
        {
            Friends.Join(player, friend);
        }

        for (var letter = 1; letter <= 12; letter++)
        {
            Mails.Put(turn, player, "Old Ke", $"Ferry report {letter}", "The river is where it was. The beam is still under the nets. Nobody has asked.", [.. Enumerable.Range(0, letter % 3).Select(_ => new OneAttachment { iType = (int)ERewardType.RT_CardSoul, iCount = 100 * letter })]);
        }
    }

    // Every general, best first, some grown further than others; weapons and runes of every kind.
    private static void FillBags(Turn turn)
    {
        var player = turn.Player;
        var generals = CSVCard.Instance().m_kItems.Values.OrderBy(row => row.nUncommon).ThenByDescending(row => row.nQuality).ToList();
        foreach (var (index, row) in generals.Index())
        {
            var card = Cards.Put(player, row.id, Math.Max(1, Level - (index / 2)), row.nQuality < 5 ? index % 3 : 0);
            card.locked = index % 10 == 0;
        }

        foreach (var (index, row) in CSVMagicWeapon.Instance().m_kItems.Values.OrderByDescending(row => row.nQuality).Index())
        {
            var weapon = Weapons.Put(player, row.id, turn.Random);
            (weapon.locked, weapon.enhanceLev) = (index % 7 == 0, index % 5);
        }

        foreach (var row in CSVRune.Instance().m_kItems.Values.OrderByDescending(row => row.nQuality).Take(80))
        {
            Runes.Put(player, row.id, turn.Random);
        }

        player.Part<EquipmentAsset>().AssetData = [.. CSVEquipment.Instance().m_kItems.Values.Where(row => row.nStar == 1).Take(8).Select(row => new EquipmentAssetData { EquipmentTypeID = row.id, AttributeLevel = [1, 1, 1, 0] })];
    }

    // Three plans filled with other generals each, and one empty.
    private static void FillTroops(Player player)
    {
        var own = Troops.Of(player);
        own.plans = [.. Enumerable.Range(0, 4).Select(Troops.NewPlan)];
        own.plans[1].planname = "Bridge";
        var leaders = Cards.Of(player).cards!.Chunk(Troops.Count);
        foreach (var (plan, cards) in own.plans.Take(3).Zip(leaders))
        {
            foreach (var ((troop, card), weapon) in plan.troops!.Zip(cards).Zip(Weapons.Of(player).weapons!))
            {
                (troop.commandercardguid, troop.magicweaponguid) = (card.guid, weapon.guid);
            }
        }
    }

    // Two thirds of the way, with stars here and there.
    private static void FillCampaign(Player player)
    {
        var levels = Campaign.Of(player);
        var reached = levels.normalopen!.Count * 2 / 3;
        levels.normalopen = [.. levels.normalopen.Select((_, level) => level <= reached ? 1 : 0)];
        levels.normalstars = [.. levels.normalstars!.Select((_, level) => level >= reached ? 0 : (level % 3) + 1)];
        Story.Of(player).finishedtaskid = CSVStory.Instance().m_kItems.Values.Where(row => row.nSaveAnchor == 1).Select(row => row.id).DefaultIfEmpty(0).Max();
        Story.GuidesOf(player).nGuideData = -1;
    }

    private static void FillSchool(Player player)
    {
        School.Of(player).iLevel = 3;
        School.Books(player).kTrainingBookInfo = [.. CSVTrainingBookInfo.Instance().m_kItems.Values.Select(row => new TrainingBookData { iBookID = row.id, iCount = 1 + (row.id % 3) })];
        foreach (var soldiers in Runes.Tech(player).soldires!)
        {
            (soldiers.level, soldiers.itemsLevel) = (3, [3, 2, 2, 1]);
        }

        foreach (var (index, unit) in School.Estates(player).arrUnit!.Index())
        {
            unit.iLevel = Math.Min(index, 5);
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
