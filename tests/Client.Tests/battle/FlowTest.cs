using Client.Tests.battle_view;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.battle;

/// <summary>A battle that runs by itself on its field, with all its screens.</summary>
public abstract class FlowTest : FieldTest
{
    protected static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    protected static Battlefield Running => Battlefield.Current!;

    protected static UIBattlefield Hud => Running.m_kUIBattlefield!;

    protected static StateID Stage => Running.Flow!.m_kMachine.GetCurrentStateID();

    protected static UIBattleResult Result => Scenes.All<UIBattleResult>().Single();

    /// <summary>Two strong troops of the player against one weak one.</summary>
    protected static BattleData Skirmish(
        EBattleType type = EBattleType.EBT_Casual_Fight, EDllRunMode mode = EDllRunMode.RM_MANUAL)
    {
        WarriorDesc[] troops =
            [Troop(EMiliType.MT_QiangBing, -10, -6), Troop(EMiliType.MT_QiangBing, -10, 6), Troop(EMiliType.MT_QiangBing, 10)];
        (troops[1].csvid, troops[1].nSkillID, troops[2].nSkillID) = (Card + 1, 1006, 0);
        Array.ForEach(troops, troop => troop.nTroops = 100);
        return new BattleData
        {
            type = (int)type,
            runmode = (int)mode,
            attack = new BattleTroop { pid = PlayerData.Instance().GetPlayerID(), pname = "Ji An", warriors = [.. troops[..2]] },
            defence = new BattleTroop { pid = 77, pname = "Huo Lie", warriors = [troops[2]] },
        };
    }

    protected static void Begin(BattleData battle)
    {
        HaveSeenAllGuides();
        Battle.Fight(battle, false, false);
        new SceneObject("Battlefield").Add<Battlefield>();
        Until(() => Battlefield.Current is { IsInitialized: true } && Stage == StateID.BT_SID_FIGHTING);
    }

    /// <summary>Takes the field and its screens away, as a change of scene would.</summary>
    protected static void Leave()
    {
        Running.ReleaseResourceBeforeBattleResultUI();
        Running.CloseBattleResultUI();
        Scenes.Destroy(Running.Owner);
        Tick(2);
    }

    protected static void Until(Func<bool> holds, float step = 0.1f)
    {
        for (var seconds = 0f; !holds(); seconds += step)
        {
            Assert.True(seconds < 900, $"Still waiting in round {LogicDllInterface.GetCurResolvedRound()}.");
            Tick(1, step);
        }
    }

    protected static void UntilResult()
    {
        Until(() => Stage == StateID.BT_SID_RESULT);
        Tick(45);
    }
}
