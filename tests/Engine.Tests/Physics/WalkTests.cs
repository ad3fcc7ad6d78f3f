/*
 * Checks way finding on a flat map and the agents that follow such ways. WalkMap works in Vector2,
 * whose Y stands for the world's Z, while agents move in Vector3. The agent tests supply a map,
 * either by setting the static WalkAgents.Map or through a WalkArea, then give an agent a
 * Destination and call Tick until it stops walking, measuring along the way. Their loops run at
 * least two ticks, whatever Walking says at first, and have an upper limit so that an agent that
 * never arrives fails the test instead of hanging it.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Physics;

public class WalkTests : EngineTest
{
    private static readonly Vector2[] _ground = [new(-20, -20), new(20, -20), new(20, 20), new(-20, 20)];

    /// <summary>
    /// The corners run the opposite way round to those of _ground and of the wall in the first
    /// test, so the map has to cope with both orders.
    /// </summary>
    private static Vector2[] House(float x, float z, float half) =>
        [new(x - half, z - half), new(x - half, z + half), new(x + half, z + half), new(x + half, z - half)];

    [Fact]
    public void The_way_leads_round_houses_and_is_the_shortest()
    {
        var map = new WalkMap(_ground, [House(0, 0, 4), House(0, 12, 4)], 0.5f);
        var way = new List<Vector2>();
        Assert.True(map.FindWay(new Vector2(-10, 1), new Vector2(10, 1), way));
        // The way lists two corners and the goal, but not the start. With the margin of 0.5 the
        // first house blocks z from -4.5 to 4.5 and the second begins at 7.5, so the shortest way
        // from z = 1 takes the gap between them, just beyond 4.5.
        Assert.Equal(3, way.Count);
        Assert.All(way, p => Assert.True(map.IsOpen(p)));
        Assert.True(way[0].Y is > 4.4f and < 5);
        // A free line needs only the goal, and the list is refilled, not added to.
        Assert.True(map.FindWay(new Vector2(-10, 1), new Vector2(-10, 9), way) && way.Count == 1);

        // Inside a house means beside it; beyond a wall from edge to edge there is no way.
        var near = map.Nearest(new Vector2(3, 0));
        Assert.True(map.IsOpen(near) && Vector2.Distance(near, new Vector2(4.5f, 0)) < 0.1f);
        // The wall reaches from z = -30 to 30 and so sticks out beyond the ground, which ends at
        // 20 on both sides.
        var wall = new WalkMap(_ground, [[new(-1, -30), new(1, -30), new(1, 30), new(-1, 30)]]);
        Assert.False(wall.FindWay(new Vector2(-10, 0), new Vector2(10, 0), way));
    }

    [Fact]
    public void An_agent_arrives_without_crossing_a_wall()
    {
        WalkAgents.Map = new WalkMap(_ground, [House(0, 0, 4)], 0.5f);
        var agent = new SceneObject("npc").Add<WalkAgent>();
        agent.Transform.Position = new Vector3(-10, 0, 0);
        // Until a destination is set, the agent's own place is reported.
        Assert.Equal(new Vector3(-10, 0, 0), agent.Destination);
        var goal = new Vector3(10, 0, 1);
        agent.Destination = goal;
        // The agent plans with a margin of 0.5 but is judged by 0.2, so it may round a corner a
        // little without counting as inside the house.
        var wall = new WalkMap(_ground, [House(0, 0, 4)], 0.2f);
        var turns = new List<float>();
        for (var i = 0; i < 400 && (agent.Walking || i < 2); i++)
        {
            var way = agent.Velocity;
            Tick(1, 0.05f);
            // The cosine of the angle between the velocities before and after the tick; 1 means
            // straight on and is also used when the agent stood still. A minimum above 0.8 allows
            // a turn of less than about 37 degrees per tick.
            turns.Add(way == default || agent.Velocity == default
                ? 1
                : Vector3.Dot(Vector3.Normalize(way), Vector3.Normalize(agent.Velocity)));
            Assert.True(wall.IsOpen(new Vector2(agent.Transform.Position.X, agent.Transform.Position.Z)));
        }
        Assert.True(Vector3.Distance(goal, agent.Transform.Position) < 0.01f && agent.Destination == goal);
        Assert.True(turns.Min() > 0.8f);
        agent.Enabled = false;
        // A disabled agent must leave its transform alone and not pull it back to where it had
        // walked.
        agent.Transform.Position = default;
        Tick();
        Assert.Equal(default, agent.Transform.Position);
    }

    [Fact]
    public void People_who_stand_about_are_walked_around()
    {
        var area = new SceneObject("ground").Add<WalkArea>();
        (area.Outline, area.Margin) = (_ground, 0.3f);
        // One standing person is put 0.1 beside the straight line. Without a detour the nearest
        // distance would be about 0.1, not the 0.35 or more expected below.
        area.Keep([new Vector2(0, 0.1f)]);
        var agent = new SceneObject("walker").Add<WalkAgent>();
        agent.Transform.Position = new Vector3(-5, 0, 0);
        agent.Destination = new Vector3(5, 0, 0);
        var nearest = float.MaxValue;
        for (var i = 0; i < 200 && (agent.Walking || i < 2); i++)
        {
            Tick(1, 0.05f);
            nearest = MathF.Min(nearest, Vector3.Distance(agent.Transform.Position, new Vector3(0, 0, 0.1f)));
        }
        Assert.True(Vector3.Distance(agent.Transform.Position, new Vector3(5, 0, 0)) < 0.01f);
        Assert.InRange(nearest, 0.35f, 1);
    }

    [Fact]
    public void Who_steps_aside_passes_others_and_still_arrives()
    {
        WalkAgents.Map = new WalkMap(_ground, []);
        var standing = new SceneObject("standing").Add<WalkAgent>();
        standing.Transform.Position = new Vector3(0, 0, 0.1f);
        var (runner, goal) = (new SceneObject("runner").Add<WalkAgent>(), new Vector3(6, 0, 0));
        runner.Transform.Position = new Vector3(-6, 0, 0);
        (runner.StepsAside, runner.Destination) = (true, goal);
        var (nearest, place) = (float.MaxValue, runner.Transform.Position);
        for (var i = 0; i < 300 && (runner.Walking || i < 2); i++)
        {
            Tick(1, 0.03f);
            // Stepping aside must be a walk and not a jump, so no tick may move the runner by more
            // than 0.2.
            Assert.InRange(Vector3.Distance(runner.Transform.Position, place), 0, 0.2f);
            place = runner.Transform.Position;
            nearest = MathF.Min(nearest, Vector3.Distance(place, standing.Transform.Position));
        }
        Assert.True(Vector3.Distance(place, goal) < 0.01f);
        Assert.InRange(nearest, 0.75f, 1);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.2f)]
    [InlineData(0.3f)]
    public void Who_steps_aside_arrives_where_somebody_stands_also_in_slow_frames(float frame)
    {
        WalkAgents.Map = new WalkMap(_ground, []);
        // The standing agent is only about 0.41 from the goal, closer than the 0.75 a runner keeps
        // in the test above. The runner must give up that distance at the end instead of circling
        // or stopping short, even with steps of 0.3 seconds.
        new SceneObject("standing").Add<WalkAgent>().Transform.Position = new Vector3(6.4f, 0, 0.1f);
        var (runner, goal) = (new SceneObject("runner").Add<WalkAgent>(), new Vector3(6, 0, 0));
        runner.Transform.Position = new Vector3(-6, 0, 0);
        (runner.StepsAside, runner.Destination) = (true, goal);
        Tick(60, frame);
        Assert.False(runner.Walking);
        Assert.InRange(Vector3.Distance(runner.Transform.Position, goal), 0, 0.01f);
    }
}
