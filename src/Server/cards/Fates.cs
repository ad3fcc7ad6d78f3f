using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The talents that a general learns against his fate, and the destiny of the greatest.</summary>
internal static class Fates
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CARD_REBEL_FATE_TALENT, RaiseTalent);
        routes.On<GameEvent>(ProtocolType.CS_MINGWEI_EXP, FeedDestiny);
        routes.On<GameEvent>(ProtocolType.CS_MINGHE_ACT, OpenDestiny);
    }

    /// <summary>The talents stay in the order of their chain: the game takes the last one for the furthest.</summary>
    public static void SetTalent(OneCard card, int talent, int level) => card.rebelFateTalent = new ValueGroup
    {
        values = [.. (card.rebelFateTalent?.values ?? []).Where(pair => pair.key != talent)
            .Append(new() { key = talent, value = level }).OrderBy(pair => pair.key)],
    };

    private static void RaiseTalent(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_RebelFate);
        var card = Cards.Own(turn, request.Number(0));
        var talent = RebelFate.Talents(card).FirstOrDefault(row => row.nTalentID == request.Number(1))
            ?? throw new Refusal(Refusal.Malformed);
        var level = (RebelFate.Learned(card, talent.nTalentID) ?? 0) + 1;
        Refusal.Unless(RebelFate.IsOpen(card, talent), Refusal.NotEarned);
        Refusal.Unless(level <= talent.nMaxSkillLv, Refusal.AtHighest);

        RebelFate.Price(talent).ForEach(price => Assets.Pay(turn, price.Kind, price.Count, price.Parameter));
        SetTalent(card, talent.nTalentID, level);
        Assets.Send(turn);
        Cards.Send(turn, card);
        turn.Send(ProtocolType.SC_CARD_REBEL_FATE_TALENT, card.guid, talent.nTalentID, level);
    }

    // No more stones are taken than the steps have room for.
    private static void FeedDestiny(Turn turn, GameEvent request)
    {
        var (card, next) = Destined(turn, request);
        var stone = CSVMingWeiStone.Instance().m_kItems.Values.First();
        var room = Destiny.FullExperience(next) - card.mingweiExp;
        Refusal.Unless(request.Number(1) >= 1, Refusal.Malformed);
        Refusal.Unless(room > 0, "Card_Refused_DestinyFull");

        var count = Math.Min(request.Number(1), (room + stone.nExp - 1) / stone.nExp);
        Assets.Pay(turn, (ERewardType)stone.nType, count, stone.nSubType);
        card.mingweiExp += Math.Min(room, count * stone.nExp);
        SendDestiny(turn, card);
    }

    private static void OpenDestiny(Turn turn, GameEvent request)
    {
        var (card, next) = Destined(turn, request);
        Refusal.Unless(card.mingweiExp >= Destiny.FullExperience(next), Refusal.NotEarned);
        var price = Destiny.OpeningPrice(next);
        Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        (card.mingmenLvl, card.mingweiExp) = (card.mingmenLvl + 1, 0);
        SendDestiny(turn, card);
    }

    private static (OneCard Card, CSVMingMen.Item Next) Destined(Turn turn, GameEvent request)
    {
        var card = Cards.Own(turn, request.Number(0));
        Refusal.Unless(Destiny.IsPossible(card), "Card_Refused_Unfit");
        return (card, Destiny.Next(card) ?? throw new Refusal(Refusal.AtHighest));
    }

    private static void SendDestiny(Turn turn, OneCard card)
    {
        Assets.Send(turn);
        Cards.Send(turn, card);
        turn.Send(ProtocolType.SC_TIANMING_INFO, card.guid, card.mingmenLvl, card.mingweiExp);
    }
}
