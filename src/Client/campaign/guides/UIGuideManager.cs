using Engine;
using Shared;
using velmorprotocol;
using static Shared.GUIDE_TYPE;

namespace Client;

/// <summary>Lays one guide at a time over the screen that asked for it.</summary>
public class UIGuideManager : Component
{
    public const int None = -1;

    public bool m_bRunning;
    public int m_eGuideType = None;
    public SceneObject? m_kParent;
    public UIGuideBase? m_kGuideScript;
    public SceneObject? m_kGuide;

    private const float Delay = 0.5f;

    /// <summary>Above every window and below the questions.</summary>
    private const int Depth = 400;

    private static readonly Dictionary<GUIDE_TYPE, string> _layouts = new()
    {
        [GT_STORY] = "Prefab/UI_GuideStory_Prefab",
        [GT_TECH] = "Prefab/UI_GuideTechnology_Prefab",
        [GT_BUZHEN] = "Prefab/UI_GuideBuZhen_Prefab",
        [GT_RESTRAINT] = "Prefab/UI_GuideRestraint_Prefab",
        [GT_BUDUI] = "Prefab/UI_GuideBudui_Prefab",
        [GT_SKILL] = "Prefab/UI_GuideSkill_Prefab",
        [GT_RES_PROD] = "Prefab/UI_GuideResProd_Prefab",
        [GT_PLUNDER] = "Prefab/UI_GuidePlunder_Prefab",
        [GT_BUDUI2] = "Prefab/UI_GuideBuZhen2_Prefab",
        [GT_WEAPON] = "Prefab/UI_GuideWeapon_Prefab",
        [GT_Training] = "Prefab/UI_GuideTraining_Prefab",
        [GT_TrainingBookStore] = "Prefab/UI_GuideTrainingBookStore_Prefab",
        [GT_GuildSpiritUnit] = "Prefab/UI_GuideSpiritUnit_Prefab",
    };

    public delegate void FinishGuide();

    public event FinishGuide? m_kFinishGuide;

    /// <summary>The guide counts as finished only when the server has said so.</summary>
    public static void Report(GUIDE_TYPE guide) =>
        Wire.Send(new CSFinishGuide { prototype = (int)ProtocolType.CS_FINISH_GUIDE, eGuideType = (int)guide },
            ProtocolType.CS_FINISH_GUIDE);

    public static void Finish(GUIDE_TYPE guide)
    {
        Report(guide);
        Game.Instance()!.GetGuide().Close();
    }

    public void Show(GUIDE_TYPE guide, SceneObject? kParent) => Show((int)guide, kParent);

    public void Show(int eGuideType, SceneObject? kParent)
    {
        if (eGuideType != m_eGuideType)
        {
            (m_eGuideType, m_kParent) = (eGuideType, kParent);
            CancelCalls(nameof(Run));
            CallLater(nameof(Run), Delay);
        }
    }

    public void Run()
    {
        // Nobody would see the finger behind a celebration. In a battle rewards wait for its end.
        if (UIManager.Instance().IsUIZhanliUpOpen() || m_kParent.OrNull() is { ActiveInScene: false }
            || (SYSInfoSystem.Instance().ShowsReward && Game.Instance()?.GetBattlefield() is null))
        {
            CallLater(nameof(Run), Delay);
            return;
        }

        m_bRunning = true;
        if (!_layouts.TryGetValue((GUIDE_TYPE)m_eGuideType, out var layout))
        {
            DebugEx.LogError($"The guide type is not found: {m_eGuideType}");
            return;
        }

        Scenes.Destroy(m_kGuide);
        m_kGuide = TVG.ResourceMgr.SyncLoadResource(layout, true, false);
        UIManager.Instance().SetDepth(m_kGuide, Depth);
        m_kGuideScript = m_kGuide.OrNull()?.GetBelow<UIGuideBase>(true);
        m_kGuideScript.OrNull()?.Show(m_kParent);
    }

    public void Close()
    {
        m_kFinishGuide?.Invoke();
        CancelCalls(nameof(Run));
        Scenes.Destroy(m_kGuide);
        (m_bRunning, m_kGuideScript, m_kGuide, m_kParent, m_eGuideType) = (false, null, null, null, None);
    }

    public int GetUIGuildType() => m_eGuideType;

    // A change of scene or a lost connection takes the guide or its screen away; whoever waits for its end must still hear of it.
    protected override void OnEveryFrame()
    {
        if (IsGone(m_kGuide) || IsGone(m_kParent))
        {
            Close();
        }
    }

    private static bool IsGone(SceneObject? thing) => thing is not null && thing.OrNull() is null;
}
