using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The order in which features fill the demo account.</summary>
internal enum DemoStep
{
    Things,
    Troops,
    Progress,

    /// <summary>Everything else: by now the power is known and all systems are open.</summary>
    Company,
}

/// <summary>Accounts to look at the game with: one rich, one new, one at the beginning, one barred.</summary>
internal static class DemoAccounts
{
    public const int Channel = 0;

    private const int OfAnythingElse = 500;

    // The early account stands a little way into the second chapter.
    private const int EarlyWins = CampaignLevels.PerChapter + 2;
    private const int EarlyLevel = 17;

    private const string Rival = "rival";

    // Enough to try everything, in amounts that a title bar has room for.
    private static readonly Dictionary<ERewardType, int> _purse = new()
    {
        [ERewardType.RT_CardSoul] = 2_460_000,
        [ERewardType.RT_Money] = 128_400,
        [ERewardType.RT_Junling] = 26,
        [ERewardType.RT_LotCardCount] = 2,
        [ERewardType.RT_TechPower] = 18_000,
        [ERewardType.RT_Blood] = 6_500,

        // These are counted by what they are for, so nobody can own any of the plain row.
        [ERewardType.RT_WeaponItem] = 0,
        [ERewardType.RG_RESONANCE_CHIP] = 0,
        [ERewardType.RT_Jade] = 42_000,
    };

    // The same is true of these, but here each thing has a row of its own, or comes with what it belongs to.
    private static readonly HashSet<ERewardType> _onlyByThing =
    [
        ERewardType.RG_PSKILL_EXP, ERewardType.RG_REBEL_FATE_PIECE, ERewardType.RG_BATTLE_FORMATION_BOOK,
        ERewardType.RG_COMMON_BOX, ERewardType.RG_TIANMIN_PIECE,
    ];

    // Guides that a visitor who only looks around doesn't need; windows still explain themselves.
    private static readonly GUIDE_TYPE[] _earlyGuides =
        [GUIDE_TYPE.GT_STORY, GUIDE_TYPE.GT_BUZHEN, GUIDE_TYPE.GT_BUDUI, GUIDE_TYPE.GT_SKILL, GUIDE_TYPE.GT_BUDUI2];

    // A spearman and a rider beside the first general, and two archers behind them.
    private static readonly int[] _earlyRecruits = [414, 416, 415, 337];

    private static readonly Dictionary<string, Action<Turn>?> _accounts =
        new() { ["demo"] = MakeRich, ["early"] = MakeEarly, ["new"] = null, ["barred"] = null };

    public static bool Has(string user) => user == Rival || _accounts.ContainsKey(user);

    public static void Register(Routes routes) => routes.AtStart(Make, StartStep.Accounts);

    /// <summary>
    /// Removes the accounts, so that the next start creates new ones. Wars, guilds and rankings refer to their players, who stay
    /// and belong to nobody any more.
    /// </summary>
    public static void Remove(Database database)
    {
        var documents = new Documents(database);
        foreach (var user in _accounts.Keys.Append(Rival))
        {
            foreach (var player in Account.PlayerIds(documents.Get(Account.Key(Channel, user))))
            {
                var old = documents.Get(Players.Key(player)).Part<SCDataUser>();
                (old.uiUID, old.playername) = (Account.Nobodys, old.playername is { Length: > 0 } name ? $"{name}{player}" : null);
            }

            documents.Keep();
            documents.Save();
            database.Delete(Account.Key(Channel, user));
        }
    }

    /// <summary>
    /// Somebody as rich as the demo account, for a second window.
    /// He is made when he first logs in: most worlds never see him.
    /// </summary>
    public static void Welcome(Turn turn, string user, Account account)
    {
        if (turn.World.Options.IsLocal && user == Rival && account.players is null)
        {
            account.developer = true;
            MakeRich(turn.For(Account.Player(turn.World, account)), "Rival", 1);
        }
    }

    /// <summary>Makes the accounts that are missing.</summary>
    private static void Make(Turn turn)
    {
        if (!turn.World.Options.IsLocal)
        {
            return;
        }

        foreach (var (user, fill) in _accounts)
        {
            var account = Account.Of(turn.World, Channel, user);
            account.developer = true;
            if (account.players is null)
            {
                var player = Account.Player(turn.World, account);
                fill?.Invoke(turn.For(player));
                account.barredUntil = user == "barred" ? long.MaxValue : 0;
            }
        }
    }

    private static void MakeRich(Turn turn) => MakeRich(turn, "Demo", 0);

    private static void MakeRich(Turn turn, string name, int avatar)
    {
        var player = turn.Player;
        Name(turn, name, avatar);
        FillPurse(turn);
        turn.World.Routes.Demo.Run(turn, step => step < DemoStep.Company);
        Power.Record(player);
        Limits.OpenAll(player);
        Limits.Of(player).IntFlag = [Troops.Count, 100];
        turn.World.Routes.Demo.Run(turn, step => step == DemoStep.Company);
        Limits.OpenDue(turn);
    }

    private static void FillPurse(Turn turn)
    {
        foreach (var row in CSVResources.Instance().m_kItems.Values.Where(row =>
            !Rewards.IsThing(turn.World, (ERewardType)row.nType)
            && !(row.nSubType == 0 && _onlyByThing.Contains((ERewardType)row.nType))))
        {
            Assets.Add(turn.Player, (ERewardType)row.nType, _purse.GetValueOrDefault((ERewardType)row.nType, OfAnythingElse),
                row.nSubType);
        }
    }

    private static void MakeEarly(Turn turn)
    {
        Name(turn, "Early", 3);
        var (player, plan) = (turn.Player, Troops.Of(turn.Player).InUse);
        foreach (var (troop, card) in plan.troops!.Zip([CSVFirstCard.Instance().m_kItems.Values.First().nCardID, .. _earlyRecruits]))
        {
            troop.commandercardguid = Cards.Put(player, card, EarlyLevel).guid;
        }

        Placing.Tidy(player, plan);
        Campaign.WinFirst(player, EarlyWins, static level => CampaignLevels.AllStars - (level % 3));
        Story.CatchUp(player);
        Story.GuidesOf(player).nGuideData = _earlyGuides.Sum(static guide => 1 << (int)guide);
        Power.Record(player);
        Adventures.CatchUp(turn);
        Limits.OpenDue(turn);
    }

    private static void Name(Turn turn, string name, int avatar)
    {
        var user = turn.Player.User;
        (user.playername, user.avatarmodel, user.avatarInfo) = (name, avatar, Avatars.Default(avatar));
        Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_CreateRole_Time] = (int)turn.Now;
    }
}
