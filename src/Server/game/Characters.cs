using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Making a character, its name and the card that others see.</summary>
internal static class Characters
{
    private const int Faces = 6;
    private const int NewNamePrice = 20000;
    private const int WelcomeLetter = 1;

    public static void Register(Routes routes)
    {
        routes.On<CSCreateChar>(ProtocolType.CS_CREATE_CHAR, Create);
        routes.On<CSPickFirstCard>(ProtocolType.CS_PICK_FIRST_CARD, PickFirstCard);
        routes.On<GameEvent>(ProtocolType.CS_CHANGENAME_REQUEST, ChangeName);
        routes.On<GameEvent>(ProtocolType.CS_PLAYER_SET_SHOW_CARD, ShowCard);
    }

    private static void Create(Turn turn, CSCreateChar request)
    {
        var user = turn.Player.User;
        if (turn.Player.HasCharacter || request.avatar is < 0 or >= Faces)
        {
            throw new Refusal(Refusal.Malformed);
        }

        var name = request.name?.Trim() ?? "";
        if (!PlayerName.IsAllowed(name))
        {
            turn.Event(EGameEvent.GE_InvalidName);
            return;
        }

        var result = turn.World.Players.Find(name) is null ? ECreateCharResult.CCR_OK : ECreateCharResult.CCR_NameAlreadyExisted;
        turn.Send(ProtocolType.SC_CREATE_CHAR_RESULT,
            new SCCreateCharResult { prototype = (int)ProtocolType.SC_CREATE_CHAR_RESULT, result = (int)result });
        if (result == ECreateCharResult.CCR_OK)
        {
            (user.playername, user.avatarmodel, user.avatarInfo) = (name, request.avatar, Avatars.Default(request.avatar));
            Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_CreateRole_Time] = (int)turn.Now;
            turn.World.Silently(() => Mails.Send(turn, WelcomeLetter));
            Limits.OpenDue(turn);

            // It makes the client load the city, so the rest follows it.
            LoginBlock.SendUser(turn);
        }
    }

    /// <summary>When the player's character was made.</summary>
    public static int Began(Player player) => Reserved.Of(player).Int32Data![(int)EReservedData32Type.RDT32_CreateRole_Time];

    public static bool HasFirstCard(Player player) =>
        Troops.Of(player).InUse.troops![0].commandercardguid != 0 || player.Look<FirstCard>().picked;

    private static void PickFirstCard(Turn turn, CSPickFirstCard request)
    {
        if (HasFirstCard(turn.Player))
        {
            return;
        }

        var offer = CSVFirstCard.Instance().GetItem(request.cardcsvid) ?? throw new Refusal(Refusal.Malformed);
        turn.Player.Part<FirstCard>().picked = true;
        var card = Cards.Add(turn, offer.nCardID);
        Troops.Of(turn.Player).InUse.troops![0].commandercardguid = card.guid;
        Appointments.OrderByPlace(Troops.Of(turn.Player).InUse);
        Troops.Send(turn);
        turn.Send(ProtocolType.SC_PLAN_TROOPS, Troops.Of(turn.Player).InUse);
    }

    private static void ChangeName(Turn turn, GameEvent request)
    {
        var name = request.Text(0).Trim();
        var result = !PlayerName.IsAllowed(name) ? ENameResult.NotAllowed
            : turn.World.Players.Find(name) is not null ? ENameResult.Taken
            : ENameResult.Changed;
        if (result == ENameResult.Changed)
        {
            Assets.Pay(turn, ERewardType.RT_Money, NewNamePrice);
            turn.Player.User.playername = name;
            Assets.Send(turn);
        }

        turn.Event(EGameEvent.GE_CHANGENAME_STATE, [(int)result], [name]);
    }

    private static void ShowCard(Turn turn, GameEvent request)
    {
        if (Cards.Find(turn.Player, request.Number(0)) is not { } card)
        {
            throw new Refusal(Refusal.NotOwned);
        }

        turn.Player.User.showCardID = card.guid;
        turn.Send(ProtocolType.SC_PLAYER_SET_SHOW_CARD, card.guid);
    }

    private sealed class FirstCard
    {
        public bool picked;
    }
}
