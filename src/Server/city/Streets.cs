using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The city's maps, where players see each other walk.</summary>
internal static class Streets
{
    public const int Capital = 3;
    public const int Maps = 3;
    private const int FirstMap = 2;

    // The camp of those who fight the boss. Nobody lives there: a player's own place stays in the town that he came from.
    private const int Camp = 17;

    // No map is nearly as wide.
    private const float Edge = 1000;
    private const int PerMessage = 20;

    public static void Register(Routes routes)
    {
        routes.On<CSMove>(ProtocolType.CS_MOVE, Move);
        routes.On<GameEvent>(ProtocolType.CS_REQ_REMOTEPLAYER_DETAILEDINFO, SendDetails);
        routes.AtLogin(LoginStep.Company, turn => turn.Send(ProtocolType.SC_POSITION_ASSET_INFO, Of(turn.Player)));
        routes.AtLogin(LoginStep.InCity, Enter);
        routes.AtLeaving(turn => Leave(turn, turn.Player));
    }

    public static SCPositionAsset Of(Player player) => player.Part(() => new SCPositionAsset { iMapID = FirstMap });

    /// <summary>Puts a player on the map where he last stood, and shows him to the others there, and them to him.</summary>
    public static void Enter(Turn turn)
    {
        var position = Of(turn.Player);
        Enter(turn, new Place(position.iMapID, position.x, position.y));
    }

    public static void Leave(Turn turn, Player player)
    {
        foreach (var other in Others(turn.World, player))
        {
            turn.For(other).Send(ProtocolType.SC_PLAYERVIEW_REMOVE, new SCViewPlayerRemoveList { playerid = [player.Id] });
        }

        player.Place = null;
    }

    /// <summary>Sends a player on his way, for everybody on the map to see.</summary>
    public static void Walk(Turn turn, Player player, Place to)
    {
        player.Place = to;
        foreach (var other in Others(turn.World, player))
        {
            SendPlace(turn.For(other), player);
        }
    }

    private static void Enter(Turn turn, Place place)
    {
        turn.Player.Place = place;
        var others = Others(turn.World, turn.Player).ToList();
        foreach (var some in others.Chunk(PerMessage))
        {
            turn.Send(ProtocolType.SC_PLAYERVIEW_ADD, new SCViewPlayerAddList { changedlist = [.. some.Select(Look)] });
            foreach (var other in some)
            {
                SendPlace(turn, other);
            }
        }

        foreach (var other in others)
        {
            var seen = turn.For(other);
            seen.Send(ProtocolType.SC_PLAYERVIEW_ADD, new SCViewPlayerAddList { changedlist = [Look(turn.Player)] });
            SendPlace(seen, turn.Player);
        }
    }

    private static void Move(Turn turn, CSMove request)
    {
        if (!turn.Player.HasCharacter || request.mapid is not (Camp or >= FirstMap and < FirstMap + Maps)
            || !(float.Hypot(request.destposx, request.destposz) < Edge))
        {
            throw new Refusal(Refusal.Malformed);
        }

        Draws.TakeOwed(turn);
        if (request.mapid != Camp)
        {
            var position = Of(turn.Player);
            (position.iMapID, position.x, position.y) = (request.mapid, request.destposx, request.destposz);
        }

        var place = new Place(request.mapid, request.destposx, request.destposz);
        if (turn.Player.Place?.Map == request.mapid)
        {
            Walk(turn, turn.Player, place);
        }
        else
        {
            Leave(turn, turn.Player);
            Enter(turn, place);
        }
    }

    private static IEnumerable<Player> Others(World world, Player player) =>
        player.Place is not { } place ? [] : world.Players.All.Where(other => other != player && other.Place?.Map == place.Map);

    private static RemotePlayerInfo Look(Player player)
    {
        var general = Cards.Shown(player);
        return new RemotePlayerInfo
        {
            playerid = player.Id,
            zhanLevel = Power.Level(player),
            avatarid = player.Face.avatarmodel,
            playername = player.Face.playername,
            coreWarriorCardId = general?.cardID ?? 0,
            coreWarriorSkillId = general?.Row()?.FriendSkillAt(general.cardAdvLevel) ?? 0,
            avatarInfo = player.Face.avatarInfo,
        };
    }

    private static void SendPlace(Turn turn, Player walker) =>
        turn.Send(ProtocolType.SC_POSITON_DIFFDATA, new SCViewPositionDiffData
        {
            playerid = walker.Id,
            destposx = walker.Place!.X,
            destposz = walker.Place.Z,
            zhanLevel = Power.Level(walker),
        });

    private static void SendDetails(Turn turn, GameEvent request)
    {
        if (turn.World.Players.Find(request.Number(0)) is not { HasCharacter: true } other)
        {
            throw new Refusal(Refusal.NoSuchPlayer);
        }

        var tech = Runes.Tech(other).soldires!;
        var commanders = Cards.Commanders(other).ToList();
        turn.Send(ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO, new SCRemotePlayerDetailedInfo
        {
            iRemotePlayerID = other.Id,
            strRemotePlayerName = other.Face.playername,
            iTechQiang = tech[(int)EMiliType.MT_QiangBing].level,
            iTechGong = tech[(int)EMiliType.MT_GongBing].level,
            iTechQi = tech[(int)EMiliType.MT_QiBing].level,
            iZhanValue = Power.Of(other),
            iZhanLvl = Power.Level(other),
            kTroopInfo = commanders,
            kMercenaryTroopInfo = [.. Cards.Commanders(other, Troops.Of(other).For(EBattleType.EBT_MERCENARY))],
            kShrinkedCardsInfo = [.. commanders.Select(card =>
                new ShrinkedCard { iCardCSVId = card.cardID, iCardLvl = card.caredLevel, iCardAdvLvl = card.cardAdvLevel })],
            guildName = Guilds.NameFor(turn.World, other),
            iArenaLvl = Arena.Level(turn.World, other),
            challengeDisable = Reserved.TakesChallenges(other) ? 1 : 0,
            avatarinfo = other.Face.avatarInfo,
            strPlanName = Troops.Of(other).InUse.planname,
            iPlayerDetailFrame = other.Look<GlobalStanding>().frame,
        });
    }
}
