using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.CCMiliType;

namespace Client;

// Who fights, the largest troops first; each side's list folds to its first three.
public partial class UICupCountryHPMgr
{
    private const int Max_Warriors_EachSide = 15;
    private const int ShownWhenFolded = 3;
    private const float RowsWait = 3;
    private const float RowAfterRow = 0.2f;
    private const float Unfolds = 0.5f;

    /// <summary>What a list's ground has over and under its rows.</summary>
    private const float GroundAround = 16;

    [Layout] public SceneObject m_kBtnRedHide;
    [Layout] public SceneObject m_kBtnBlueHide;
    [Layout] public UISprite m_kSprRedBg;
    [Layout] public UISprite m_kSprBlueBg;
    [Layout] public SceneObject m_kTitleRed;
    [Layout] public SceneObject m_kTitleBlue;

    private readonly List<UICupCountryHPItem> m_kRedUIItems = [];
    private readonly List<UICupCountryHPItem> m_kBlueUIItems = [];
    private readonly List<UICupCountryHPPrecentItem> m_kRedHPItemList = [];
    private readonly List<UICupCountryHPPrecentItem> m_kBlueHPItemList = [];
    private readonly List<CupCountryBattleWarrior> m_kRedWarriorsList = [];
    private readonly List<CupCountryBattleWarrior> m_kBlueWarriorsList = [];

    /// <summary>The lists are folded.</summary>
    private bool bRedFlag;
    private bool bBlueFlag;

    /// <summary>Somebody has entered the field.</summary>
    public void RefreshWarriorsList()
    {
        if (bInitFlag)
        {
            Refill(ESide.SIDE_Blue);
        }
    }

    /// <summary>Folds or unfolds the list of the button.</summary>
    public void OnHide(SceneObject kGo)
    {
        if (kGo == m_kBtnRedHide)
        {
            OnHideRed();
        }
        else if (kGo == m_kBtnBlueHide)
        {
            OnHideBlue();
        }
    }

    public void OnHideRed() => Fold(m_kBtnRedHide, m_kSprRedBg, ref bRedFlag, SetRedItemShow);

    public void OnHideBlue() => Fold(m_kBtnBlueHide, m_kSprBlueBg, ref bBlueFlag, SetBlueItemShow);

    public void SortHPList(ESide eSide) => SortList(ListOf(eSide));

    public static void SortList(List<CupCountryBattleWarrior> troops) => troops.Sort(CompareZhanliFunc);

    /// <summary>By the size that they could have, so that nobody moves while they fight.</summary>
    public static int CompareZhanliFunc(CupCountryBattleWarrior one, CupCountryBattleWarrior other) =>
        other.GetWarriorData().m_nMaxBingli.CompareTo(one.GetWarriorData().m_nMaxBingli);

    public void GetWarriorsList(ESide eSide)
    {
        var list = ListOf(eSide);
        list.Clear();
        list.AddRange((Battle.OrNull()?.GetWarriors()?.GetMilitary(eSide)?.GetWarriors() ?? []).Where(troop =>
            eSide == ESide.SIDE_Red
                ? troop.GetWarriorMiliType() <= CC_DllMT_QiBing
                : troop.GetWarriorMiliType() != CC_DllMT_Wall));
    }

    public void SetHPItemsData(ESide eSide)
    {
        foreach (var (place, row) in RowsOf(eSide).Index())
        {
            if (ListOf(eSide).ElementAtOrDefault(place) is { } troop)
            {
                row.SetData(eSide, troop);
            }
            else
            {
                row.Owner.SetActive(false);
            }
        }
    }

    private List<CupCountryBattleWarrior> ListOf(ESide side) => side == ESide.SIDE_Red ? m_kRedWarriorsList : m_kBlueWarriorsList;

    private List<UICupCountryHPPrecentItem> RowsOf(ESide side) => side == ESide.SIDE_Red ? m_kRedHPItemList : m_kBlueHPItemList;

    private void cloneHpItems()
    {
        m_kHPPrecentItem.Owner.SetActive(false);
        if (Battle == null)
        {
            return;
        }

        for (var place = 0; place < Max_Warriors_EachSide; place++)
        {
            foreach (var (side, parent) in new[] { (ESide.SIDE_Red, m_kTitleRed), (ESide.SIDE_Blue, m_kTitleBlue) })
            {
                var row = Scenes.Copy(m_kHPPrecentItem.Owner, parent.Transform).Get<UICupCountryHPPrecentItem>()!;
                row.SetPos(place, side);
                RowsOf(side).Add(row);
            }
        }

        Refill(ESide.SIDE_Red);
        Refill(ESide.SIDE_Blue);
        RunRoutine(PlayAllRedItemsAnimation());
        RunRoutine(PlayAllBlueItemsAnimation(isFirst: true));
    }

    private void Refill(ESide side)
    {
        GetWarriorsList(side);
        ShowSorted(side);
    }

    // A folded list stays folded.
    private void ShowSorted(ESide side)
    {
        SortHPList(side);
        SetHPItemsData(side);
        var isFolded = side == ESide.SIDE_Red ? bRedFlag : bBlueFlag;
        FitGround(side == ESide.SIDE_Red ? m_kSprRedBg : m_kSprBlueBg,
            Math.Min(ListOf(side).Count, Max_Warriors_EachSide), isFolded);
        if (isFolded)
        {
            ShowRows(RowsOf(side), ShownWhenFolded);
        }
    }

    private static void FitGround(UISprite ground, int rows, bool isFolded)
    {
        static float HeightOf(int rows) => GroundAround + (rows * UICupCountryHPPrecentItem.RowHeight);
        ground.SetSize(ground.width, (int)HeightOf(rows));
        if (ground.Owner.Get<TweenScale>() is { } fold)
        {
            fold.to = new Vector3(1, HeightOf(Math.Min(rows, ShownWhenFolded)) / HeightOf(rows), 1);
            ground.Transform.LocalScale = isFolded ? fold.to : ground.Transform.LocalScale;
        }
    }

    private IEnumerator PlayAllRedItemsAnimation()
    {
        yield return RunRoutine(SlideIn(m_kTitleRed, m_kSprRedBg, m_kRedHPItemList, isFirst: true));
        OnHide(m_kBtnRedHide);
        OnHide(m_kBtnBlueHide);
    }

    private IEnumerator PlayAllBlueItemsAnimation(bool isFirst = false) =>
        SlideIn(m_kTitleBlue, m_kSprBlueBg, m_kBlueHPItemList, isFirst);

    // The list's ground comes with its first row and grows with the others.
    private static IEnumerator SlideIn(SceneObject list, UISprite ground, List<UICupCountryHPPrecentItem> rows, bool isFirst)
    {
        list.SetActive(!isFirst);
        yield return new WaitSeconds(RowsWait);
        list.SetActive(true);
        foreach (var (place, row) in rows.Index())
        {
            if (isFirst && row.GetWarrior() is not null)
            {
                FitGround(ground, place + 1, isFolded: false);
            }

            row.PlayTween();
            yield return new WaitSeconds(RowAfterRow);
        }
    }

    private void Fold(SceneObject button, UISprite ground, ref bool isFolded, Action<bool> show)
    {
        foreach (var tween in FoldsOf(button, ground))
        {
            if (isFolded)
            {
                tween.PlayBackward();
            }
            else
            {
                tween.PlayForward();
            }
        }

        if (isFolded)
        {
            RunRoutine(Later(show));
        }
        else
        {
            show(false);
        }

        isFolded = !isFolded;
    }

    private static IEnumerable<UITween> FoldsOf(SceneObject button, UISprite ground) =>
        new UITween?[] { ground.Owner.Get<TweenScale>(), button.Get<TweenTurn>() }.OfType<UITween>();

    private static IEnumerator Later(Action<bool> show)
    {
        yield return new WaitSeconds(Unfolds);
        show(true);
    }

    private void SetRedItemShow(bool all) => ShowRows(m_kRedHPItemList, all ? Max_Warriors_EachSide : ShownWhenFolded);

    private void SetBlueItemShow(bool all) => ShowRows(m_kBlueHPItemList, all ? Max_Warriors_EachSide : ShownWhenFolded);

    private static void ShowRows(List<UICupCountryHPPrecentItem> rows, int count)
    {
        foreach (var (place, row) in rows.Index())
        {
            row.Owner.SetActive(place < count && row.GetWarrior() is not null);
        }
    }
}
