using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The three bars of buttons: which buttons stand in them, and how they slide in and out.</summary>
public partial class UIMain
{
    public float[] m_fBtnLeftDirection = [135, 65, -8, -85, -274];
    public float[] m_fBtnRightDirection = [-195, -115, -35, 45, 125, 205];
    public float[] m_fBtnDownDirection = new float[11];
    public float[] m_fUsingBtnDownDirection = new float[11];
    public float[] m_fUsingBtnLeftDirection = [];
    public float[] m_fUsingBtnRightDirection = [];
    public float VUsingHideStep = VHideStep;
    public float HUsingHideStep = HHideStep;
    public float UsingStartBtnDownY = StartBtnDownY;
    public float UsingStartBtnRightX = StartBtnRightX;
    public float UsingStartBtnLeftX = StartBtnLeftX;
    public int UsingHideSpeed = HideSpeed;
    public int UsingCenterToBoundarySpeed = CenterToBoundarySpeed;
    public float m_fBtnAlign = -75;

    public List<UIMainButton> m_lDownBtns = [];
    public List<UIMainButton> m_lLeftBtns = [];
    public List<UIMainButton> m_lRightBtns = [];
    public List<SceneObject> m_lKeepInSightBtns = [];
    public int nDownCount;
    public int nLeftCount;
    public int nRightCount;
    public int nPos_Left_Index;
    public bool m_bButtonExpanded;

    private const float VHideStep = 150;
    private const float HHideStep = 150;
    private const float StartBtnDownY = -424.7f;
    private const float StartBtnRightX = 668;
    private const float StartBtnLeftX = -668;
    private const int HideSpeed = 12;
    private const int CenterToBoundarySpeed = 16;
    private const int LastLeftSlot = 4;

    /// <summary>The order in which the open systems take the places of their bars.</summary>
    private static readonly ELimitIndex[] _order =
    [
        ELimitIndex.LI_Troop, ELimitIndex.LI_Tech, ELimitIndex.LI_CardLottery, ELimitIndex.LI_Card, ELimitIndex.LI_Smriti,
        ELimitIndex.LI_AdvStar, ELimitIndex.LI_Weapon, ELimitIndex.LI_Equipment, ELimitIndex.LI_Rune_System,
        ELimitIndex.LI_School, ELimitIndex.LI_Config, ELimitIndex.LI_SystemLimit_Open, ELimitIndex.LI_Mail,
        ELimitIndex.LI_Friend, ELimitIndex.LI_Guild, ELimitIndex.LI_Chat, ELimitIndex.LI_Hero, ELimitIndex.LI_Arena,
        ELimitIndex.LI_Manor, ELimitIndex.LI_ActiveTask,
    ];

    public void InitBtnPosition()
    {
        m_fUsingBtnLeftDirection = [.. m_fBtnLeftDirection];
        m_fUsingBtnRightDirection = [.. m_fBtnRightDirection];
    }

    public void ShowBaseBtns()
    {
        float x = UsingStartBtnRightX - HUsingHideStep;
        m_kBtnToolbarExpand.Transform.LocalPosition = new Vector3(x, -275, 0);
        m_kObjHead.Transform.LocalPosition = new Vector3(-490, 0, 0);
        m_kBtnGo.Transform.LocalPosition = new Vector3(490, 0, 0);
        int step = IsDefaultScreen() ? 75 : 85;
        m_fBtnDownDirection = [.. Enumerable.Range(0, m_fBtnDownDirection.Length).Select(i => x - 100 - step * i)];
        m_fUsingBtnDownDirection = [.. m_fBtnDownDirection];
    }

    /// <summary>Puts the buttons of all open systems into their places, and slides them in.</summary>
    public void ResetBtnsPosition()
    {
        ResetBtnPosition();
        m_bButtonExpanded = false;
        m_lDownBtns.Clear();
        m_lLeftBtns.Clear();
        m_lRightBtns.Clear();
        nDownCount = nLeftCount = nRightCount = nPos_Left_Index = 0;
        foreach (ELimitIndex system in _order)
        {
            ShowMenuBtns(system, system switch
            {
                ELimitIndex.LI_SystemLimit_Open => RefreshSystemLimitData().Length > 0,
                ELimitIndex.LI_Friend => !IsHiddenForReview,
                _ => true,
            });
        }

        ShowNewRightBtns();
        ManageBtnExpand();
        DebugEx.Log($"ResetBtnsPosition:{nDownCount}");
    }

    /// <summary>
    /// Puts the buttons back where the collapsed bars have them, even from the middle of a move.
    /// Those that stay in sight there don't flicker.
    /// </summary>
    public void ResetBtnPosition()
    {
        foreach (_ButtonInfo info in m_mapBtn.Values.Where(info =>
            info.dir == NDirection.ND_Down || !info.go.Active || !m_lKeepInSightBtns.Contains(info.go)))
        {
            ToStartLine(info);
        }
    }

    public void ShowMenuBtns(ELimitIndex index, bool bShow)
    {
        if (findUnlockButton(index) is not { } info)
        {
            return;
        }

        bool isOpen = index == ELimitIndex.LI_ActiveTask ? SYSActiveTask.Instance().IsTaskSysOpen() : index.IsOpen();
        if (isOpen && LeadsSomewhere(index) && !m_lNewOpenMenus.Contains(index))
        {
            Reposition(info.go, info.dir, bShow);
        }
        else
        {
            info.go.SetActive(false);
        }
    }

    public void Reposition(SceneObject kDest, NDirection eDir, bool bShow)
    {
        Vector3 place = kDest.Transform.LocalPosition;
        List<UIMainButton> bar;
        switch (eDir)
        {
            case NDirection.ND_Down:
                bar = m_lDownBtns;
                place.X = Next(m_fUsingBtnDownDirection, ref nDownCount);
                break;
            case NDirection.ND_Left:
                bar = m_lLeftBtns;
                // The last slot lies apart, at the bottom.
                int slot = nLeftCount < LastLeftSlot ? nPos_Left_Index : nLeftCount;
                place.Y = Next(m_fUsingBtnLeftDirection, ref slot);
                nLeftCount = Math.Min(nLeftCount + 1, m_fUsingBtnLeftDirection.Length);
                nPos_Left_Index += bShow ? 1 : 0;
                break;
            case NDirection.ND_Right:
                bar = m_lRightBtns;
                m_kBtnRemotePlayers.Transform.LocalScale = IsDefaultScreen() ? new Vector3(0.9f, 0.9f, 1) : Vector3.One;
                place.Y = Next(m_fUsingBtnRightDirection, ref nRightCount);
                break;
            default:
                DebugEx.LogError("error direction");
                return;
        }

        if (bShow)
        {
            kDest.Transform.LocalPosition = place;
            bar.Add(new UIMainButton(kDest));
        }
    }

    public void ShowNewRightBtns()
    {
        if (m_lRightBtns.Count < m_fUsingBtnRightDirection.Length)
        {
            m_kBtnRemotePlayers.Transform.LocalPosition = new Vector3(UsingStartBtnRightX - HUsingHideStep,
                m_fUsingBtnRightDirection[m_lRightBtns.Count], 0);
        }
    }

    public void ManageBtnExpand()
    {
        if (m_bButtonExpanded)
        {
            MotorTools.ReplayAnimatioinForwards(m_kBtnToolbarExpand, 1);
            Close();
        }
        else
        {
            MotorTools.ReplayAnimatioinBackwards(m_kBtnToolbarExpand, 1, false);
            Expand();
        }
    }

    public void Expand()
    {
        if (m_bButtonExpanded)
        {
            return;
        }

        m_lDownBtns.ForEach(static b => b.MoveUp());
        Slide(m_lLeftBtns, UsingStartBtnLeftX + HUsingHideStep, static b => b.MoveRight());
        Slide(m_lRightBtns, UsingStartBtnRightX - HUsingHideStep, static b => b.MoveLeft());
        if (m_kPanelChat != null)
        {
            m_kPanelChat.Owner.SetActive(false);
            m_kBtnChat.SetActive(ELimitIndex.LI_Chat.IsOpen() && SystemWindows.Stand(ELimitIndex.LI_Chat));
        }

        m_bButtonExpanded = true;
    }

    public void Close()
    {
        if (!m_bButtonExpanded)
        {
            return;
        }

        m_lDownBtns.ForEach(static b => b.MoveDown());
        m_lLeftBtns.FindAll(b => !m_lKeepInSightBtns.Contains(b.m_kButton)).ForEach(static b => b.MoveLeft());
        m_lRightBtns.FindAll(b => !m_lKeepInSightBtns.Contains(b.m_kButton)).ForEach(static b => b.MoveRight());
        m_kPanelChat.OrNull()?.Owner.SetActive(ELimitIndex.LI_Chat.IsOpen());
        m_kBtnChat.SetActive(false);
        m_bButtonExpanded = false;
    }

    public void onExpandBtnClick(SceneObject? go)
    {
        if (!m_bShowGuiding)
        {
            ManageBtnExpand();
        }
    }

    public void AddKeepInSightBtns(SceneObject go)
    {
        if (!m_lKeepInSightBtns.Contains(go))
        {
            m_lKeepInSightBtns.Add(go);
        }
    }

    public void RemoveKeepInSightBtns(SceneObject go)
    {
        if (m_lKeepInSightBtns.Remove(go))
        {
            ReturnToUnBind(go);
        }
    }

    /// <summary>
    /// A button that no longer calls for attention leaves its collapsed side bar;
    /// those of the bottom bar have left already.
    /// </summary>
    public void ReturnToUnBind(SceneObject go)
    {
        // It may have left already, after it had last called.
        if (!m_bButtonExpanded)
        {
            Vector3 place = go.Transform.LocalPosition;
            m_lRightBtns.Find(b => b.m_kButton == go)?.SetPosition(place with { X = UsingStartBtnRightX });
            m_lLeftBtns.Find(b => b.m_kButton == go)?.SetPosition(place with { X = UsingStartBtnLeftX });
        }
    }

    // Two buttons lead to a choice of several systems.
    private static bool LeadsSomewhere(ELimitIndex system) => system switch
    {
        ELimitIndex.LI_Manor => SystemWindows.Offers(FULLSCREENUI.UI_Play_Daily),
        ELimitIndex.LI_Arena => SystemWindows.Offers(FULLSCREENUI.UI_Play_Competitive),
        _ => SystemWindows.Stand(system),
    };

    private static float Next(float[] slots, ref int taken)
    {
        if (taken < slots.Length)
        {
            return slots[taken++];
        }

        DebugEx.LogWarning("Out of array");
        return 0;
    }

    private void ToStartLine(_ButtonInfo info)
    {
        Transform place = info.go.Transform;
        place.LocalPosition = info.dir switch
        {
            NDirection.ND_Down => place.LocalPosition with { Y = UsingStartBtnDownY },
            NDirection.ND_Left => place.LocalPosition with { X = UsingStartBtnLeftX },
            _ => place.LocalPosition with { X = UsingStartBtnRightX },
        };
    }

    private void Slide(List<UIMainButton> bar, float inSight, Action<UIMainButton> step)
    {
        foreach (UIMainButton button in bar)
        {
            if (m_lKeepInSightBtns.Contains(button.m_kButton))
            {
                button.MoveTo(button.m_kButton.Transform.LocalPosition with { X = inSight }, UsingHideSpeed);
            }
            else
            {
                step(button);
            }
        }
    }

    /// <summary>Leaves the bars collapsed, unless the last main screen had them open.</summary>
    private IEnumerator HideBar()
    {
        while (m_kBtnToolbarExpand.GetBelow<ClipPlayer>() is not { } motion || motion.IsPlaying())
        {
            yield return null;
        }

        if (!SYSInfoSystem.Instance().m_bToolBarState && m_bButtonExpanded)
        {
            ManageBtnExpand();
        }
    }
}
