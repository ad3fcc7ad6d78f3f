using Client.Tests.ui;
using Shared;
using velmorprotocol;

namespace Client.Tests.cards;

/// <summary>The systems without a server: a test tells them what a server would.</summary>
public abstract class ArmyTest : WindowTest
{
    /// <summary>Tie Hongmei: a diamond archer of the first country with 197, 115 and 168.</summary>
    protected const int Archer = 101;

    /// <summary>Meng Tie: a diamond spearman with the same values and country, and her partner by a quarter.</summary>
    protected const int Partner = 215;

    /// <summary>Huo Lie: a gold spearman with 98, 58 and 84.</summary>
    protected const int Gold = 102;

    protected ArmyTest() => Receive(ProtocolType.SC_LIMIT_ASSET, new LimitAsset { IntFlag = [5, 100] });

    protected static SYSCardSystem Cards => SYSCardSystem.Instance();

    protected static void ReceiveNumbers(ProtocolType id, params int[] numbers) =>
        Receive(id, new GameEvent { intparam = [.. numbers] });

    protected static void ReceiveEvent(EGameEvent type, params int[] numbers) =>
        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent { eventtype = (int)type, intparam = [.. numbers] });

    protected static OneCard General(int guid, int id, int level = 1, int advance = 0) =>
        new() { guid = guid, cardID = id, caredLevel = level, cardAdvLevel = advance };

    protected static void Own(params OneCard[] cards) => Receive(ProtocolType.SC_MYCARDS, new SCDataCards { cards = [.. cards] });

    /// <summary>Plan 0 is the one in use.</summary>
    protected static void Field(SCDataTroops plan)
    {
        Receive(ProtocolType.SC_PLAN_TROOPS, plan);
        if (plan.planindex == 0)
        {
            Receive(ProtocolType.SC_TROOPS, plan);
            SYSBuduiSystem.Instance().Update();
        }
    }

    protected static void Field(params SCDataTroops.OneTroop[] troops) => Field(new SCDataTroops { troops = [.. troops] });

    protected static int Ability(int guid, ECardAbility ability, List<ECardBonusType>? sources = null, int commander = 0) =>
        Cards.GetCardAbility(guid, null, ability, out var value, sources, commander) ? value : -1;

    /// <summary>What one row of the details says of force, intelligence and troops.</summary>
    protected static (int, int, int) Detail(int guid, ECardBonusType row) => (
        Cards.GetAttrDetail(guid, row, ECardAbility.CA_Wuli, null, null),
        Cards.GetAttrDetail(guid, row, ECardAbility.CA_Zhili, null, null),
        Cards.GetAttrDetail(guid, row, ECardAbility.CA_Bingli, null, null));

    protected static ValueGroup Pairs(params (int Key, int Value)[] pairs) =>
        new() { values = [.. pairs.Select(static pair => new ValuePair { key = pair.Key, value = pair.Value })] };
}
