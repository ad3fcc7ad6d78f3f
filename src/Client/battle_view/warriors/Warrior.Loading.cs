using System.Collections;
using System.Numerics;
using Client.Shown;
using Engine;
using Shared;

namespace Client;

/// <summary>How a warrior comes to stand on the field.</summary>
public partial class Warrior
{
    private const float BowHeight = 1.8f, SlowestPace = .8f, FastestPace = 1.2f;
    private const int SoldiersInAFrame = 10, RageQuality = 6;

    private readonly bool m_bSkillData;
    private SceneObject? m_kWarriorObj;
    private bool _showsGroupEffect = true;
    private bool _inDark;

    /// <summary>One that enters during the fight; with bWarrior false a creature, which is a single model.</summary>
    public Warrior(WarriorDesc kDef, ESide eMySide, int nIndex, bool bWarrior) : base(eMySide, nIndex)
    {
        m_kAttackMgr = new AttackTargetMgr(this);
        TakeData(kDef);
        m_kData.m_nLifeRound *= LogicDllInterface.GetFramesPerSecond();
        m_kWarriorObj = bWarrior ? NewGroup() : null;
        LoadCircle();
        for (var i = 0; i < UnitsWanted; i++)
        {
            Enlist(kDef, i, null);
        }

        if (!IsNeutral())
        {
            FormUp();
            loadSoldireAudio();
            Listen();
        }

        IsInitialized = true;
    }

    /// <summary>One that is there at the start. It loads over a few frames, so that a whole army doesn't stall one.</summary>
    public Warrior(WarriorDesc kDef, bool bIsPlayer, WarriorList? kMiliInfo, ESide eMySide, int nIndex, bool bUnitSkill)
        : base(eMySide, nIndex)
    {
        (m_kMiliInfo, m_bSkillData, m_kAttackMgr) = (kMiliInfo, bUnitSkill, new AttackTargetMgr(this));
        TakeData(kDef);
        if (CSVCard.Instance().GetItem(m_nCsvID) is { nSpecializationID: not 0, nQuality: RageQuality } card)
        {
            m_kData.nRagePoint = CSVRageSet.Instance().GetItem(card.nSpecializationID)?.nInitRage ?? 0;
        }

        Game.Instance()!.RunRoutine(UntilReleased(Initialize(kDef)));
    }

    private int UnitsWanted => IsNeutral() ? 1 : TroopOutfit.UnitCount(m_kData.m_eMiliType, QualityManager.CurrentQualityLevel);

    private static Transform? SoldierRoot => Battlefield.Current.OrNull()?.m_kSoldrieRoot.OrNull()?.Transform;

    /// <summary>The boss of a team battle and his men are twice as large.</summary>
    public Vector3 GetSoldireScale() =>
        new(TroopOutfit.Scale * (SYSBattleSystem.Instance().IsTeamBattleType(-1) && HasBossRow ? 2 : 1));

    public void AddUnit(Unit kUnit, bool bIsCommander)
    {
        if (IsNeutral() && !bIsCommander)
        {
            return;
        }

        m_lsUnits.Add(kUnit);
        m_kCommander = bIsCommander ? kUnit : m_kCommander;
        if (IsNeutral())
        {
            kUnit.Hide();
        }
    }

    /// <summary>The game object runs the loading, and would go on when the battle has been left.</summary>
    private IEnumerator UntilReleased(IEnumerator steps)
    {
        while (!_released && steps.MoveNext())
        {
            yield return null;
        }
    }

    private IEnumerator Initialize(WarriorDesc kDef)
    {
        yield return null;
        LoadCircle();
        yield return null;

        m_kWarriorObj = SoldierRoot.OrNull()?.FindChild(TroopOutfit.GroupName(m_nGlobalIndex, m_eMySide))?.Owner ?? NewGroup();
        var standing = TakeOver(m_kWarriorObj.Transform);
        for (var i = 0; i < UnitsWanted; i++)
        {
            Enlist(kDef, i, standing.ElementAtOrDefault(i));
            if (i > 0 && i % SoldiersInAFrame == 0)
            {
                yield return null;
            }
        }

        standing.Skip(m_lsUnits.Count).ToList().ForEach(spare => Scenes.Destroy(spare));
        if (!IsNeutral())
        {
            FormUp();
            yield return null;
            loadSoldireAudio();
            yield return null;
            Listen();
        }

        IsInitialized = true;
    }

    /// <summary>The models that the formation field has left.</summary>
    private static List<SceneObject> TakeOver(Transform group) =>
        [.. Enumerable.Range(0, group.ChildCount).Select(i => group.Child(i).Owner)
            .Where(child => child.GetBelow<ClipPlayer>(true) != null)];

    private SceneObject NewGroup() => new(TroopOutfit.GroupName(m_nGlobalIndex, m_eMySide), SoldierRoot);

    private void TakeData(WarriorDesc kDef)
    {
        var data = m_kData;
        data.m_fHP = data.m_fHPInit = kDef.m_fHP;
        (data.m_eMiliType, data.m_nZhanfa, data.m_nSkillId, data.nSkinID) =
            (kDef.m_eMiliType, kDef.m_nZhanfa, kDef.m_nSkillID, kDef.nSkinID);
        (data.m_nJoinRound, data.m_nController, data.m_nAdvLevel, data.m_nLevel) =
            (kDef.m_nJoinRound, kDef.m_nController, kDef.m_nAdvLevel, kDef.m_nLevel);
        (m_bHasMatchWeapon, m_bCreature, m_nCsvID, m_bSummon) =
            (kDef.m_bHasMatchWeapon, kDef.m_bCreature, kDef.m_csvid, kDef.m_nJoinRound != 0);
        if (m_bCreature)
        {
            var golem = CSVEquipmentGolem.Instance().GetItem(m_nCsvID);
            (data.m_strName, AttackHeight, data.m_nLifeRound) =
                (CSVUtility.GetGolemName(m_nCsvID), golem?.fAttackHeight ?? 0, golem?.nLifeRound ?? 0);
            m_fAreaRange = SYSBattleSystem.Instance().IsAreaEquipment(this) ? golem?.nAttackRange ?? 0 : 0;
        }
        else
        {
            (data.m_strName, data.m_strBigIcon, AttackHeight) =
                (CSVUtility.GetWarriorName(m_nCsvID), CSVUtility.GetWarriorBitIcon(m_nCsvID), BowHeight);
        }
    }

    private void LoadCircle()
    {
        var circle = Battlefield.Load("Battlefield/skillCirclePrefab");
        circle.SetActive(false);
        _skillTargetCircle = circle.Get<SkillTargetCircle>();
    }

    /// <summary>Makes unit number i of a model that stands there, or of a new one.</summary>
    private void Enlist(WarriorDesc kDef, int i, SceneObject? model)
    {
        var type = kDef.m_eMiliType;
        if (model == null)
        {
            model = Battlefield.Load(i == 0 ? kDef.m_strCommanderModel : kDef.m_strUnitModel);
            model.Transform.SetParent(m_kWarriorObj.OrNull()?.Transform ?? SoldierRoot);
        }

        model.Transform.Position = kDef.m_kSpawnPoint;
        if (TroopOutfit.HasSoldiers(type))
        {
            model.Transform.LocalScale = GetSoldireScale();
        }

        if (m_kWarriorObj == null)
        {
            model.GetOrAdd<BattleWarriorModel>().SetMilitype(type);
        }
        else
        {
            SetUnitMilitype(model, type);
            SetUnitAnimationSpeed(model, i == 0 ? 1 : Chance.Range(SlowestPace, FastestPace));
        }

        Dress(model, isCommander: i == 0);
        Unit unit = i == 0 ? new BOSS(model, this, i, type) : new NPC(model, this, i, type);
        unit.SetTargetPos(kDef.m_kSpawnPoint);
        unit.SetArrow(TroopOutfit.ArrowColour(type, kDef.m_nZhanfa, m_bHasMatchWeapon), AttackHeight);
        AddUnit(unit, i == 0);
    }

    private void FormUp()
    {
        SetFormation(m_lsUnits.Count);
        CaculateHpPerSoldire();
        loadEffect(m_nGlobalIndex);
        Merge();
    }

    private void Listen()
    {
        MessageHelper.AddListener<FadeBlackCtrl.FadeOP>(MessageName.MN_ObjectFadeBlack, OnMSGObjectFadeBlack);
        MessageHelper.AddListener<int>(MessageName.MN_BattleFrameChanged, OnMSGFrameChange);
    }
}
