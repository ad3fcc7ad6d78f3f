using Client;
using Desktop;
using Engine;
using velmorprotocol;

namespace Benchmarks;

/// <summary>
/// The fullest siege there is: ten teams of the strongest on each side, before the wall and on it.
/// Needs the content that ./play makes.
/// </summary>
internal static class FullSiege
{
    private const int City = 1;
    private const int Men = 10;
    private const int Strength = 20_000;
    private const int Power = 120_000;
    private const float Step = 1 / 30f;

    public static void Run() => DemoInCity.Play(Fight);

    private static void Fight(Screen screen)
    {
        var war = Prepare();
        Game.Instance()!.LoadCupCountryBattleScene(war.m_battleData);
        DemoInCity.Until(() => Game.Instance()!.GetCupCountryBattleField() is not null, Step);
        Watch(screen);
    }

    private static SYSCupCountrySystem Prepare()
    {
        var war = SYSCupCountrySystem.Instance();
        (int Arm, int X, int Z) Attacker(int place) =>
            (place < 3 ? 2 : place % 2, place >= 3 && place % 2 == 1 ? 120 : 90, Aside(place, 10, 20));
        (int Arm, int X, int Z) Defender(int place) => (place % 2, -6, Aside(place, 32, 18));
        war.m_battleData = new CCBattleData
        {
            tarCityId = City,
            fromFaction = 1,
            tarFaction = 2,
            chengfang = 90_000,
            fromCreatures = Army(1000, Attacker),
            tarCreatures = Army(2000, Defender),
        };
        return war;
    }

    private static void Watch(Screen screen)
    {
        foreach (var (moment, seconds) in new[] { ("the march", 8), ("the climb", 22), ("the fight on the wall", 15) })
        {
            var end = FrameTime.Now + seconds;
            DemoInCity.Until(() => FrameTime.Now > end, Step);
            Measure.Time($"the fullest siege, a frame of {moment}", 33, screen.Frame, 60);
            Console.WriteLine(
                $"  {screen.Triangles(() => GameLoop.Tick(Step)):N0} triangles in {screen.Graphics.DrawCalls} draw calls");
            screen.Undrawn(() => Measure.Time("the game's own part of such a frame", 8, () => GameLoop.Tick(Step), 30));
        }
    }

    private static List<CCBattleCreature> Army(int first, Func<int, (int Arm, int X, int Z)> post) => [.. Enumerable.Range(0, Men)
        .Select(place =>
        {
            var (arm, x, z) = post(place);
            return new CCBattleCreature
            {
                playerId = first + place,
                playerName = $"Player {place}",
                miliType = arm,
                bingli = Strength,
                maxBingli = Strength,
                zhanli = Power,
                posX = x,
                posY = z,
            };
        })];

    private static int Aside(int place, int first, int step) => (place % 2 == 0 ? 1 : -1) * (first + (place / 2 * step));
}
