using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Other looks of a general. A skin that is worn isn't counted among the player's things.</summary>
internal static class Skins
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CARD_SKIN_CHANGE, Change);
        routes.Gives(ERewardType.RG_CARD_SKIN, (turn, reward) => Add(turn, reward.Parameter, reward.Count));
    }

    /// <summary>With a skin comes its face as a head picture: the row of CSVAvatar that has the skin's id.</summary>
    public static void Add(Turn turn, int skin, int count)
    {
        Assets.Add(turn.Player, ERewardType.RG_CARD_SKIN, count, skin);
        var own = Cards.Of(turn.Player);
        if (CSVAvatar.Instance().GetItem(skin) is { nType: (int)EAvatarInfoType.EAST_SKIN_AVATAR } face)
        {
            own.arrSkinCollectFlag = Bits.With(own.arrSkinCollectFlag, face.nIndex);
            turn.Event(EGameEvent.GE_Card, (int)ECardOperation.CO_SkinCol, face.nIndex);
        }
    }

    /// <summary>In his things, or on one of his generals.</summary>
    public static bool Has(Player player, int skin) => Assets.Held(player, ERewardType.RG_CARD_SKIN, skin) > 0
        || Cards.Of(player).cards!.Exists(card => card.cardSkinId == skin);

    public static void TakeOff(Player player, OneCard card)
    {
        if (card.cardSkinId != 0)
        {
            Assets.Add(player, ERewardType.RG_CARD_SKIN, 1, card.cardSkinId);
            card.cardSkinId = 0;
        }
    }

    private static void Change(Turn turn, GameEvent request)
    {
        var (card, skin) = (Cards.Own(turn, request.Number(0)), request.Number(1));
        Refusal.Unless(skin != card.cardSkinId, "Card_Refused_NothingChanges");
        TakeOff(turn.Player, card);
        if (skin != 0)
        {
            Refusal.Unless(CSVCardSkin.Instance().GetItem(skin) is { } row && CardAbilities.Fits(row, card),
                "Card_Refused_Unfit");
            Refusal.Unless(Assets.Held(turn.Player, ERewardType.RG_CARD_SKIN, skin) > 0, Refusal.NotOwned);
            Assets.Add(turn.Player, ERewardType.RG_CARD_SKIN, -1, skin);
            card.cardSkinId = skin;
        }

        Assets.Send(turn);
        Cards.Send(turn, card);
        turn.Send(ProtocolType.SC_CARD_SKIN_CHANGE, card.guid, skin);
    }
}
