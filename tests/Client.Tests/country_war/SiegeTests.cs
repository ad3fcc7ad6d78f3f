/*
 * Plays whole sieges in the real field scene and checks what the player sees: the head-up display,
 * names, wall, camera, furies and the result. A test takes the data from Attack, changes what it
 * needs and passes it to Begin, which fills the war system, builds the field and waits until the
 * battlefield is ready. After that, Until runs ticks until a condition holds, and the static
 * getters look up the running battle anew at each use. Tests of the wall's geometry need no battle
 * and call the functions directly.
 */
using System.Numerics;
using Client.Tests.battle_view;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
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
    private const float Wall = CupCountryConfig.S_WALL_HEIGHT;

    /// <summary>
    /// Building the land is costly, so it is done once, on first use, and each Begin makes its
    /// scene from this template.
    /// </summary>
    private static readonly Lazy<Template> _field = new(MakeField);

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <summary>
    /// Null until Begin has made the field, so it must not be read earlier.
    /// </summary>
    private static CupCountryBattlefield Siege => CupCountryInstance.Instance().BattleField!;

    private static UICupCountryHPMgr Hud => Scenes.All<UICupCountryHPMgr>().Single();

    private static StateID Stage => Siege.m_stateMgr!.m_kMachine.GetCurrentStateID();

    /// <summary>
    /// Read anew at each use, so after a replacement it shows the new troop and not the fallen one.
    /// </summary>
    private static List<CupCountryBattleWarrior> Defenders => Siege.GetWarriors()!.GetMilitary(ESide.SIDE_Blue)!.GetWarriors();

    /// <summary>What stands in the rows at a side of the screen, from the top.</summary>
    private static IEnumerable<string> Rows(SceneObject side) => side.GetAllBelow<UICupCountryHPPrecentItem>()
        .OrderByDescending(static row => row.Transform.LocalPosition.Y).Select(static row => row.m_kLabName.text);

    [Fact]
    public void AnAttackerSeesHisLadderRiseTheGateFallAndWhatHeDid()
    {
        Begin(Attack());

        var climbed = false;
        var hud = Hud;
        Until(() => hud.m_kHPObj.Active);
        Assert.Equal(("Siege of Redforge", "Ye", "Cang"),
            (hud.m_kLabTitle.text, hud.m_kLabRankRed.text, hud.m_kLabRankBlue.text));
        // 6000 + 5000 + 4000 + 3000 defenders, the reserve included, and the wall's strength taken
        // from chengfang.
        Assert.Equal(("Defenders left: 18,000", "4", "Defence: 20,000"),
            (hud.m_kLabDefHP.text, hud.m_kLabDefWarriors.text, hud.m_kLabDefValue.text));
        Assert.Equal([false, false, true, false], hud.m_kTexEngUnuseList.Select(static cover => cover.Active));
        // The rows are ordered by strength, 11,000 before 10,000 and 9000.
        Assert.Equal(["P8", "P7", "P9"], Rows(hud.m_kTitleRed));
        // P23 is the reserve and has no row yet.
        Assert.Equal(["P20", "P21", "P22"], Rows(hud.m_kTitleBlue));

        hud.OnShowTip(hud.m_kBtnEngList[1], true);
        Tick(2, Step);
        Assert.Contains("Boulders: break a piece of the wall and wound every defender.", Sight.Labels().Select(static label => label.text));
        hud.OnShowTip(hud.m_kBtnEngList[1], false);

        Until(() =>
        {
            // Checked in each tick and remembered, because at the end of the battle the men may
            // stand somewhere else.
            climbed |= Siege.GetWarriorByIndex(ESide.SIDE_Red, 0)!.GetWarriorPosition().Y == Wall;
            return Stage == StateID.CC_BT_SID_FINISH;
        });
        Assert.True(climbed, "The spearmen never came up.");
        // The gate's clips all exist from the start; the one that has run is known by its time
        // above zero.
        Assert.Equal(("die", "fall"), (Siege.GetWarriors()!.m_wall!.m_lastDamageAnim,
            Scenes.Find("doors/center_door")!.Get<ClipPlayer>()!.States.First(static clip => clip.Time > 0).Name));

        Until(() => Scenes.All<UICupCountryBattleFinish>().Length > 0);
        Tick(2, Step);
        var result = Scenes.All<UICupCountryBattleFinish>().Single();
        // The library is asked for the same figures, so the window is compared with the battle and
        // not with fixed numbers.
        LogicDllInterface.CC_GetTroopBattleResult(Me, out var killed, out _, out var merit, 30_000, 0, 0);
        Tap(nameof(result.m_kBthClose));
        Tick(60, Step);
        Assert.Equal((true, false), (result.m_kWinTitle.Active, result.m_kLoseTitle.Active));
        Assert.Equal($"[fedc6f]{killed:N0}", result.m_kEnemyKills.text);
        // The merit is drawn with one picture per digit, and unused places are switched off, so
        // the active sprites joined together give the number.
        Assert.Equal($"{merit}", string.Concat(
            result.m_kJunGongNums.m_kSpriteList.Where(static digit => digit.Owner.Active).Select(static digit => digit.Sprite)));
        Assert.Empty(Scenes.All<UICupCountryHPMgr>());
    }

    [Fact]
    public void NobodyIsSoughtAtTheFootOfTheWallWhoHasGoneUpIt()
    {
        Begin(Attack());
        // An engine is posted right after its troop, so index 1 is the ladder of the men at index
        // 0.
        var (men, ladder) = (Siege.GetWarriorByIndex(ESide.SIDE_Red, 0)!, Siege.GetWarriorByIndex(ESide.SIDE_Red, 1)!);
        Until(() => men.GetWarriorPosition().Y > 2);
        Assert.Equal(StateID.CC_SID_CLIMBUP, men.m_kMachine.GetCurrentStateID());
        // For the battle the ladder counts as standing at the height of the wall, while its model
        // stays on the ground.
        Assert.Equal((Wall, 0), (ladder.GetWarriorPosition().Y, ladder.m_root!.Transform.Child(0).Position.Y));

        // Wherever they turn, they keep to the wall.
        Until(() => men.GetWarriorPosition().Y == Wall);
        // 90 ticks of 4 degrees make almost a full turn, so the formation is tried in nearly all
        // directions.
        for (var ticks = 0; ticks < 90; ticks++)
        {
            Tick(1, Step);
            men.m_imposterUnits!.m_rot = Geo.FromEuler(new Vector3(0, ticks * 4, 0));
        }

        // The top of the wall reaches from -12 to 0 along x. The dead are left out.
        Assert.All(men.m_imposterUnits!.m_units.Where(static man => !man.m_isDead),
            static man => Assert.InRange(man.m_transform.Position.X, -12, 0));
    }

    /// <summary>
    /// One middle lies near each face of the wall, so men pushed out of it must come out on either
    /// side.
    /// </summary>
    [Theory]
    [InlineData(-9)]
    [InlineData(-2)]
    public void NobodyStandsInTheWallBesideItsGate(float middle) => Assert.All([-4.2f, 0, 4.2f], rank => Assert.NotInRange(
        ImposterFormation.Stand(new Vector3(8, 0, rank), new Vector3(middle, 0, 26), Geo.FromEuler(new Vector3(0, 90, 0))).X, -12, 0));

    /// <summary>
    /// The sight line decides. From (-30, 52) to a man at 3 it passes the face at x = 0 at a height
    /// of about 4.7 and is blocked; to a man at 30 it passes at 26 and is free.
    /// </summary>
    [Theory]
    [InlineData(-30, 52, 3, true)]
    [InlineData(-30, 52, 30, false)]
    [InlineData(60, 33, 3, false)]
    [InlineData(60, 33, -20, true)]
    public void TheWallHidesWhoStandsCloseBehindIt(float eye, float height, float men, bool hidden)
    {
        // No battle has begun here, so the static switch for the wall is set by hand.
        CupCountryConfig.S_IS_CITYWALL = true;
        Assert.Equal(hidden, CupCountryConfig.IsBehindWall(new Vector3(eye, height, 50), new Vector3(men, 0, 50)));
        // Whoever stands at the height of the wall is seen from both sides.
        Assert.False(CupCountryConfig.IsBehindWall(new Vector3(eye, height, 50), new Vector3(men, Wall, 50)));
    }

    [Fact]
    public void EveryTroopBearsItsNameAndShowsEachLoss()
    {
        Begin(Attack());
        Until(() => Hud.m_kHPObj.Active);
        var (other, bar) = (Siege.GetWarriors()!.FindWarrior(9)!,
            Scenes.All<UICupCountryHPItem>().Single(static item => item.m_kLabName.text == "P9"));
        // Engines have types above the last troop type and are left out, as are the dead.
        Assert.All(Siege.GetWarriors()!.GetMilitary(ESide.SIDE_Red)!.GetWarriors()
            .Where(static troop => !troop.IsDead() && troop.GetWarriorMiliType() <= CCMiliType.CC_DllMT_QiBing),
            static troop => Assert.Contains(Scenes.All<UICupCountryHPItem>(), bar => bar.m_kName.ActiveInScene
                && bar.m_kLabName.text == $"P{troop.GetWarriorData().m_playerId}"));

        // Losses from the fight so far are switched off, so that only the digits of the two below
        // are found.
        bar.Owner.GetAllBelow<UIAtlasTypography>().ToList().ForEach(static number => number.Owner.Transform.Parent!.Owner.SetActive(false));
        // Both losses come in the same tick; each needs its own number, neither 1236 nor the last
        // one alone.
        Array.ForEach([1234, 2], loss =>
            MessageHelper.Broadcast(MessageName.MN_CC_TroopDamage, (int)ESide.SIDE_Red, other.GetIndex(), loss));
        var digits = bar.Owner.GetAllBelow<UIAtlasTypography>()
            .SelectMany(static number => number.m_kSpriteList.Where(static digit => digit.Owner.Active)).ToList();
        Assert.Equal("Num1 Num2 Num3 Num4 Num2", string.Join(' ', digits.Select(static digit => digit.Sprite)));
        Assert.All(digits, static digit => Assert.Equal(Color.Red, digit.color));
    }

    [Fact]
    public void InTheMeleeNoNamePassesOverAnother()
    {
        var siege = Attack();
        // Twelve troops at five distances and scattered depths crowd together, which forces their
        // names to make way for each other.
        siege.fromCreatures = [Man(Me, 0, 90, 40, 10_000), .. Enumerable.Range(30, 12).Select(static man =>
            Man(man, man % 3, 60 + (man % 5 * 12), (man * 7 % 60) - 30, 9000))];
        Begin(siege);
        Until(() => Hud.m_kHPObj.Active);
        for (var ticks = 0; ticks < 1500; ticks++)
        {
            Tick(1, Step);
            var names = Scenes.All<UICupCountryHPItem>().Where(static bar => bar.m_kName.ActiveInScene)
                .Select(static bar => ScreenRoom.Around(
                    (bar.Transform.LocalPosition + bar.m_kName.Transform.LocalPosition).AsVector2(), new Vector2(bar.NameWidth, 34)))
                .ToList();
            // A name's rectangle meets itself, so exactly one hit means no other name overlaps.
            // Overlaps of up to one unit are let pass.
            Assert.All(names, name => Assert.Single(names, other => other.Intersect(name) is { Width: > 1, Height: > 1 }));
        }
    }

    [Fact]
    public void TroopsInARowKeepTheirNamesInOrderWhileTheCameraSways()
    {
        var siege = Attack();
        siege.fromCreatures =
        [
            Man(Me, 0, 120, 40, 9000),
            .. Enumerable.Range(30, 3).Select(static man => Man(man, 2, 90, (man - 31) * 8, 6000)),
        ];
        Begin(siege);
        Until(() => Hud.m_kHPObj.Active);
        // Gives the names time to settle before their order is taken.
        Tick(30, Step);
        var order = Names();
        // With fewer than three names shown, the comparisons below would prove little.
        Assert.Equal(3, order.Split(' ').Length);
        for (var ticks = 0; ticks < 300; ticks++)
        {
            Tick(1, Step);
            Assert.Equal(order, Names());
        }

        static string Names() => string.Join(' ', Scenes.All<UICupCountryHPItem>()
            .Where(static bar => bar.m_kName.ActiveInScene && bar.m_kLabName.text is "P30" or "P31" or "P32")
            .OrderBy(static bar => bar.Transform.LocalPosition.Y + bar.m_kName.Transform.LocalPosition.Y)
            .Select(static bar => bar.m_kLabName.text));
    }

    [Fact]
    public void WhoeverLeavesSeesTheResultSoonAndItIsTheSame()
    {
        var siege = Attack();
        siege.tagedCityAddRate = 0.1f;
        // Begin puts a new player into the war system, so the values of his own have to be set
        // after it.
        Begin(siege);
        (War.m_nKingWillCount, War.m_MyInfo!.followKingWillCount) = (1, 2);
        (War.m_enginesBefore, War.m_MyInfo.qixies) = ([1, 1, 0], [0, 1, 0]);
        Until(() => Hud.m_kHPObj.Active);
        Tap(nameof(Hud.m_kBtnQuit));
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        var asked = FrameTime.Now;
        Until(() => Scenes.All<UICupCountryBattleFinish>().Length > 0);
        // The time is taken after the confirmation, so this measures only the wait for the result.
        Assert.InRange(FrameTime.Now - asked, 1.9f, 2.5f);
        // The wall's defence is used up although the player left early: the siege has gone on to
        // its end in the library.
        Assert.Equal(0, LogicDllInterface.CC_GetChengfangLeft());

        // It was the second order that he followed, and only his ladder is gone.
        Tick(2, Step);
        var result = Scenes.All<UICupCountryBattleFinish>().Single();
        Assert.Equal(("King's will: merit +5%", "Your Ladder was lost in the siege."),
            (result.m_kLabKingWill.text, result.m_kLabFullDamageNotice.text));
    }

    [Fact]
    public void ADraggedCameraStaysWhereThePlayerHasPutIt()
    {
        Begin(Attack());
        Until(() => Stage == StateID.CC_BT_SID_FIGHTING);
        GameLoop.Input.Press(new Vector2(500, 300));
        // Each step of the drag gets its own ticks, so that press, move and release are not seen
        // at once.
        Tick(2, Step);
        GameLoop.Input.Move(new Vector2(100, 300));
        Tick(2, Step);
        GameLoop.Input.Release(new Vector2(100, 300));
        Tick(2, Step);
        var (dragged, since) = (Siege.m_cameraCtrl!.LookAt, FrameTime.Now);
        // Long enough for a camera that follows the fight by itself to move away again.
        Until(() => FrameTime.Now - since > 15);
        Assert.Equal(dragged, Siege.m_cameraCtrl.LookAt);
    }

    /// <summary>Each fury: its kind, when it strikes, when it ends, and how long the rounds wait for it.</summary>
    [Theory]
    [InlineData(FuryAction.ArrowRain, 3, 5, 5)]
    [InlineData(FuryAction.Volley, 5, 7, 7)]
    [InlineData(FuryAction.Reinforcements, 0, 8, 2)]
    public void FuriesStrikeInTurnWhileTheRoundsWait(int kind, float strikes, float ends, float waits)
    {
        Begin(Attack());
        Until(() => Stage == StateID.CC_BT_SID_FIGHTING);
        var target = Defenders[1];
        var (before, start) = (target.GetWarriorData().m_nBingli, FrameTime.Now);
        Siege.AddFuryAction(new FuryAction
        {
            _furyType = kind,
            _damages = kind == FuryAction.Reinforcements ? [] : new() { [1] = 500 },
            _newIndex = [0],
            _bornPos = new Vector3(-6, Wall, 40),
        });
        // A second fury waits in the queue; when it takes over, the first one has ended.
        Siege.AddFuryAction(new FuryAction { _furyType = FuryAction.Volley });
        // NaN stands for a clock not yet read, so that a round time of zero isn't taken for it.
        var (struck, resumed, clock) = (0f, 0f, float.NaN);
        var first = (FuryAction?)null;
        Until(() =>
        {
            first ??= Siege.m_currentFuryAction;
            var round = ((CupCountryStateFighting)Siege.m_stateMgr!.m_kMachine.GetCurrentState()!).m_fFrameTimeAccumulate;
            // The round's clock stands still during a fury. Its first change marks the end of the
            // wait, so it has to be compared with the old value before the next line stores the
            // new one.
            resumed = resumed == 0 && !float.IsNaN(clock) && round != clock ? FrameTime.Now - start : resumed;
            clock = first is null ? clock : round;
            struck = struck == 0 && target.GetWarriorData().m_nBingli < before ? FrameTime.Now - start : struck;
            return first is not null && Siege.m_currentFuryAction != first;
        });
        Assert.InRange(FrameTime.Now - start, ends, ends + 0.2f);
        // Reinforcements wound nobody, so struck stays 0 and fits the expected 0.
        Assert.InRange(struck, strikes, strikes + 0.2f);
        // If the rounds didn't go on before the fury ended, they have waited for all of it.
        Assert.InRange(resumed == 0 ? FrameTime.Now - start : resumed, waits, waits + 0.3f);
    }

    [Fact]
    public void ABannerTakesThePlaceOfAllElseAndOfAnOpenNotice()
    {
        Begin(Attack());
        Until(() => Hud.m_kHPObj.Active);
        SiegeNotices.Tell("Object04", "Notice14", "EnemyEnter0", 2);
        Until(() => Scenes.All<UIGuideNotice>().Length > 0);
        var notice = Scenes.All<UIGuideNotice>().Single();
        Hud.ShowAngryFx(FuryAction.Volley, (int)ESide.SIDE_Red, -1);
        Tick(30, Step);
        // Assert.Null would look at the reference alone, and the test still holds that after the
        // notice is destroyed.
        Assert.True(notice == null);
        Assert.Equal((false, "Fx_UI_SiegeSkill_002(Clone)"), (Hud.m_kHPObj.Active, Banners().Single().Name));
        // Comes while the first banner may still show; in the end neither may be left, and the
        // display must be back.
        Hud.ShowAngryFx(FuryAction.ArrowRain, (int)ESide.SIDE_Red, -1);
        Tick(70, Step);
        Assert.Equal((true, 0), (Hud.m_kHPObj.Active, Banners().Count()));

        static IEnumerable<SceneObject> Banners()
        {
            foreach (var child in Hud.Transform)
            {
                if (child.Owner is { Active: true } shown && shown.Name.StartsWith("Fx_UI_SiegeSkill", StringComparison.Ordinal))
                {
                    yield return shown;
                }
            }
        }
    }

    [Fact]
    public void AReserveTakesThePlaceOfTheFallenAndItsRow()
    {
        // The sides are swapped so that the player's own troop and its neighbours defend. Without
        // reserves and with a strong wall, nothing but the call below replaces a troop.
        var siege = Attack();
        (siege.fromCreatures, siege.tarCreatures) = (siege.tarCreatures, siege.fromCreatures);
        (siege.tarYuanjunCnt, siege.chengfang) = (0, 120_000);
        Begin(siege);
        Until(() => Hud.m_kHPObj.Active);
        var fallen = Defenders[0];
        Siege.ReplaceWarrior(ESide.SIDE_Blue, Me, 9000, 10_500, CCMiliType.CC_DllMT_QiangBing, new Vector3(-6, Wall, 50), 0);
        Tick(3, Step);
        // The newcomer is another object but takes over index 0, so the number of defenders stays
        // 4.
        Assert.NotSame(fallen, Defenders[0]);
        Assert.Equal((0, 4), (Defenders[0].GetIndex(), Defenders.Count));
        Assert.Same(Defenders[0], Siege.GetWarriors()!.FindWarrior(Me));
        Assert.True(fallen.m_root == null, "The fallen has left nothing.");
        // The new troop belongs to the same player, and his row stays second.
        Assert.Equal(["P8", "P7", "P9"], Rows(Hud.m_kTitleBlue));
    }

    /// <summary>His catapult would need more than ten minutes, and nobody comes out to him.</summary>
    [Fact]
    public void ASiegeInWhichOnlyAnEngineStillWorksPassesQuickly()
    {
        var siege = Attack();
        (siege.fromCreatures, siege.tarCreatures, siege.tarYuanjunCnt) = ([Man(Me, 1, 120, 10, 1000)], [Man(22, 2, -30, 0, 4000)], 0);
        Begin(siege);
        var began = FrameTime.Now;
        Until(() => Stage == StateID.CC_BT_SID_FINISH);
        // Until would allow 600 seconds; the battle has to be over well before that.
        Assert.InRange(FrameTime.Now - began, 0, 200);
    }

    [Fact]
    public void OnThePlainThereIsNeitherWallNorEngine()
    {
        var siege = Attack();
        (siege.tarCityId, siege.tarYuanjunCnt) = (0, 0);
        // All attackers stand on one spot and all defenders 60 away from them, so they meet soon.
        siege.fromCreatures!.ForEach(static man => (man.posX, man.posY) = (600, 150));
        siege.tarCreatures!.ForEach(static man => (man.posX, man.posY) = (540, 150));
        Begin(siege);
        Until(() => Hud.m_kHPObj.Active);
        // Three troops without the engines that a siege would add, and -1 in place of the wall's
        // strength.
        Assert.Equal((3, -1), (Siege.GetWarriors()!.GetMilitary(ESide.SIDE_Red)!.GetWarriors().Count, Siege.GetChengfang(out _)));
        Assert.All(Defenders,
            static troop => Assert.Equal(CupCountryConfig.S_NONCITY_HEIGHT, troop.GetWarriorData().m_kSpawnPoint.Y));
        Assert.Equal((false, false), (Hud.m_kCityObj.Active, Hud.m_kLabTitle.Owner.Active));
        Assert.Equal([false, true, false, true], Hud.m_kTexEngUnuseList.Select(static cover => cover.Active));
        Assert.Equal((450, 680), (Siege.m_cameraCtrl!.MOVING_X_MIN_IN_WORLD, Siege.m_cameraCtrl.MOVING_X_MAX_IN_WORLD));
        Until(() => Stage == StateID.CC_BT_SID_FINISH);
    }

    /// <summary>
    /// Builds new data at each call, so a test may change its own freely. The strengths within each
    /// side differ, which makes the order of the rows definite, and the last defender is the one
    /// reserve.
    /// </summary>
    private static CCBattleData Attack() => new()
    {
        tarCityId = City,
        fromFaction = Ye,
        tarFaction = Cang,
        chengfang = 20_000,
        damageThreshold = 30_000,
        fromCreatures = [Man(Me, 0, 90, 40, 10_000), Man(8, 1, 120, 10, 11_000), Man(9, 2, 90, -10, 9000)],
        tarCreatures = [Man(20, 1, -6, 32, 6000), Man(21, 0, -6, -32, 5000), Man(22, 2, -30, 0, 4000), Man(23, 0, 0, 0, 3000)],
        tarYuanjunCnt = 1,
    };

    private static CCBattleCreature Man(int player, int arm, int x, int z, int strength) =>
        new()
        {
            playerId = player,
            playerName = $"P{player}",
            miliType = arm,
            bingli = strength,
            maxBingli = strength,
            zhanli = 20_000,
            posX = x,
            posY = z,
        };

    /// <summary>
    /// Asks before the first tick and then once after each, so a condition may also collect values
    /// on its way. The limit of 600 seconds is in game time and keeps a battle that hangs from
    /// running forever.
    /// </summary>
    private static void Until(Func<bool> holds)
    {
        for (var seconds = 0f; !holds(); seconds += Step)
        {
            Assert.True(seconds < 600, "Still waiting.");
            Tick(1, Step);
        }
    }

    /// <summary>
    /// The player, city and battle data must be in place before the field is made, because the
    /// battlefield starts from them while the ticks run. The eye of the base class is destroyed
    /// first.
    /// </summary>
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

    /// <summary>The land with its clips; nothing of it is drawn.</summary>
    private static Template MakeField()
    {
        var scene = SceneText.All(LandMaker.Folder).SelectMany(static text => text.Variants)
            .Single(static variant => variant.Name == "14Battlefield_cc");
        var stage = LandMaker.Build(scene);
        // Clips are stored under their path without the ending, as Find asks for them.
        var clips = stage.Parts.Where(static part => part.Path.EndsWith(".clip", StringComparison.Ordinal))
            .ToDictionary(static part => part.Path[..^".clip".Length]);
        // Looks among the land's own clips first and then in the open packs. It passes itself on
        // to the codec, so that what a clip refers to is found in the same way.
        Engine.Asset? Find(string path, Type type) =>
            clips.TryGetValue(path, out var clip)
                ? AssetCodec.Read(AssetKind.PoseClip, clip.Make(), Find)
                : AssetPack.FindOpen(path, type);
        return new Template(stage.Root, Find);
    }
}
