using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A general's picture of 35 cells, which are lit one after the other.</summary>
public class UIJigsawPanel : Component
{
    private const int CellWidth = 53;
    private const int CellHeight = 63;
    private const int DepthOfTheNext = 5;
    private const float RewardScale = 0.7f;
    private const float WaitShowsAfter = 0.5f;
    private const float WaitEndsAfter = 3;
    private const string Reached = "[00FF00]";
    private const string Missing = "[FF0000]";

    [Layout] public UILabel m_kLabTime;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabProgress;
    [Layout] public SceneObject m_kObjCost;
    [Layout] public SceneObject m_kObjCostFinish;
    [Layout] public UIPicture[] m_kTexCost = [];
    [Layout] public UILabel[] m_kLabCost = [];
    [Layout] public UIGridBox m_kGridReward;
    [Layout] public SceneObject[] m_kObjFinish = [];
    [Layout] public SceneObject m_kObjPicture;
    [Layout] public UIPicture m_kTexWhole;
    [Layout] public UIGridBox m_kGridCell;
    [Layout] public UIPicture m_kItemCell;
    [Layout] public SceneObject m_kObjCurCell;
    [Layout] public SceneObject m_kBtnOutline;
    [Layout] public SceneObject m_kFxFinishRoot;
    [Layout] public SceneObject m_kFxLightRoot;

    /// <summary>By their place in the picture.</summary>
    private readonly Dictionary<int, UIPicture> m_kDicJigsaw = [];

    private readonly List<UIResIcon> m_kListReward = [];
    private List<ResData> m_kListCost = [];
    private List<string> m_kListRewardText = [];
    private SceneObject? m_kFxFinish;
    private SceneObject? m_kFxLight;
    private int m_nActivityID;
    private int m_nJigsawID;

    /// <summary>How many are lit, which is also the place of the next one.</summary>
    private int m_nCurIndex;

    /// <summary>The cell that this panel has asked to light.</summary>
    private int m_nLastIndex;

    private static SYSJigsawSystem Jigsaws => SYSJigsawSystem.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static UIManager Screens => UIManager.Instance();

    public void SetData(int nActivityID, int nJigsawID)
    {
        (m_nActivityID, m_nJigsawID) = (nActivityID, nJigsawID);
        RefreshUI();
    }

    public void RefreshUI()
    {
        if (Jigsaws.GetJigsawItemInfo(m_nJigsawID) is not { } state)
        {
            DebugEx.LogError($"kJigsawItemInfo == null; m_nJigsawID = {m_nJigsawID}");
            return;
        }

        m_nCurIndex = JigsawCells.Lit((int)state.iCurCell);
        var isComplete = m_nCurIndex >= JigsawCells.Count;
        if (CSVActivity.Instance().GetItem(m_nActivityID) is { } activity)
        {
            // A recurring activity has no date: it says how long it still runs.
            m_kLabTime.text = activity.strDefaultTimeDes.Length > 0 || activity.strOpenTime.Contains('_')
                ? SYSActivitySystem.Instance().GetActivityLastTime(m_nActivityID)
                : $"{UT_TimeSystem.WrittenDay(activity.strOpenTime)} -- {UT_TimeSystem.WrittenDay(activity.strCloseTime)}";
            m_kLabDesc.text = activity.strTip;
        }

        m_kLabProgress.text = $"{(isComplete ? Reached : Missing)}{m_nCurIndex}/{JigsawCells.Count}";
        ShowCosts(JigsawCells.Next(m_nJigsawID, (int)state.iCurCell), isComplete);
        ShowRewards(isComplete);
        RenderUtility.LoadUITextureColored(m_kTexWhole,
            CSVActivityJigsawConfig.Instance().GetItem(m_nJigsawID)?.strCardPath, true);
        m_kTexWhole.Owner.SetActive(isComplete);
        m_kGridCell.Owner.SetActive(!isComplete);
        m_kObjCurCell.SetActive(!isComplete);
        if (isComplete)
        {
            if (m_nCurIndex == m_nLastIndex + 1)
            {
                m_kFxFinish.OrNull()?.SetActive(true);
                m_nLastIndex = 0;
            }
        }
        else
        {
            m_kFxFinish.OrNull()?.SetActive(false);
            ShowCells();
            RunRoutine(MarkCell());
        }
    }

    protected override void OnFirstFrame()
    {
        m_kFxFinish = Effect(m_kFxFinishRoot, "Fx/UI/fx_ui_PingTu_02");
        m_kFxLight = Effect(m_kFxLightRoot, "Fx/UI/fx_ui_PingTu_01");
        UIEventListener.Get(m_kBtnOutline).onClick = _ => ShowCardTip();
        this.Watch(() => (Jigsaws.GetJigsawInfoDirtyFlag(), Hub.GetAssetDirty()), RefreshUI);
    }

    protected override void OnSwitchedOn() => ForgetLast();

    protected override void OnSwitchedOff() => ForgetLast();

    private static SceneObject? Effect(SceneObject root, string path)
    {
        var effect = UIEffects.Add(root, path, DepthOfTheNext + 1);
        effect?.SetActive(false);
        return effect;
    }

    private static bool IsNone(string text) => text is "" or "null" or "NULL";

    private void ForgetLast()
    {
        m_nLastIndex = 0;
        m_kFxFinish.OrNull()?.SetActive(false);
        m_kFxLight.OrNull()?.SetActive(false);
    }

    private void ShowCosts(CSVActivityJigsawList.Item? next, bool isComplete)
    {
        m_kObjCost.SetActive(!isComplete);
        m_kObjCostFinish.SetActive(isComplete);
        if (next is not null)
        {
            m_kListCost = [.. new[] { next.strCost1, next.strCost2 }.Where(static cost => !IsNone(cost)).Select(Hub.FillResData)];
        }

        foreach (var (place, label) in m_kLabCost.Index())
        {
            var cost = isComplete ? null : m_kListCost.ElementAtOrDefault(place);
            label.Owner.SetActive(cost is not null);
            m_kTexCost[place].Owner.SetActive(cost is not null);
            if (cost is not null)
            {
                var (parameter, needed) = (cost.kParam.ElementAtOrDefault(0), cost.nCount);
                var held = Hub.GetResourceNum(cost.eType, parameter);
                RenderUtility.LoadUITextureColored(m_kTexCost[place],
                    Hub.GetResourceTextureName(cost.eType, SYSInfoSystem.IconTexture, parameter, 0), true);
                label.text = $"{Hub.GetResourceName(cost.eType, parameter, 0, 0)}{ConstString.Lan("Colon")}{(held < needed ? Missing : Reached)}"
                    + $"{StringHelper.Amount(held)}/{StringHelper.Amount(needed)}[-]";
            }
        }
    }

    private void ShowRewards(bool isComplete)
    {
        var picture = CSVActivityJigsawConfig.Instance().GetItem(m_nJigsawID);
        string[] rewards = picture is null
            ? []
            : [picture.strReward1, picture.strReward2, picture.strReward3, picture.strReward4];
        m_kListRewardText = [.. rewards.Where(static text => !IsNone(text))];
        UIRows.Fill(m_kListReward, () => UIIcons.Make(m_kGridReward.Owner, RewardScale), m_kListRewardText.Count, (icon, i) =>
        {
            icon.SetResData(Hub.FillResData(m_kListRewardText[i]));
            icon.SetTip(1, ETipPosititon.ETC_Zero);
        });
        m_kGridReward.Reposition();
        Array.ForEach(m_kObjFinish, mark => mark.SetActive(isComplete));
        Screens.SetGray(m_kGridReward.Owner, isComplete);
    }

    private void ShowCells()
    {
        if (m_kDicJigsaw.Count == 0)
        {
            m_kItemCell.Owner.SetActive(false);
            for (var place = 0; place < JigsawCells.Count; place++)
            {
                var (cell, index) = (UITree.Copy(m_kGridCell.Owner, m_kItemCell.Owner), place);
                cell.Name = string.Create(CultureInfo.InvariantCulture, $"JigsawCell{place + 1}");
                cell.SetActive(true);
                m_kDicJigsaw[place] = cell.Get<UIPicture>()!;
                m_kDicJigsaw[place].SetSize(CellWidth, CellHeight);
                UIEventListener.Get(cell).onClick = _ => OnCell(index);
            }
        }
        else if (m_kDicJigsaw.Count != JigsawCells.Count)
        {
            DebugEx.LogError($"m_kDicJigsaw.Count = {m_kDicJigsaw.Count}");
            return;
        }

        if (CSVActivityJigsawConfig.Instance().GetItem(m_nJigsawID) is { } picture)
        {
            foreach (var (place, cell) in m_kDicJigsaw)
            {
                var path = string.Create(CultureInfo.InvariantCulture,
                    $"{(place < m_nCurIndex ? picture.strColorPicItemPath : picture.strGrayPicItemPath)}{place + 1}_Tex");
                RenderUtility.LoadUITextureColored(cell, path, true);
            }
        }

        m_kGridCell.Reposition();
    }

    /// <summary>The grid places its cells only in the next frame.</summary>
    private IEnumerator MarkCell()
    {
        yield return null;
        if (m_kDicJigsaw.GetValueOrDefault(m_nCurIndex) is { } current)
        {
            m_kObjCurCell.Transform.LocalPosition =
                m_kObjPicture.Transform.LocalPosition + m_kGridCell.Transform.LocalPosition + current.Transform.LocalPosition;
            m_kDicJigsaw.GetValueOrDefault(m_nLastIndex)?.depth = 0;
            current.depth = DepthOfTheNext;
        }
    }

    private void OnCell(int place)
    {
        if (place == m_nCurIndex)
        {
            DebugEx.Log("clicked");
            var price = m_kListCost.Select(static cost =>
                ConstString.LanFormat("ResourceNumDesc", cost.resIconData?.strName ?? "", cost.nCount));
            Screens.ShowConfirmAskUI(ConstString.LanFormat("UI_Jigsaw_Text01", string.Join(ConstString.Lan("UI_Tip_And"), price)),
                OnConfirm, Screens.OnCloseConfirmAskUI);
        }
    }

    private void OnConfirm()
    {
        var shortage = m_kListCost.Select(static cost =>
            Hub.CheckResource(cost.nCount, cost.eType, cost.kParam.ElementAtOrDefault(0)))
            .FirstOrDefault(static text => text.Length > 0);
        if (shortage is not null)
        {
            SYSInfoSystem.Toast(shortage);
            return;
        }

        m_nLastIndex = m_nCurIndex;
        Jigsaws.SendActiveCell(m_nActivityID);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_JIGSAW_INFO, WaitShowsAfter, WaitEndsAfter);
        if (m_kFxLight != null && m_kDicJigsaw.TryGetValue(m_nCurIndex, out var cell))
        {
            m_kFxLight.Transform.Position = cell.Transform.Position;
            m_kFxLight.SetActive(false);
            m_kFxLight.SetActive(true);
        }
    }

    private void ShowCardTip()
    {
        var card = m_kListRewardText.Select(static text => text.Split('|'))
            .Where(static fields => fields is [var kind, _, ..] && CellNumbers.Read(kind) == (int)ERewardType.RT_Card)
            .Select(static fields => CellNumbers.All(fields[1], ' ').At(0)).FirstOrDefault(static id => id != 0);
        if (card != 0)
        {
            SYSCardSystem.Instance().ShowCardTip(card, true, false, false, 0);
        }
    }
}
