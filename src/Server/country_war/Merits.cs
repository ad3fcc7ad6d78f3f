using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The season's end: the winner, everybody's place, and the reward for it, which is paid once.</summary>
internal static class Merits
{
    // Souls by place, in wins of the player's best campaign level.
    private const int MostWins = 30;
    private const int FewestWins = 10;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_QUERY_FINAL_REWARD,
            (war, _) => war.Reply(ProtocolType.CC_QUERY_FINAL_REWARD, Of(war.Me)), CountryWar.End);
        CountryWar.On(routes, ProtocolType.CC_REWARD_ZHANGONG, Claim, CountryWar.End);
    }

    public static void Close(Theatre war)
    {
        var state = war.State;
        state.winner = Enumerable.Range(1, CountryWarRules.LastCountry)
            .OrderByDescending(country => war.CitiesOf(country).Count()).ThenByDescending(country =>
                state.soldiers.Values.Where(man => man.country == country).Sum(man => (long)man.merit)).First();
        foreach (var team in state.teams.Values)
        {
            WarTeams.PayBack(war, team);
        }

        state.teams.Clear();
        state.raids.Clear();
        var places = state.soldiers.Values.Where(man => man.merit > 0).OrderByDescending(man => man.merit).ToList();
        foreach (var soldier in state.soldiers.Values)
        {
            soldier.team = 0;
            Officers.Remember(war, soldier);
            if (soldier.own is { } own)
            {
                if (own is { isRobber: false } and ({ booked: > 0 } or { camp: > 0 }))
                {
                    // No robbers have come for him, or they haven't stormed yet.
                    war.PayBack(soldier, CountryWar.Rules.nJoinShanzeiCost);
                }

                var place = places.IndexOf(soldier);
                own.reward = new CCFinalRewardInfo
                {
                    selfZhangong = soldier.merit,
                    selfTopRank = CSVCupCountryTop.Instance().GetItem(place) is null ? -1 : place,
                    selfJunjie = CSVCupCountryJunjieConf.Instance().RankOf(soldier.merit)?.id ?? -1,
                };
            }
        }
    }

    /// <summary>The basis of a player's reward. The merit is negative once he has the reward.</summary>
    public static CCFinalRewardInfo Of(Soldier soldier) => soldier.own?.reward is not { } reward
        ? new CCFinalRewardInfo { selfTopRank = -1, selfJunjie = -1 }
        : new CCFinalRewardInfo
        {
            selfZhangong = soldier.own.isPaid ? -reward.selfZhangong : reward.selfZhangong,
            selfTopRank = reward.selfTopRank,
            selfJunjie = reward.selfJunjie,
        };

    /// <summary>Mails his whole reward to somebody who didn't fetch it, with what events have left him.</summary>
    public static void Mail(Theatre war, Soldier soldier)
    {
        List<Reward> gifts = [.. FocusEvents.Unclaimed(war, soldier)];
        if (soldier.own!.reward!.selfZhangong > 0)
        {
            gifts.InsertRange(0, [new Reward(ERewardType.RT_Zhangong, 0, Worth(war, soldier)), Souls(war, soldier)]);
        }

        if (gifts.Count > 0)
        {
            soldier.own.isPaid = true;
            Mails.Send(war.Turn.For(war.PlayerOf(soldier)), LetterTo(soldier), gifts);
        }
    }

    private static void Claim(Theatre war, GameEvent request)
    {
        var (me, own) = (war.Me, war.Me.own!);
        var reward = own.reward ?? throw new Refusal(Refusal.NotOpen);
        Refusal.Unless(!own.isPaid, Refusal.AlreadyDone);
        Refusal.Unless(reward.selfZhangong > 0, Refusal.NotEarned);
        own.isPaid = true;
        var cities = Held(war, me);

        // The game adds it up before the player's eyes, so no box tells the sum before.
        Rewards.Give(war.Turn, [new Reward(ERewardType.RT_Zhangong, 0, Worth(war, me))]);
        Mails.Send(war.Turn, LetterTo(me), [Souls(war, me), .. FocusEvents.Unclaimed(war, me)]);
        war.Reply(ProtocolType.CC_REWARD_ZHANGONG, new GameEvent
        {
            intparam =
                [CountryWar.Season, me.country, reward.selfZhangong, reward.selfTopRank, reward.selfJunjie, war.State.winner],
            uintparam = [.. cities.Select(city => (uint)city)],
        });
    }

    private static List<int> Held(Theatre war, Soldier soldier) => [.. war.CitiesOf(soldier.country).Select(city => city.csvID)];

    // Each rank has its own.
    private static int LetterTo(Soldier soldier) => CSVCupCountryJunjieConf.Instance().RankOf(soldier.merit)!.nMailReward;

    private static int Worth(Theatre war, Soldier soldier) =>
        (int)(CountryWar.Rules.dZGRewardRetio * CountryWarRules.EndMerit(soldier.own!.reward!, Held(war, soldier)));

    private static Reward Souls(Theatre war, Soldier soldier) =>
        Plunder.ByPlace(war.PlayerOf(soldier), soldier.own!.reward!.selfTopRank, MostWins, FewestWins, soldier.own.share);
}
