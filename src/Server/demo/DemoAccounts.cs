using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Accounts to look at the game with: one rich, one new, one at the beginning, one barred.</summary>
internal static class DemoAccounts
{
    private const int Level = 60;
    private const int FriendsMade = 15;
    private const int FriendsAsking = 3;
    private const int Letters = 12;
    private const int GuildMembers = 20;
    private const int GuildApplicants = 3;
    private const int SoldOutPlace = 2;
    private const int OfAnythingElse = 500;

    // Enough to try everything, in amounts that a title bar has room for.
    private static readonly Dictionary<ERewardType, int> _purse = new()
    {
        [ERewardType.RT_CardSoul] = 2_460_000,
        [ERewardType.RT_Money] = 128_400,
        [ERewardType.RT_Junling] = 26,
        [ERewardType.RT_LotCardCount] = 2,
        [ERewardType.RT_TechPower] = 18_000,
        [ERewardType.RT_Blood] = 6_500,
        [ERewardType.RT_Jade] = 42_000,
    };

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
            var account = Account.Of(turn.World, 0, user);
            account.developer = true;
            if (account.players is null)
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
        Streets.Of(player).iMapID = Streets.Capital;
        FillPurse(player);
        FillBags(turn);
        FillTroops(turn);
        FillCampaign(player);
        FillSchool(turn);
        FillCompany(turn);
        Power.Record(player);
        FillGuild(turn);
        Markets.SellOut(turn, SoldOutPlace);
        Limits.OpenAll(player);
        Limits.Of(player).IntFlag = [Troops.Count, 100];
    }

    private static void FillPurse(Player player)
    {
        foreach (var row in CSVResources.Instance().m_kItems.Values.Where(row => !Rewards.IsThing((ERewardType)row.nType)))
        {
            Assets.Add(player, (ERewardType)row.nType, _purse.GetValueOrDefault((ERewardType)row.nType, OfAnythingElse), row.nSubType);
        }

        var materials = Weapons.Materials(player);
        (materials.Ticket, materials.Stone, materials.StoneMid, materials.StoneSuper) = (40, 2400, 900, 300);
        (materials.Wood, materials.WoodMid, materials.WoodSuper) = (2200, 850, 260);
    }

    // Friends, some who would like to be, and letters: the older ones read, one of them half emptied.
    private static void FillCompany(Turn turn)
    {
        var player = turn.Player;
        var bots = turn.World.Players.Bots.Take(FriendsMade + FriendsAsking).ToList();
        bots.Take(FriendsMade).ToList().ForEach(friend => Friends.Join(player, friend));
        bots.Skip(FriendsMade).ToList().ForEach(asker => Friends.Knock(asker, player));
        foreach (var (age, row) in CSVMail.Instance().m_kItems.Values.Where(row => !(row.strTitle + row.strText).Contains('{')).Take(Letters).Index())
        {
            var mail = Mails.Put(turn, row.id);
            mail.ulSendTime -= (ulong)(age * 7 * 3600);
            (mail.iReadFlag, mail.iGainFlag) = (age < Letters / 2 ? 0 : 1, age == Letters / 2 ? 1 : 0);
        }

        foreach (var row in CSVAvatar.Instance().m_kItems.Values.Where(row => row.nDurationTime == 0 && row.id % 4 != 0))
        {
            Avatars.Add(turn, row.id);
        }
    }

    // The first guild, so that a demo player made anew takes over what the last one left.
    private static void FillGuild(Turn turn)
    {
        var bots = turn.World.Players.Bots.ToList();
        var guild = BotGuilds.Found(turn, BotGuilds.Demos, [turn.Player, .. bots.Take(GuildMembers - 1)]);
        guild.applicants = [.. bots.TakeLast(GuildApplicants).Where(bot => Guilds.Of(turn.World, bot) is null).Select(bot => bot.Id)];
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

    // Three plans with other commanders each; their followers and weapons are the same.
    private static void FillTroops(Turn turn)
    {
        var (player, own) = (turn.Player, Troops.Of(turn.Player));
        own.plans = [.. Enumerable.Range(0, 4).Select(Troops.NewPlan)];
        own.plans[1].planname = turn.World.Texts["plan"];
        var fives = Cards.Of(player).cards!.Chunk(Troops.Count).ToList();
        foreach (var (plan, commanders) in own.plans.Take(3).Zip(fives))
        {
            var weapons = Weapons.Of(player).weapons!.ToList();
            foreach (var (index, troop) in plan.troops!.Index())
            {
                var bears = CSVCard.Instance().GetItem(commanders[index].cardID)!.arrWeaponType;
                var weapon = weapons.First(weapon => bears.Contains(CSVMagicWeapon.Instance().GetItem(weapon.csvID)!.nType));
                weapons.Remove(weapon);
                (troop.commandercardguid, troop.magicweaponguid) = (commanders[index].guid, weapon.guid);
                (troop.xianfengcardguid, troop.junshicardguid, troop.fujiangcardguid) = (fives[3][index].guid, fives[4][index].guid, fives[5][index].guid);
            }
        }
    }

    // Two thirds of the way, with stars here and there.
    private static void FillCampaign(Player player)
    {
        Campaign.WinFirst(player, Campaign.Of(player).normalopen!.Count * 2 / 3, level => (level % 3) + 1);
        Story.Of(player).finishedtaskid = CSVStory.Instance().m_kItems.Values.Where(row => row.nSaveAnchor == 1).Select(row => row.id).SkipLast(1).DefaultIfEmpty(0).Max();
        Story.GuidesOf(player).nGuideData = -1;
    }

    private static void FillSchool(Turn turn)
    {
        var player = turn.Player;
        School.Of(player).iLevel = 3;
        School.Books(player).kTrainingBookInfo = [.. CSVTrainingBookInfo.Instance().m_kItems.Values.Select(row => new TrainingBookData { iBookID = row.id, iCount = 1 + (row.id % 3) })];
        foreach (var soldiers in Runes.Tech(player).soldires!)
        {
            (soldiers.level, soldiers.itemsLevel) = (3, [3, 2, 2, 1]);
        }

        foreach (var (index, unit) in School.Estates(player).arrUnit!.Index())
        {
            unit.iLevel = Math.Max(0, 5 - index);
            (unit.bValid, unit.harvesttime) = unit.iLevel == 0 ? (0, 0) : (1, turn.Now - (unit.iLevel * 3600));
        }
    }

    private static void MakeEarly(Turn turn)
    {
        Name(turn.Player, "Early", 3);
        if (CSVFirstCard.Instance().m_kItems.Values.FirstOrDefault() is { } first)
        {
            Troops.Of(turn.Player).InUse.troops![0].commandercardguid = Cards.Put(turn.Player, first.nCardID).guid;
        }

        Campaign.WinFirst(turn.Player, 2, level => 3 - level);
        Story.CatchUp(turn.Player);
        Power.Record(turn.Player);
        Limits.OpenDue(turn);
    }

    private static void Name(Player player, string name, int avatar) =>
        (player.User.playername, player.User.avatarmodel, player.User.avatarInfo) = (name, avatar, Avatars.Default(avatar));
}
