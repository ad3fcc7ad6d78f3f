using System.Numerics;
using Client.Tests.battle_view;
using Engine;
using Shared;
using velmorprotocol;
using Workshop;
using Xunit;

namespace Client.Tests.country_war;

/// <summary>Sieges on their own field, played as the battle library fights them.</summary>
public sealed class SiegeTests : FieldTest
{
    private const int City = 1;
    private const int Me = 7;
    private const int Ye = 1;
    private const int Cang = 2;

    private static readonly Lazy<Template> _field = new(MakeField);

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private static CupCountryBattlefield Siege => CupCountryInstance.Instance().BattleField!;

    private static UICupCountryHPMgr Hud => Scenes.All<UICupCountryHPMgr>().Single();

    private static StateID Stage => Siege.m_stateMgr!.m_kMachine.GetCurrentStateID();

    [Fact]
    public void ASiegeIsFoughtToItsResult()
    {
        Begin(new CCBattleData
        {
            tarCityId = City,
            fromFaction = Ye,
            tarFaction = Cang,
            chengfang = 20_000,
            damageThreshold = 30_000,
            fromCreatures = [Man(Me, 0, 90, 40), Man(8, 1, 120, 10), Man(9, 2, 90, -10)],
            tarCreatures = [Man(20, 1, -6, 32, 6000), Man(21, 0, -6, -32, 5000), Man(22, 2, -30, 0, 4000), Man(23, 0, 0, 0, 3000)],
            tarYuanjunCnt = 1,
        });
        var t = 0f; var n = 0;
        Until(() => {
            t += Step;
            if (n++ % 90 == 0)
            {
                Console.WriteLine($"{t:F1} {Stage} fury={Siege.m_currentFuryAction?._furyType} cam={Siege.m_cameraCtrl!.Current} {Camera.Main!.Transform.Position:F0} look {Siege.m_cameraCtrl.LookAt:F0}");
                foreach (var side in new[] { ESide.SIDE_Red, ESide.SIDE_Blue })
                    Console.WriteLine("   " + string.Join(" | ", Siege.GetWarriors()!.GetMilitary(side)!.GetWarriors().Select(w => $"{w.GetWarriorMiliType().ToString()[9..]} {w.GetCurrentAction().ToString()[7..]} {w.GetWarriorData().m_nBingli} {w.GetWarriorPosition():F0} n{w.GetUnitGroup()?.m_aliveCount}")));
                Console.WriteLine("   " + string.Join(" ; ", Widgets.Sight.Labels().Select(l => l.text)));
            }
            return Scenes.All<UICupCountryBattleFinish>().Length > 0;
        });
        Tick(400, Step);
        Console.WriteLine("   " + string.Join(" ; ", Widgets.Sight.Labels().Select(l => l.text)));
    }

    private static CCBattleCreature Man(int player, int arm, int x, int z, int strength = 10_000) =>
        new() { playerId = player, playerName = $"P{player}", miliType = arm, bingli = strength, maxBingli = strength, zhanli = 20_000, posX = x, posY = z };

    private static void Until(Func<bool> holds, float step = Step)
    {
        for (var seconds = 0f; !holds(); seconds += step)
        {
            Assert.True(seconds < 600, "Still waiting.");
            Tick(1, step);
        }
    }

    private void Begin(CCBattleData siege)
    {
        PlayerData.Instance().SetDataObject(DataTypeIndex.DTI_User, new SCDataUser { uiPlayerID = Me });
        War.m_MyInfo = new CCPlayer { playerID = Me, strName = "P7", faction = Ye, zhangong = 5000 };
        War.m_CitysDict[City] = new CCCity { csvID = City, faction = Ye };
        War.m_battleData = siege;
        Scenes.Destroy(Eye.Owner);
        _field.Value.Make();
        Until(() => CupCountryInstance.Instance().BattleField is { IsInitialized: true });
    }

    private static Template MakeField()
    {
        var scene = SceneText.All(LandMaker.Folder).SelectMany(static text => text.Variants).Single(static variant => variant.Name == "14Battlefield_cc");
        var stage = LandMaker.Build(scene);
        var clips = stage.Parts.Where(static part => part.Path.EndsWith(".clip", StringComparison.Ordinal)).ToDictionary(static part => part.Path[..^".clip".Length]);
        Engine.Asset? Find(string path, Type type) =>
            clips.TryGetValue(path, out var clip) ? AssetCodec.Read(AssetKind.PoseClip, clip.Make(), Find) : AssetPack.FindOpen(path, type);
        return new Template(stage.Root, Find);
    }
}
