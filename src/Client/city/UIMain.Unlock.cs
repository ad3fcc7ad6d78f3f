using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Shows a newly opened system in the middle of the screen; a tap lets its button fly to its place.</summary>
public partial class UIMain
{
    public enum DealStep
    {
        DS_Idle = 0,
        DS_First = 1,
        DS_Second = 2,
        DS_Third = 3,
        DS_Finished = 4,
        DS_Count = 5,
    }

    public List<ELimitIndex> m_listBtnsBeMerged = [];
    public List<ELimitIndex> m_lNewOpenMenus = [];
    public ELimitIndex curNewOpendMenu;
    public UIMainButton? CenterButton;
    public DealStep curStep;
    public float m_fDelayGuide;

    private const float NotBefore = 3;
    private const float Spotlight = 1.7f;
    private const float ShrinkTime = 0.4f;
    private const float VanishTime = 1.5f;
    private const int RewardBits = 64;
    private const int TenThousand = 10000;
    private const string Met = "[7FE08A]";
    private const string Unmet = "[FF9C88]";

    /// <summary>Systems without a place in a bar, and the buttons that lead to them.</summary>
    private static readonly Dictionary<ELimitIndex, ELimitIndex> _hosts = new()
    {
        [ELimitIndex.LI_CardUpgrade] = ELimitIndex.LI_Troop,
        [ELimitIndex.LI_CardDecompose] = ELimitIndex.LI_Card,
        [ELimitIndex.LI_Stone] = ELimitIndex.LI_Card,
        [ELimitIndex.LI_Advance] = ELimitIndex.LI_Troop,
        [ELimitIndex.LI_Attendant] = ELimitIndex.LI_Troop,
        [ELimitIndex.LI_Divination] = ELimitIndex.LI_CardLottery,
        [ELimitIndex.LI_BattleFormation] = ELimitIndex.LI_Tech,
    };

    public void InitBtnsBeMerged() => m_listBtnsBeMerged = [.. _hosts.Keys];

    public void OnLimitMenuOpend(int iIndex)
    {
        ELimitIndex system = (ELimitIndex)iIndex;
        if (m_mapBtn.ContainsKey(system) || m_listBtnsBeMerged.Contains(system))
        {
            // The tasks' button is there from the first day.
            if (LeadsSomewhere(system) && system != ELimitIndex.LI_ActiveTask)
            {
                m_lNewOpenMenus.Add(system);
            }
        }
        else if (CSVSystemLimit.Instance().GetItem(iIndex) is null)
        {
            DebugEx.LogError($"Out of Level Boundary. Index: {iIndex}");
        }
    }

    public bool GetNewMenuOpend()
    {
        if (isOnGuideUI || m_bShowGuiding || m_lNewOpenMenus.Count == 0 || m_kFindPathState.Active
            || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Dialog, true) || FrameTime.Now - m_fDelayGuide < NotBefore)
        {
            return false;
        }

        isOnGuideUI = true;
        curNewOpendMenu = m_lNewOpenMenus[0];
        return true;
    }

    public void moveUnlockMenuToCenter()
    {
        if (!m_bButtonExpanded)
        {
            ManageBtnExpand();
        }

        if (findUnlockButton(curNewOpendMenu) is not { } info)
        {
            return;
        }

        info.go.SetActive(true);
        SceneObject copy = UITree.Copy(m_kUnlockPanel, info.go);
        UIEventListener.Get(copy).onClick += go => OnPanelClick(go, false);
        copy.Transform.LocalPosition = default;
        copy.Transform.LocalScale = new Vector3(Spotlight, Spotlight, 1);
        m_kUnlockWords.SetActive(true);
        info.go.SetActive(false);
        CenterButton = new UIMainButton(copy);
        m_kNewOpendMenuVanishEffect.SetActive(false);
        m_kUnlockPanel.SetActive(true);
        m_kNewOpendMenuEffect.SetActive(true);
        SyncEffectToNewMenuBtn();
        MotorTools.ReplayAnimation(m_kNewOpendMenuEffect);
    }

    public void SyncEffectToNewMenuBtn() =>
        m_kNewOpendMenuEffect.Transform.LocalPosition = CenterButton!.m_kButton.Transform.LocalPosition;

    public void OnPanelClick(SceneObject? go, bool bPress)
    {
        if (bPress)
        {
            return;
        }

        bool isHosted = m_listBtnsBeMerged.Contains(curNewOpendMenu);
        if (curStep == DealStep.DS_Idle)
        {
            if (isHosted)
            {
                MoveToMergedBtn(curNewOpendMenu);
            }
            else
            {
                moveUnlockMenuToBoundary(curNewOpendMenu);
            }
        }
        else if (CenterButton is { } button && button.IsIdleState() && m_lNewOpenMenus.Contains(curNewOpendMenu))
        {
            if (!isHosted)
            {
                m_mapBtn[curNewOpendMenu].go.SetActive(true);
                ResetCenterBtn();
            }
            else if (!IsCallPending(nameof(ResetCenterBtn)))
            {
                // A second tap meanwhile would end the next system's turn too.
                m_kNewOpendMenuVanishEffect.Transform.LocalPosition = button.m_kButton.Transform.LocalPosition;
                m_kNewOpendMenuVanishEffect.SetActive(true);
                m_kNewOpendMenuEffect.SetActive(false);
                button.m_kButton.SetActive(false);
                CallLater(nameof(ResetCenterBtn), VanishTime);
            }
        }
    }

    public void MoveToMergedBtn(ELimitIndex index)
    {
        if (!m_mapBtn.TryGetValue(_hosts[index], out _ButtonInfo host))
        {
            DebugEx.LogError($"MoveToMergedBtn::Dont have this button :{(int)index}.");
            return;
        }

        FlyTo(host.go);
    }

    public void moveUnlockMenuToBoundary(ELimitIndex index)
    {
        if (!m_bButtonExpanded)
        {
            ManageBtnExpand();
        }

        if (findUnlockButton(index) is not { } info)
        {
            return;
        }

        switch (info.dir)
        {
            case NDirection.ND_Down:
                nDownCount = MakeRoom(info, m_lDownBtns,
                    slot => new Vector3(Slot(m_fUsingBtnDownDirection, slot), UsingStartBtnDownY + VUsingHideStep, 0));
                DebugEx.Log($"nDownCount:{nDownCount}");
                break;
            case NDirection.ND_Left:
                nLeftCount = MakeRoom(info, m_lLeftBtns,
                    slot => new Vector3(UsingStartBtnLeftX + HUsingHideStep, Slot(m_fUsingBtnLeftDirection, slot), 0));
                break;
            case NDirection.ND_Right:
                nRightCount = MakeRoom(info, m_lRightBtns,
                    slot => new Vector3(UsingStartBtnRightX - HUsingHideStep, Slot(m_fUsingBtnRightDirection, slot), 0));
                ShowNewRightBtns();
                break;
            default:
                DebugEx.LogError("Error Direction.");
                return;
        }

        FlyTo(info.go);
    }

    public void ResetCenterBtn()
    {
        m_kUnlockPanel.SetActive(false);
        if (CenterButton is { } button)
        {
            Scenes.Destroy(button.m_kButton);
            CenterButton = null;
        }

        curStep = DealStep.DS_Idle;
        isOnGuideUI = false;
        if (m_lNewOpenMenus.Count > 0)
        {
            m_lNewOpenMenus.RemoveAt(0);
        }
    }

    public _ButtonInfo? findUnlockButton(ELimitIndex index)
    {
        if (m_mapBtn.TryGetValue(index, out _ButtonInfo info) && info.go != null)
        {
            return info;
        }

        DebugEx.LogError($"Dont have this button :{(int)index}.");
        return null;
    }

    /// <summary>What the player gets next: systems with a reward that hasn't been taken, open ones first.</summary>
    public CSVSystemLimit.Item[] RefreshSystemLimitData()
    {
        PlayerData player = PlayerData.Instance();
        return
        [
            .. CSVSystemLimit.Instance().m_kItems.Values
                .Where(row => row.nOrder < RewardBits && row.arrExtraReward[0] != 0 && !player.IsLimitCanReward(row.nOrder)
                    && SystemWindows.Stand((ELimitIndex)row.id))
                .OrderBy(row => player.IsLimitOpened(row.id) ? 0 : 1)
                .ThenBy(static row => row.nOrder),
        ];
    }

    public string InitLimitsSystemBtn(ELimitIndex eLimit)
    {
        if (CSVSystemLimit.Instance().GetItem((int)eLimit) is not { bOpen: 1 } row)
        {
            return "";
        }

        // Rounded down it would promise the system too early.
        (string key, string value) = Math.DivRem(row.zhanliLimit, TenThousand) switch
        {
            (0, 0) => ("UI_System_Limit_Task", row.strOpenDesc),
            (var tenThousands, 0) => ("UI_System_Limit_Zhanli_2", $"{tenThousands}"),
            _ => ("UI_System_Limit_Zhanli_1", $"{row.zhanliLimit:N0}"),
        };
        return row.zhanliLimit == 0 && row.taskLimit == 0 && !row.guanQiaLimit.Any(static level => level > 0)
            ? ""
            : StringHelper.SafeStringFormat(ConstString.Lan(key), $"{(eLimit.IsOpen() ? Met : Unmet)}{value}[-]");
    }

    private static float Slot(float[] slots, int index)
    {
        if (index >= 0 && index < slots.Length)
        {
            return slots[index];
        }

        DebugEx.LogError(" Out of boundary");
        return slots[0];
    }

    private void FlyTo(SceneObject goal)
    {
        if (CenterButton is not { } button)
        {
            return;
        }

        // Each bar hangs in a group of its own, which follows the edge of the screen.
        Vector3 place = button.m_kButton.Transform.Parent!.PointToLocal(goal.Transform.Position);
        button.MoveTo(place with { Z = -1 }, UsingCenterToBoundarySpeed);
        TweenScale.Begin(button.m_kButton, ShrinkTime, Vector3.One);
        m_kUnlockWords.SetActive(false);
        curStep = DealStep.DS_First;
    }

    /// <summary>
    /// Takes a button into its bar, where the next rebuild will have it, and lets the others move up.
    /// Answers how many stand there now.
    /// </summary>
    private int MakeRoom(_ButtonInfo coming, List<UIMainButton> bar, Func<int, Vector3> placeOf)
    {
        List<SceneObject> order = [.. _order.Select(system => m_mapBtn[system].go), coming.go];
        bar.RemoveAll(button => button.m_kButton == coming.go);
        bar.Add(new UIMainButton(coming.go));
        bar.Sort((a, b) => order.IndexOf(a.m_kButton) - order.IndexOf(b.m_kButton));
        foreach ((int slot, UIMainButton button) in bar.Index())
        {
            if (button.m_kButton == coming.go)
            {
                button.SetPosition(placeOf(slot));
            }
            else
            {
                button.MoveTo(placeOf(slot), UsingHideSpeed);
            }
        }

        return bar.Count;
    }

    /// <summary>Moves all that is on its way, and begins with the next new system.</summary>
    private void MoveButtons()
    {
        m_lDownBtns.ForEach(static b => b.Update());
        m_lLeftBtns.ForEach(static b => b.Update());
        m_lRightBtns.ForEach(static b => b.Update());
        if (CenterButton is { } button)
        {
            button.Update();
            SyncEffectToNewMenuBtn();
        }

        if (GetNewMenuOpend())
        {
            moveUnlockMenuToCenter();
        }
    }
}
