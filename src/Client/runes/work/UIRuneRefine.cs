using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Has one of the secondary attributes grow, until all have reached what the quality allows.</summary>
public class UIRuneRefine : RuneWorkPanel
{
    private const int None = -1;
    private const float IconScale = 0.4f, ShowTime = 0.5f;

    /// <summary>Of an attribute that can grow, and of one that can't.</summary>
    public static readonly Color[] AttrColor = [Color.White, new(0.58431375f, 0.7490196f, 0.6901961f)];

    [Layout] public SceneObject m_kStoneRoot;
    [Layout] public UILabel m_kLabStone;
    [Layout] public SceneObject[] m_kAttrsObj = [];
    [Layout] public SceneObject[] m_kAttrsSelect = [];
    [Layout] public SceneObject[] m_kAttrsMAX = [];
    [Layout] public SceneObject[] m_kAttrsEnable = [];
    [Layout] public UILabel m_kLabCurTip;
    [Layout] public UILabel m_kLabCurResult;
    [Layout] public UILabel m_kLabLastTip;
    [Layout] public UILabel m_kLabLastResult;

    private int m_nCost;
    private stValuePair m_kRefineData = new();
    private int m_nChangeIndex = None;
    private RuneRefineInfo? m_kRefineInfo;

    public void SetRune(int guid)
    {
        if (Runes.GetOneRune(guid) is not { } fresh)
        {
            return;
        }

        if (Take(fresh))
        {
            m_nChangeIndex = None;
        }

        m_nCost = Runes.GetRefineCost(fresh.Quality);
        if (m_nCost == None)
        {
            return;
        }

        FindChange(fresh);
        if (m_kRefineData is { m_key: > 0, m_value: not 0 })
        {
            Runes.SetRuneRefineMap(guid, m_kRefineData.m_key, m_kRefineData.m_value);
            m_kRune = fresh;
            Present(ShowTime);
        }
        else
        {
            ShowAtOnce(fresh);
        }
    }

    public void OnRefine(SceneObject? go)
    {
        if (!m_bShowSuccess && Suffices(m_nCost, ERewardType.RG_NORMAL, RuneGoods.Wax))
        {
            Runes.OnReqRefine(Guid);
        }
    }

    /// <summary>A share's smallest steps are seen only with a second digit.</summary>
    internal static string Step(int attribute, int before, int after)
    {
        var (from, to) = (Runes.GetRuneAttrValue(attribute, before), Runes.GetRuneAttrValue(attribute, after));
        return (from == to ? Precisely(before) : from) + ConstString.Lan("UI_Rune_Operation_Tip01")
            + (from == to ? Precisely(after) : to);

        static string Precisely(int share) => (Math.Abs(share) / 100m).ToString("0.00", CultureInfo.InvariantCulture) + "%";
    }

    protected override void OnFirstFrame()
    {
        MakeIcon(m_kStoneRoot, ERewardType.RG_NORMAL, RuneGoods.Wax, IconScale);
        UIEventListener.Get(m_kBtnWork).onClick = OnRefine;
    }

    protected override void Redraw()
    {
        var rune = m_kRune!;
        m_kLabMain.text = DescribeMain(rune);
        var (seconds, canGrow) = (rune.SecondAttr.m_arr_value_list, false);
        for (var i = 0; i < MAX_SecondAttr_Count; i++)
        {
            m_kAttrsObj[i].SetActive(i < seconds.Count);
            if (i < seconds.Count)
            {
                canGrow |= ShowRow(i, seconds[i], rune.Quality);
            }
        }

        m_kBtnWork.SetActive(canGrow);
        m_kObjFull.SetActive(!canGrow);
        m_kLabStone.text = Hub.GetNeedResourceNumStringFromat(m_nCost, ERewardType.RG_NORMAL, RuneGoods.Wax);
        ShowHistory(rune);
    }

    private void FindChange(RuneInfo fresh)
    {
        m_kRefineData = new stValuePair();
        var (before, after) = (m_kRune!.SecondAttr, fresh.SecondAttr.m_arr_value_list);
        if (before.m_arr_value_list.Count != after.Count)
        {
            m_kRune = fresh;
            return;
        }

        foreach (var (i, pair) in after.Index())
        {
            var change = pair.m_value - before.get_value(pair.m_key);
            if (change != 0)
            {
                (m_nChangeIndex, m_kRefineData) = (i, new stValuePair { m_key = pair.m_key, m_value = change });
            }
        }
    }

    private bool ShowRow(int row, stValuePair pair, int quality)
    {
        m_kLabSeconds[row].text = Runes.GetRuneAttrDesc(pair.m_key, pair.m_value);
        m_kAttrsSelect[row].SetActive(row == m_nChangeIndex);
        var (value, most) = (Math.Abs(pair.m_value), Math.Abs(Runes.GetRuneSecondAttrMaxValue(pair.m_key, quality)));
        if (most == 0 || value > most)
        {
            DebugEx.LogError($"SecondAttrValue is error .ID|Value|MAX: {pair.m_key}|{pair.m_value}|{most}");
        }

        var canGrow = value < most;
        m_kLabSeconds[row].color = AttrColor[canGrow ? 0 : 1];
        m_kAttrsEnable[row].SetActive(canGrow);
        m_kAttrsMAX[row].SetActive(!canGrow);
        return canGrow;
    }

    private void ShowHistory(RuneInfo rune)
    {
        m_kRefineInfo = Runes.GetRefineInfo(rune.Guid);
        var (current, last) = (m_kRefineInfo?.CurRefineData, m_kRefineInfo?.LastRefineData);
        var now = current is null ? 0 : rune.SecondAttr.get_value(current.m_key);
        Show(m_kLabCurTip, m_kLabCurResult, "UI_Rune_Operation_Tip05", current, now, m_kRefineInfo?.CurSpecialEffect == true);
        var then = last is null ? 0
            : last.m_key == current?.m_key ? now - current.m_value
            : rune.SecondAttr.get_value(last.m_key);
        Show(m_kLabLastTip, m_kLabLastResult, "UI_Rune_Operation_Tip04", last, then, m_kRefineInfo?.LastSpecialEffect == true);
    }

    private static void Show(UILabel tip, UILabel result, string key, stValuePair? change, int value, bool isSpecial)
    {
        var isKnown = change is { m_key: > 0 };
        tip.text = !isKnown ? "" : ConstString.Lan(key) + (isSpecial ? ConstString.Lan("UI_Rune_Operation_Tip06") : "");
        result.text = !isKnown ? ""
            : $"{Runes.GetRuneAttrDesc(change!.m_key, -1)}  {Step(change.m_key, value - change.m_value, value)}";
    }
}
