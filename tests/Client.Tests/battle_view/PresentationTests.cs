using System.Numerics;
using Engine;
using Shared;
using Widgets;
using Xunit;
using static Client.BattleEffectStateId;
using Record = velmorprotocol.WarriorDesc;
using Target = velmorprotocol.SCBattleResult.Action.TargetDetail;

namespace Client.Tests.battle_view;

public sealed class PresentationTests : FieldTest
{
    private const int FireRaid = 1002;

    private BattleEffectController Director => Field.BattleEffectCtlr!;

    [Fact]
    public void CastsAndFallsAreShownInTurnWhileTheFightWaits()
    {
        Open();
        Director.ActivateNormal();
        List<bool> pauses = [];
        MessageHelper.AddListener<bool>(MessageName.MN_BattlePause, pauses.Add);
        Cast(Red, Blue);
        Director.ActivateDeath(0, Blue, "", default, At(Blue).GetCardTexture());
        Cast(Red, Blue);

        List<BattleEffectStateId?> seen = [Director.State];
        var notices = 0;
        Run(10, () =>
        {
            seen.AddRange(Director.State == seen[^1] ? [] : [Director.State]);
            notices = Math.Max(notices, Scenes.All<UIDeathItem>().Length);
        });
        Assert.Equal([SKILL_CAST, SKILL_DESCRIPTION, DEATH, SKILL_CAST, SKILL_DESCRIPTION], seen.Where(state => state != NORMAL));
        Assert.Equal([true, false, false, true, false], pauses);
        Assert.Equal((1, 0), (notices, Scenes.All<UIDeathItem>().Length));
    }

    [Fact]
    public void TheCasterShinesInTheDarkAndThenHisSkillStrikes()
    {
        Open();
        Director.ActivateNormal();
        Cast(Red, Blue);
        Run(2);
        Assert.Equal((2, .35f), (Tint(Red).R, Tint(Blue).R));
        Assert.Equal((true, false), (HasBar(Red), HasBar(Blue)));
        Assert.Equal(BfCameraController.FOV_MIN, Eye.FieldOfView, .1f);
        Assert.Empty(Scenes.All<HideSelfAfterTime>());

        Run(1.8f);
        Assert.Equal((false, true), (HasBar(Red), HasBar(Blue)));
        Assert.Equal(At(Blue).GetPos() + EffectStock.Lift, Assert.Single(Scenes.All<HideSelfAfterTime>()).Transform.Position);

        Run(4);
        Assert.Equal((Color.White, Color.White, true), (Tint(Red), Tint(Blue), HasBar(Red)));
        Assert.Empty(Scenes.All<HideSelfAfterTime>());
    }

    /// <summary>
    /// More can cause a seizure. A flash is two opposing changes by a tenth of white or more, here of something half bright.
    /// </summary>
    [Theory]
    [InlineData(1, 60)]
    [InlineData(2, 60)]
    [InlineData(1, 15)]
    [InlineData(2, 15)]
    public void TheTargetsFlashThreeTimesASecondAtMost(int speed, int framesASecond)
    {
        Open();
        FrameTime.Scale = speed;
        foreach (var glow in Enum.GetValues<FadeBlackCtrl.FadeOP>().Where(glow => glow != FadeBlackCtrl.FadeOP.FS_NONE))
        {
            var (changes, way, last, frame) = (new List<int>(), 0, Brightness(), 0);
            Show(FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK, 1);
            Show(glow, BattleEffectState_SkillDescription.SKILL_DESC_DURATION);
            Show(FadeBlackCtrl.FadeOP.FS_DARK_TO_NORMAL, 1);
            var most = changes.Max(first => changes.Count(change => change >= first && change < first + framesASecond));
            Assert.True(most <= 6, $"{glow}: {most / 2f} flashes");

            void Show(FadeBlackCtrl.FadeOP colours, float seconds)
            {
                At(Red).SetFadeType(colours);
                for (var frames = seconds * framesASecond / speed; frames > 0; frames--, frame++)
                {
                    Tick(1, 1f / framesASecond);
                    var now = Brightness();
                    var turn = Math.Sign(now - last);
                    if (turn != way && MathF.Abs(now - last) < .1f)
                    {
                        continue;
                    }

                    changes.AddRange(turn == way ? [] : [frame]);
                    (way, last) = (turn, now);
                }
            }
        }

        static float Brightness()
        {
            var tint = Tint(Red);
            return (Light(tint.R) * .2126f) + (Light(tint.G) * .7152f) + (Light(tint.B) * .0722f);
        }

        static float Light(float colour) => MathF.Pow(MathF.Min(colour / 2, 1), 2.2f);
    }

    [Fact]
    public void LightAndDarknessBeginAtTheColourThatIsShown()
    {
        Open();
        At(Red).SetFadeType(FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK);
        Tick(20, Step);
        At(Red).SetFadeType(FadeBlackCtrl.FadeOP.FS_DARK_TO_NORMAL);
        Tick(1, Step / 2);
        At(Red).SetFadeType(FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK);
        Tick(1, Step / 2);
        Assert.InRange(Tint(Red).R, .35f, .4f);

        At(Red).SetFadeType(FadeBlackCtrl.FadeOP.FS_STRENGTHEN);
        Tick(20, Step);
        At(Red).SetFadeType(FadeBlackCtrl.FadeOP.FS_DARK_TO_NORMAL);
        Tick(1, Step / 2);
        Assert.InRange(Tint(Red).R, 1, 2);
    }

    [Fact]
    public void WhileAGeneralShinesOnlyHisCastIsDrawnOfAllWindows()
    {
        const int EmperorXu = 214, WarDrums = 2343;
        var emperor = Troop(EMiliType.MT_QiangBing, -4, skill: WarDrums);
        emperor.csvid = EmperorXu;
        Open([emperor]);
        var windows = new SceneObject("windows").Add<Camera>();
        Game.UiCamera = windows.Owner;
        Director.ActivateNormal();
        Cast(Red, Blue, WarDrums);
        Run(1);
        var cast = Assert.Single(Scenes.All<UISkillCast>());
        var likeness = MotorTools.FindRecursive(cast.m_kShiningStarRoot, "JueSeCard")!.GetBelow<Emitter>()!;
        Assert.Equal((cast.m_kTexShiningStar.Texture, Layers.NewUI1), (likeness.Material!.MainTexture, likeness.Owner.Layer));
        Assert.Equal((1 << Layers.NewUI1) | (1 << Layers.BlackFrame), windows.LayerMask);

        Run(1);
        Assert.Equal(-1, windows.LayerMask);
    }

    // A friend only lends his skill, and has no level. A general who stands in the field is no friend's, and may have no card.
    [Theory]
    [InlineData(0, true)]
    [InlineData(54, false)]
    public void OnlyAFriendsCardIsShownForAMoment(int level, bool isFriend)
    {
        var guest = Troop(EMiliType.MT_QiangBing, 0, 6);
        guest.nLevel = level;
        Open(neutral: [guest]);
        Director.ActivateNormal();
        Cast(Field.GetWarriors()!.GetMilitary(ESide.SIDE_Neutral)!.GetWarriorAt(0)!.GetGlobalIndex(), Blue);
        Run(1);
        Assert.Equal((isFriend, !isFriend), (Scenes.All<UIExtraSkillEffect>().Length == 1, Director.SkillCastUI!.Owner.Active));
    }

    [Fact]
    public void AGeneralInASkinKeepsHisPictureUnderItsEffect()
    {
        const int LinSusu = 322, LanternFestival = 804;
        var dancer = Troop(EMiliType.MT_QiangBing, -4);
        (dancer.csvid, dancer.nCardSkin) = (LinSusu, LanternFestival);
        Open([dancer]);
        Director.ActivateNormal();
        Cast(Red, Blue);
        Run(1);
        var cast = Assert.Single(Scenes.All<UISkillCast>());
        Assert.Equal((true, 1), (cast.m_kCard.Enabled, cast.m_kOBJCardPos.Transform.ChildCount));
    }

    [Fact]
    public void AnEffectThatOthersPutIntoACastIsLaidInPlaceAndGoesWithIt()
    {
        Open();
        Director.ActivateNormal();
        Cast(Red, Blue);
        Run(1);
        var cast = Assert.Single(Scenes.All<UISkillCast>());
        var holder = cast.m_kExBigCardFxPb;
        cast.m_bStartLoadExternalPrefab = true;
        Run(.1f);
        Assert.True(cast.m_bStartLoadExternalPrefab);

        _ = new SceneObject("effect", holder.Transform);
        Run(.1f);
        Assert.Equal((false, true, 2.4f), (cast.m_bStartLoadExternalPrefab, holder.Active, holder.Transform.LocalScale.X));
        cast.Owner.SetActive(false);
        Run(.1f);
        Assert.Equal(0, holder.Transform.ChildCount);
    }

    [Fact]
    public void TheBattleWaitsWhileTheCameraIsExplained()
    {
        List<bool> pauses = [];
        MessageHelper.AddListener<bool>(MessageName.MN_BattlePause, pauses.Add);
        var guide = new SceneObject("guide").Add<UIGuide_BattlefieldCam>();
        guide.m_kFullScreenBtn = new SceneObject("screen", guide.Transform);
        guide.Show();
        Tick(1);
        guide.Owner.SetActive(false);
        Assert.Equal([true, false], pauses);
    }

    [Fact]
    public void InATeamTheCameraStaysWithTheFightOfThePlayersOwnSeat()
    {
        static Record[] Seats(float x) =>
            [.. Enumerable.Range(0, 3).Select(seat => Troop(EMiliType.MT_QiangBing, x, FormationField.SeatOffset(seat)))];
        Open(Seats(-4), Seats(4), EBattleType.EBT_Bandit);
        Director.ActivateNormal();
        Run(9);
        var own = FormationField.SeatOffset(SYSBuzhen.Instance().GetGeneralTeamMyPos());
        Assert.NotEqual(0, own);
        Assert.InRange(Director.CameraCtlr.Aim.Z, own - 8, own + 8);
    }

    [Fact]
    public void TheCameraFollowsTheLivingButObeysADragForTenSeconds()
    {
        Open([Troop(EMiliType.MT_QiBing, 20, 10)], [Troop(EMiliType.MT_QiBing, 24, 10)]);
        Director.ActivateNormal();
        Run(2);
        var middle = new Vector3(22, 0, 10);
        Assert.InRange(Vector3.Distance(Eye.Transform.Position, middle + new Vector3(-24.75f, 24, -24.75f)), 0, 1);

        GameLoop.Input.Press(new Vector2(500, 400));
        Run(Step);
        GameLoop.Input.Move(new Vector2(500, 391));
        Run(Step);
        Assert.InRange(Vector3.Distance(Director.CameraCtlr.Aim, middle), 0, .5f);
        GameLoop.Input.Move(new Vector2(500, 0));
        Run(Step);
        GameLoop.Input.Release(new Vector2(500, 0));
        Run(9);
        Assert.Equal(new Vector3(80, 0, 50), Director.CameraCtlr.Aim);
        Run(2);
        Assert.InRange(Vector3.Distance(Director.CameraCtlr.Aim, middle), 0, .5f);
    }

    [Fact]
    public void AnEffectLivesItsRoundsOrEndsByItselfAndItsObjectServesAgain()
    {
        Open();
        var (pool, lasting, brief) = (Field.GetFxPool()!, "Fx/Passive/fx_swift_prefab", "Fx/Passive/fx_thorns_prefab");
        pool.AddWarriorFx(Red, lasting, false, true, 2);
        pool.AddWarriorFx(Blue, brief, false, true, 0);
        pool.AddWarriorFx(Blue + 1, lasting, false, true, 0);
        pool.ShowFx();
        var effect = Scenes.TopLevel.First(top => top.Name == "FxRoot").Transform.Child(0).Owner;
        At(Red).CommanderGoto(new Vector3(9, 0, 9), .2f);
        Round(1);
        Run(2);
        Assert.Equal((true, new Vector3(9, .5f, 9)), (effect.Active, effect.Transform.Position));
        Assert.Empty(Scenes.All<HideSelfAfterTime>());

        Round(2);
        Assert.False(effect.Active);
        pool.AddSceneFx(new Vector3(1, 0, 2), lasting, false, false, 1);
        pool.ShowFx();
        Assert.Equal((true, new Vector3(1, 0, 2)), (effect.Active, effect.Transform.Position));
    }

    [Fact]
    public void TheLastBuffThatRunsIsShownAndAShieldEndsWithItsPoints()
    {
        Open();
        var buffs = Field.GetSkillBuffFxManager()!;
        buffs.AddWarriorSkillBuff(Red, 3, SKILLTEXT.ST_QIANGHUA, 1004, 0);
        buffs.AddWarriorSkillBuff(Red, 1, SKILLTEXT.ST_HUOJI, FireRaid, 0);
        buffs.AddWarriorSkillBuff(Blue, 9, SKILLTEXT.ST_SHIELDPOINT, 1007, 0);
        Assert.Equal("[FF0000]Buffs:[-][Raise Shields | 0 [00FF00]9[-]] ", Field.GetWarrirorsBuffStateDebug(Blue));

        List<string> shown = [];
        for (var round = 1; round <= 4; round++)
        {
            Round(round);
            shown.Add($"{buffs.ShownOn(Red)} {buffs.ShownOn(Blue)}");
        }

        Assert.Equal(
            ["SBF_FIRE SPF_SHIELDPOINT", "SBF_STRENGTHEN SBF_NONE", "SBF_STRENGTHEN SBF_NONE", "SBF_NONE SBF_NONE"], shown);
    }

    [Fact]
    public void EachStateHasASkillThatCausesIt()
    {
        Open();
        var buffs = Field.GetSkillBuffFxManager()!;
        HashSet<SkillBuffFxManager.SKILLBUFFFX> shown = [];
        foreach (var type in CSVSkill.Instance().m_kItems.Values.SelectMany(
            static row => new[] { row.nMainDisplayType, row.nSubDisplayType }).Distinct())
        {
            buffs.AddWarriorSkillBuff(Red, 1, (SKILLTEXT)type, FireRaid, 0);
            buffs.UpdateRound();
            shown.Add(buffs.ShownOn(Red));
        }

        Assert.Equal(Enumerable.Range(0, (int)SkillBuffFxManager.SKILLBUFFFX.SBF_COUNT), shown.Select(static state => (int)state).Order());
    }

    [Fact]
    public void TheSelectedGeneralsTargetsStayMarkedOverAPauseAndAFall()
    {
        Open([Troop(EMiliType.MT_QiBing, -4, skill: FireRaid)]);
        var targets = Field.m_kSkillTargetsUpdater!;
        bool Marked() => Field.GetUIHPMgr()!.BarOf(Blue)!.m_kSkillTargetFlag.Owner.Active
            && Scenes.All<SkillTargetCircle>().Length == 1;
        targets.SetMornitorWarriorID(Red);
        targets.Update();
        Assert.True(Marked());

        targets.Pause();
        Assert.False(Marked());
        targets.Resume();
        targets.Resume();
        targets.Update();
        Assert.True(Marked());
    }

    [Fact]
    public void EveryEffectThatASkillOrTrapNamesEndsByItself()
    {
        var named = CSVSkill.Instance().m_kItems.Values.SelectMany(row => new[] { row.strMainFX, row.strSubFX })
            .Concat(CSVRageSkill.Instance().m_kItems.Values.Select(row => row.strMainFX))
            .Concat(CSVEquipmentEffect.Instance().m_kItems.Values.SelectMany(row =>
                new[] { row.strTriggerFx, row.strTroopTriggerFx }))
            .Concat(CSVSkillCastQuietly.Instance().m_kItems.Values.Select(row => row.strTopIcon));
        var effects = named.Where(path => path.Length > 0).Distinct().Select(Battlefield.Load).ToList();
        Tick(50);
        Assert.Empty(effects.Where(effect => effect.Active).Select(effect => effect.Name));
    }

    [Fact]
    public void APathArrowStartsAtItsTroopAndIsDrawnAnewInItsSlot()
    {
        var arrows = Battlefield.Load(Battlefield.PathArrowTemplate).Get<PathArrow>()!;
        arrows.ShowArrow(2, new Vector3(5, 0, 5), 2);
        arrows.ShowArrow(2, new Vector3(-60, 2, 10), 1);
        arrows.ShowArrow(PathArrow.MAX_ARROW_COUNT, default, 1);
        var drawn = arrows.Owner.Get<MeshDrawable>()!.Mesh!.Points.Where(point => point != default).ToArray();
        Assert.Equal((12, new Vector3(-60, .1f, 8.5f), new Vector3(-12, .1f, 11.5f)), (drawn.Length, drawn[0], drawn[^1]));
    }

    private static Color Tint(int gid) =>
        At(gid).GetUnitAt(5)!.GetSceneObject().GetBelow<BakedDrawable>()!.SharedMaterial!.GetColor("_FadeColor");

    private bool HasBar(int gid) => Field.GetUIHPMgr()!.BarOf(gid)!.Owner.Active;

    private void Cast(int caster, int target, int skill = FireRaid)
    {
        Field.GetSkillFxPoll()!.AddSkillTarget(skill, 0, target, caster, SkillType.NormalSkill);
        Director.ActivateSkillCast(skill, caster, "", At(caster).GetPos(), At(caster).GetCardTexture(),
            [new Target { targetID = target }], SkillType.NormalSkill);
    }
}
