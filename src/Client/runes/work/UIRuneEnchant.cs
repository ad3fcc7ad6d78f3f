using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Gives a rune one more attribute.</summary>
public class UIRuneEnchant : RuneWorkPanel
{
    private const int None = -1;
    private const int EffectAbove = 50;
    private const float IconScale = 0.4f, ShowTime = 2;

    [Layout] public SceneObject m_kStoneRoot;
    [Layout] public UILabel m_kLabStone;

    private int m_nCost;
    private int m_nPreAttrsCount = None;
    private SceneObject? m_kFx;

    public void SetRune(int guid)
    {
        if (Runes.GetOneRune(guid) is not { } fresh)
        {
            return;
        }

        var isNew = Take(fresh);
        m_nCost = Runes.GetEnchantCost(fresh.Quality);
        if (m_nCost == None)
        {
            return;
        }

        var seconds = fresh.SecondAttr.m_arr_value_list;
        if (isNew || m_nPreAttrsCount == None)
        {
            m_nPreAttrsCount = seconds.Count;
        }

        if (seconds.Count > m_nPreAttrsCount)
        {
            ShowGain(seconds[m_nPreAttrsCount]);
            Present(ShowTime);
        }
        else
        {
            ShowAtOnce(fresh);
        }
    }

    public void OnEnchant(SceneObject? go)
    {
        if (!m_bShowSuccess && Suffices(m_nCost, ERewardType.RG_NORMAL, RuneGoods.Ink))
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_Rune_Operation_Tip12", m_nCost),
                () => Runes.OnReqEnchant(Guid), UIManager.Instance().OnCloseConfirmAskUI);
        }
    }

    protected override void OnCreated() => m_kFx = MakeEffect(Owner, "Fx/UI/Rune/fx_UI_BingFu_05", new Vector3(0, 10, 0));

    protected override void OnFirstFrame()
    {
        MakeIcon(m_kStoneRoot, ERewardType.RG_NORMAL, RuneGoods.Ink, IconScale);
        UIEventListener.Get(m_kBtnWork).onClick = OnEnchant;
    }

    protected override void TakeResult(RuneInfo rune)
    {
        base.TakeResult(rune);
        m_nPreAttrsCount = rune.SecondAttr.m_arr_value_list.Count;
    }

    protected override void Redraw()
    {
        m_kFx.OrNull()?.SetActive(false);
        var rune = m_kRune!;
        m_kLabMain.text = DescribeMain(rune);
        ShowSeconds(rune, m_nPreAttrsCount);
        var most = Runes.GetRuneSecondAttrsMaxNum(rune.Quality);
        if (m_nPreAttrsCount > most)
        {
            DebugEx.LogError($"Attrs count over MaxCount. Quality: {rune.Quality}");
        }

        var isFull = m_nPreAttrsCount >= most;
        m_kBtnWork.SetActive(!isFull);
        m_kObjFull.SetActive(isFull);
        if (!isFull)
        {
            // Into the row that the next attribute will take.
            var row = m_kLabSeconds[m_nPreAttrsCount].Transform.LocalPosition;
            m_kBtnWork.Transform.LocalPosition = m_kBtnWork.Transform.LocalPosition with { Y = row.Y };
        }

        m_kLabStone.text = Hub.GetNeedResourceNumStringFromat(m_nCost, ERewardType.RG_NORMAL, RuneGoods.Ink);
    }

    private void ShowGain(stValuePair gained)
    {
        m_kBtnWork.SetActive(false);
        var label = m_kLabSeconds[m_nPreAttrsCount];
        m_kFx.OrNull()?.Transform.LocalPosition = new Vector3(0, label.Transform.LocalPosition.Y + EffectAbove, 0);
        m_kFx.OrNull()?.SetActive(true);
        label.text = Runes.GetRuneAttrDesc(gained.m_key, gained.m_value);
        label.Owner.SetActive(true);
        label.Owner.Get<TweenMove>()?.Replay();
    }
}
