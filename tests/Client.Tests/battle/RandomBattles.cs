using Shared;
using velmorprotocol;

namespace Client.Tests.battle;

/// <summary>Battles drawn from all that the tables offer: any skill, talent, rage, equipment, formation and weather.</summary>
internal static class RandomBattles
{
    private const int ShiningStar = 6;

    public static BattleData Draw(int seed)
    {
        var random = new Random(seed);
        var battle = new BattleData
        {
            id = $"battle{seed}",
            type = (int)EBattleType.EBT_Casual_Fight,
            runmode = (int)EDllRunMode.RM_MANUAL,
            randnum = random.Next(),
            limitround = seed % 10 == 0 ? 200 : 1200,
            attack = Troop(random, -1),
            defence = Troop(random, 1),
        };
        battle.attack.weather_pool = random.Next(6);
        battle.defence.pid = 77;
        if (seed % 3 == 0)
        {
            var (friend, guest) = (General(random, -1, 0), General(random, -1, 2));
            friend.nLevel = 0;
            battle.npc = new BattleTroop { warriors = [friend, guest] };
        }

        return battle;
    }

    /// <summary>The battle as a record of what comes of it.</summary>
    public static BattleData Recorded(this BattleData battle)
    {
        battle.runmode = (int)EDllRunMode.RM_REPLAY;
        SYSBattleSystem.Instance().Fight(battle, false, false);
        LogicDllInterface.DoServerVerify();
        battle.fromwin = LogicDllInterface.GetRedSideWin() == 1;
        return battle;
    }

    private static T One<T>(Random random, Dictionary<int, T> rows) => rows.Values.ElementAt(random.Next(rows.Count));

    private static BattleTroop Troop(Random random, int side) => new()
    {
        pname = side < 0 ? "Ji An" : "Huo Lie",
        zhanli = random.Next(20000),
        tech = new TechRestraint { fQiangToQi = 1.1f, fQiToGong = 1, fGongToQiang = 1.05f },
        battle_formation = random.Next(7),
        warriors = [.. Enumerable.Range(0, random.Next(3, 6)).Select(place => General(random, side, place))],
        equipments = [.. Enumerable.Range(0, random.Next(3)).Select(_ => new EquipDesc
        {
            csvid = One(random, CSVEquipmentEffect.Instance().m_kItems).id,
            posx = side * random.Next(5, 30),
            posy = random.Next(-15, 15),
            growth = [new() { type = 2, value = 14 }, new() { type = 100, value = 900 }, new() { type = 502, value = 60 }],
        })],
    };

    private static WarriorDesc General(Random random, int side, int place)
    {
        var cards = CSVCard.Instance().m_kItems.Values.Where(card =>
            card.nNormalSkill != 0 && (place > 0 || card.nQuality == ShiningStar)).ToList();
        var card = cards[random.Next(cards.Count)];
        var arm = (int)CSVUtility.GetModelType((EMiliType)card.nMiliType);
        return new WarriorDesc
        {
            csvid = card.id,
            nForce = random.Next(150, 250),
            nIntelligence = random.Next(150, 250),
            nTroops = random.Next(150, 250),
            nLevel = 10,
            nSkillID = One(random, CSVSkill.Instance().m_kItems).id,
            nMiliType = card.nMiliType,
            nZhanfa = ((int[][])[[1, 2, 8], [3, 4], [5, 6, 7, 9]])[arm] is var tactics ? tactics[random.Next(tactics.Length)] : 1,
            nSpecializationID = One(random, CSVRageSet.Instance().m_kItems).id,
            fStartPosX = side * random.Next(30, 50),
            fStartPosY = (place * 10) - 20,
            passiveskills = [.. Enumerable.Range(0, 3).Select(_ => One(random, CSVPassiveSkill.Instance().m_kItems).id)],
        };
    }
}
