/*
 * Exercises the arithmetic and list helpers, the text hashes, rectangle overlap and the state
 * machine against results worked out by hand. Most tests are single calls on static helpers with
 * edge cases beside the normal ones. The state machine test works through Step, a state that
 * writes its calls into a list shared by both states, so that their order can be compared.
 */
using System.Numerics;
using Xunit;

namespace Client.Tests.core;

public sealed class MathTests : ClientTest
{
    [Fact]
    public void EveryEasingGoesFromStartToEnd()
    {
        foreach (MathUtils.EaseType type in Enum.GetValues<MathUtils.EaseType>().Where(static t => t != MathUtils.EaseType.punch))
        {
            // Exponential easing commonly misses an end by 2^-10 of the span, here 4 / 1024 or
            // about 0.004, which the finer tolerance would reject.
            float tolerance = type.ToString().Contains("Expo") ? 0.01f : 0.0001f;
            Assert.Equal(2, MathUtils.ease(2, 6, 0, type), tolerance);
            Assert.Equal(6, MathUtils.ease(2, 6, 1, type), tolerance);
        }

        // An angle may arrive a full turn further on, as 370 for 10, so only the remainder is
        // compared.
        Assert.Equal((350, 10), (MathUtils.clerp(350, 10, 0), MathUtils.clerp(350, 10, 1) % 360));
    }

    [Fact]
    public void CurvesEndInTheirLastPoint()
    {
        Errors.Expect("采样点不足");
        List<Vector3> path = BezierCurve.GetPath([Vector3.Zero, new(0, 4, 0), new(8, 0, 0)], 4);
        Assert.Equal(4, path.Count);
        // The four samples lie at t = 1/4, 2/4, 3/4 and 1, so the start is left out. At t = 1/2
        // the curve is at 2 * 1/4 * (0, 4) + 1/4 * (8, 0) = (2, 2).
        Assert.Equal((new(2, 2, 0), new(8, 0, 0)), (path[1], path[^1]));
        Assert.Empty(BezierCurve.GetPath([Vector3.Zero], 4));
    }

    [Fact]
    public void SortsInPlaceBetweenItsBounds()
    {
        Random random = new(1);
        for (int n = 0; n < 50; n++)
        {
            // Up to 49 numbers below 20 bring many duplicates, and n = 0 passes the bounds 0 and
            // -1.
            long[] numbers = [.. Enumerable.Range(0, n).Select(_ => (long)random.Next(20))];
            List<long> part = [.. numbers];
            Utility.QuickSort(numbers, 0, n - 1);
            Assert.Equal([.. part.Order()], numbers);
            if (n > 2)
            {
                // Both bounds are inclusive, so the first and last elements lie outside them and
                // must not move.
                long[] expected = [part[0], .. part[1..^1].Order(), part[^1]];
                Utility.QuickSort(part, 1, n - 2);
                Assert.Equal(expected, part);
            }
        }
    }

    [Fact]
    public void ListsAndEnumerationsOfTheKit()
    {
        List<int> list = [1, 2, 3, 4];
        Tk.RemoveElementBySwapLast(list, 1);
        // Index 9 is out of range and changes nothing.
        Tk.RemoveElementBySwapLast(list, 9);
        Assert.Equal([1, 4, 3], list);
        // The second argument counts back from the end, 0 being the last element; out of range
        // gives the default.
        Assert.Equal((3, 0, 0), (Tk.SafeGetLastElement(list, 0), Tk.SafeGetLastElement(list, 3), Tk.SafeGetElement(list, -1)));
        // Names are matched by case, and an unknown one gives -1.
        Assert.Equal((1, -1), (Tk.StringToEnum<ServerGroupType>("SGT_WAN"), Tk.StringToEnum<ServerGroupType>("sgt_wan")));
        Assert.Equal((new(1, 2, 3), Vector3.Zero), (Tk.StringToVector3("(1, 2, 3)"), Tk.StringToVector3("1,2")));
        Assert.Equal(int.MinValue | 1 << 8, Tk.LayerBits("NewUI", "unknown"));
    }

    [Fact]
    public void KeepsOneDeviceId()
    {
        string id = Tk.getDeviceID();
        Assert.InRange(id.Length, 11, 17);
        Assert.Equal(id, Tk.getDeviceID());
    }

    /// <summary>
    /// FNV-1a takes in a byte before it multiplies; the opposite order would give other hashes for
    /// "a" and "foobar".
    /// </summary>
    [Theory]
    [InlineData("", 2166136261u, 14695981039346656037ul)]
    [InlineData("a", 0xE40C292Cu, 0xAF63DC4C8601EC8Cul)]
    [InlineData("foobar", 0xBF9CF968u, 0x85944171F73967E8ul)]
    public void HashesTexts(string text, uint small, ulong large) =>
        Assert.Equal((small, large), (text.ToFNV1a32(), text.ToFNV1a64()));

    [Theory]
    [InlineData(2, 0, 0, 1, true)]
    [InlineData(2.001f, 0, 0, 1, false)]
    [InlineData(2.3f, 0, 1, 1, true)]
    [InlineData(0, 3, 1, 0, false)]
    [InlineData(0, 2.9f, 0, 1, false)]
    [InlineData(0, 2.9f, 1, 0, true)]
    [InlineData(2.1f, 0, 0, 0, false)]
    public void RectanglesMeet(float x, float z, float dirX, float dirZ, bool meet)
    {
        myRectagle2D standing = new(2, 2, Vector3.Zero);
        // The first size lies across the direction. Facing along x, 3.9 reaches 1.95 along z, so
        // the two meet up to 1 + 1.95 = 2.95: 2.9 does and 3 doesn't. A square turned by 45
        // degrees reaches 1.414, hence the hit at 2.3. Heights 5 and 7 play no part.
        myRectagle2D other = new(dirX == 1 && dirZ == 0 ? 3.9f : 2, 2, new Vector3(0, 7, 0));
        other.SetPosAndDir(new Vector3(x, 5, z), new Vector3(dirX, 0, dirZ));
        Assert.Equal((meet, meet), (standing.TestInterSection(other), other.TestInterSection(standing)));
    }

    [Fact]
    public void StatesChangeBeforeTheyAreUpdated()
    {
        List<string> calls = [];
        FSMControl control = new();
        Step first = new(0, control, calls);
        Step second = new((StateID)1, control, calls);
        control.m_kMachine.AddState(first);
        // Without a current state an update calls nothing.
        control.m_kMachine.UpdateMachine(1);
        control.m_kMachine.SetDefaultState(first);
        control.m_kMachine.AddState(second);
        // No state has this ID, so the machine stays where it is and updates the first state.
        first.Goal = (StateID)2;
        control.m_kMachine.UpdateMachine(1);
        first.Goal = (StateID)1;
        control.m_kMachine.UpdateMachine(1);
        Assert.Equal(["enter 0", "update 0", "exit 0", "enter 1", "update 1"], calls);
        Assert.Equal((StateID)1, control.m_kMachine.GetCurrentStateID());
    }

    private sealed class Step(StateID id, FSMControl control, List<string> calls) : FSMState(id, control)
    {
        /// <summary>
        /// Starts as the state's own ID, which means to stay.
        /// </summary>
        public StateID Goal { get; set; } = id;

        public override StateID CheckTransitions() => Goal;

        public override void Enter() => calls.Add($"enter {(int)m_eID}");

        public override void Exit() => calls.Add($"exit {(int)m_eID}");

        public override void Update(float fDelta) => calls.Add($"update {(int)m_eID}");
    }
}
