using Shared;

namespace velmorprotocol;

/// <summary>The result of one step of a battle.</summary>
[Message(17)]
public sealed class SCBattleResult
{
    [Always(1)] public int prototype;
    [Field(2)] public List<Frame>? frames; // the round frames
    [Always(3)] public int redwin;
    [Always(4)] public int battletype;

    /// <summary>One thing that happened in the round.</summary>
    [Message(18)]
    public sealed class Action
    {
        [Always(1)] public int warriorID;
        [Always(2)] public int actionType;
        [Field(3)] public int actionValue;
        [Field(4)] public List<TargetDetail>? targetWarriors; // the targets and their values
        [Field(5)] public float posx; // a position on the field, x
        [Field(6)] public float posy; // a position on the field, depth axis

        /// <summary>One target of an action.</summary>
        [Message(19)]
        public sealed class TargetDetail
        {
            [Always(1)] public int targetID;
            [Field(2)] public int nSkillIndex;
            [Field(3)] public float detailValue;
            [Field(4)] public int nParam1;
        }
    }

    /// <summary>The state after one round and the actions that led to it.</summary>
    [Message(20)]
    public sealed class Frame
    {
        [Always(1)] public int index;
        [Field(2)] public List<Action>? actions; // the round's actions in the library's order
        [Field(3)] public List<float>? redhp;
        [Field(4)] public List<float>? bluehp; // HP of each blue warrior, in the blue side's order
        [Always(5)] public float redSideMorale;
        [Always(6)] public float blueSideMorale;
        [Field(7)] public List<float>? redForce; // current force of each red warrior
        [Field(8)] public List<float>? redIntel; // current intelligence of each red warrior
        [Field(9)] public List<float>? blueForce; // current force of each blue warrior
        [Field(10)] public List<float>? blueIntel; // current intelligence of each blue warrior
    }
}
