using System.Collections;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The field while the player forms up. Its troops and path arrows stay for the fight.</summary>
public class BattleBuzhen : Component
{
    /// <summary>The fields of a team's three seats lie side by side.</summary>
    private const int Seats = 3;
    private const float SeatWidth = 110, CloudsX = -45;

    private readonly ArrowPools _arrows = new();
    private readonly List<SceneObject> kClouds = [];
    private BuzhenWarriors? m_kWarriors;
    private BuzhenEquipments? m_kEquips;
    private UIBuzhenNew? m_kUIBuzhen;
    private PathArrow? m_kPathArrowScript;
    private bool m_bFinished;

    public bool IsInitialized { get; private set; }
    public SceneObject? m_kSoldrieRoot { get; set; }

    public BuzhenWarriors? GetWarriors() => m_kWarriors;
    public PathArrow? GetPathArrow() => m_kPathArrowScript;
    public BattlefieldArrowPool? GetArrowPoolScript() => _arrows.Plain;
    public BattlefieldAniArrowPool? GetAniArrowPoolScript() => _arrows.Burning;
    public bool IsBuzhenFinished() => m_bFinished;
    public void ChangeBuzhenState(bool bFlag) => m_bFinished = bFlag;
    public void AddEquipment(EquipmentManager.Equip ep) => m_kEquips?.AddEquipmentInBuzhen(ep);
    public void RemoveEquipment(EquipmentManager.Equip ep) => m_kEquips?.RemoveEquipmentInBuzhen(ep);

    /// <param name="bRefresh">To rebuild the field; otherwise to leave it to the fight.</param>
    public void Clear(bool bRefresh)
    {
        m_kEquips?.ClearEquipment();
        m_kEquips = null;
        if (bRefresh)
        {
            m_kWarriors?.RelaseResource();
            Scenes.Destroy(m_kSoldrieRoot);
            Scenes.Destroy(m_kPathArrowScript.OrNull()?.Owner);
            (m_kWarriors, m_kSoldrieRoot, m_kPathArrowScript) = (null, null, null);
            return;
        }

        if (SYSBuzhen.Instance().IsMasterlevel())
        {
            DestroyEx(ESide.SIDE_Neutral);
        }

        Game.Instance()!.SetBattleBuzhen(null);
        m_kUIBuzhen.OrNull()?.ClearUI();
        m_kUIBuzhen = null;
        DestroyCloud();
    }

    public void ResetTroopPlan()
    {
        StopAllRoutines();
        Clear(true);
        MessageHelper.Broadcast(MessageName.MN_PlayScreenEffect, true);
        RunRoutine(ResetBuzhen());
    }

    /// <summary>Takes those off the field who join in a later round.</summary>
    public void DestroyEx(ESide side)
    {
        foreach (var warrior in m_kWarriors?.GetMilitary(side)?.m_Warriors.Values.AsEnumerable() ?? [])
        {
            warrior.Destroy();
        }
    }

    /// <summary>Hides the fields of the player's two teammates.</summary>
    public void ShowCloud()
    {
        var own = SYSBuzhen.Instance().GetGeneralTeamMyPos();
        foreach (var (i, seat) in Enumerable.Range(0, Seats).Where(seat => seat != own).Take(Seats - 1).Index())
        {
            if (kClouds.Count == i)
            {
                kClouds.Add(Battlefield.Load("Battlefield/Bf_3v3_cloud_prefab"));
            }

            kClouds[i].Transform.LocalPosition = new Vector3(CloudsX, 0, (1 - seat) * SeatWidth);
        }
    }

    public void DestroyCloud()
    {
        kClouds.ForEach(cloud => Scenes.Destroy(cloud));
        kClouds.Clear();
    }

    protected override void OnCreated() => this.Listen<bool>(MessageName.MN_BuzhenFinished, ChangeBuzhenState);

    protected override void OnFirstFrame()
    {
        SYSBuzhen.Instance().OnFieldLoaded();
        RunRoutine(Initialize());
    }

    protected override void OnEveryFrame()
    {
        if (IsInitialized)
        {
            m_kWarriors?.UpdateFSM(FrameTime.Delta);
            m_kEquips?.UpdateFSM(FrameTime.Delta);
        }
    }

    protected override void OnDestroyed() => Game.Instance()?.SetBattleBuzhen(null);

    private static void Progress(float share) => MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, share);

    private IEnumerator Initialize()
    {
        IsInitialized = false;
        var (game, formation) = (Game.Instance()!, SYSBuzhen.Instance());
        game.SetBattleBuzhen(this);
        m_kSoldrieRoot = new SceneObject(Battlefield.SoldierRootName);
        m_kPathArrowScript = Battlefield.Load(Battlefield.PathArrowTemplate).Get<PathArrow>();
        Progress(.7f);
        yield return null;

        _arrows.Load();
        Progress(.75f);
        yield return null;

        m_kWarriors = new BuzhenWarriors();
        while (!m_kWarriors.IsInitialized)
        {
            yield return null;
        }

        Progress(.8f);
        m_kEquips = new BuzhenEquipments();
        while (!m_kEquips.IsInitialized)
        {
            yield return null;
        }

        Progress(.9f);
        yield return null;

        game.GetShadowPool()?.m_eMtlType = ShadowPool.ShadowMaterial.SM_ATLAS;
        yield return null;

        if (!UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_Buzhen_New))
        {
            UIManager.Instance().UncoverField();
        }

        if (!UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Buzhen_New, true))
        {
            var screen = UIManager.Instance().ShowUI(FULLSCREENUI.UI_Buzhen_New, (int)formation.GetBuzhenBattleType(),
                formation.m_nLevelId);
            m_kUIBuzhen = screen.OrNull()?.Get<UIBuzhenNew>();
        }

        IsInitialized = true;
        Progress(1);
        if (formation.IsTeamBattleType())
        {
            ShowCloud();
        }
    }

    private IEnumerator ResetBuzhen()
    {
        yield return Initialize();
        MessageHelper.Broadcast(MessageName.MN_PlayScreenEffect, false);
        if (m_kUIBuzhen == null)
        {
            yield break;
        }

        var defendsTopArena = SYSBuzhen.Instance().GetBuzhenBattleType() == EBattleType.EBT_TopArena
            && SYSTopArenaSystem.Instance().GetBuzhenMode() == ETopArenaBuzhenMode.EM_Defence;
        if (!defendsTopArena)
        {
            SYSInfoSystem.Instance().AddUIMessageNotice(ConstString.Lan("UI_Budui_Success"), MessageBoxType.Normal);
        }

        m_kUIBuzhen.RefreshTroopPlan();
    }
}
