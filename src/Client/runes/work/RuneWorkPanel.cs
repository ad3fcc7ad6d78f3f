using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the three kinds of work on a rune share: its attributes, the price, and the show of a success.</summary>
public abstract class RuneWorkPanel : Component
{
    public const int MAX_SecondAttr_Count = SYSRuneSystem.MAX_ATTR_COUNT;

    private const int TipOnTap = 2;

    [Layout] public UILabel m_kLabMain;
    [Layout] public UILabel[] m_kLabSeconds = [];
    [Layout] public SceneObject m_kObjFull;
    [Layout] public SceneObject m_kBtnWork;

    /// <summary>The rune as it was last shown.</summary>
    protected RuneInfo? m_kRune;

    /// <summary>A success is being shown, or waited for.</summary>
    protected bool m_bShowSuccess;

    protected static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    protected static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    protected int Guid { get; private set; }

    /// <summary>Redraws after a success has been shown; called by name.</summary>
    public void ShowResult()
    {
        if (m_bShowSuccess)
        {
            m_bShowSuccess = false;
            if (Runes.GetOneRune(Guid) is not { } rune)
            {
                return;
            }

            TakeResult(rune);
        }

        Redraw();
    }

    /// <summary>Takes over another rune, and says so. The same one stays as it was last shown, for comparison.</summary>
    protected bool Take(RuneInfo fresh)
    {
        var isNew = m_kRune is null || Guid != fresh.Guid;
        if (isNew)
        {
            (Guid, m_kRune) = (fresh.Guid, fresh);
            m_bShowSuccess = false;
            CancelCalls(nameof(ShowResult));
        }

        return isNew;
    }

    protected void Present(float seconds)
    {
        m_bShowSuccess = true;
        CancelCalls(nameof(ShowResult));
        CallLater(nameof(ShowResult), seconds);
    }

    protected void ShowAtOnce(RuneInfo fresh)
    {
        (m_kRune, m_bShowSuccess) = (fresh, false);
        Redraw();
    }

    protected virtual void TakeResult(RuneInfo rune) => m_kRune = rune;

    protected abstract void Redraw();

    protected static string DescribeMain(RuneInfo rune) =>
        rune.MainAttr.m_arr_value_list is [var main, ..] ? Runes.GetRuneAttrDesc(main.m_key, main.m_value) : "";

    protected void ShowSeconds(RuneInfo rune, int count)
    {
        var seconds = rune.SecondAttr.m_arr_value_list;
        for (var i = 0; i < m_kLabSeconds.Length; i++)
        {
            var isShown = i < count && i < seconds.Count;
            m_kLabSeconds[i].Owner.SetActive(isShown);
            m_kLabSeconds[i].text = isShown ? Runes.GetRuneAttrDesc(seconds[i].m_key, seconds[i].m_value) : "";
        }
    }

    protected static void MakeIcon(SceneObject holder, ERewardType kind, int id, float scale)
    {
        var icon = Hub.GetResIcon().PlaceUnder(holder, default, scale);
        icon?.SetResData(Hub.SetNewResData(kind, id, 0, 0));
        icon?.SetTip(TipOnTap, ETipPosititon.ETC_Nomarl);
    }

    /// <summary>Tells the player of a shortage, and where more comes from.</summary>
    protected static bool Suffices(int count, ERewardType kind, int id)
    {
        var isEnough = Hub.IsEnoughResourceCount(count, kind, id, true);
        if (!isEnough)
        {
            UIManager.Instance().ShowTip(false, true)?.Get<UITip>()?.SetItem((int)kind, id == 0 ? -1 : id);
        }

        return isEnough;
    }

    protected static SceneObject? MakeEffect(SceneObject parent, string path, Vector3 place)
    {
        var effect = UIEffects.Add(parent, path, 40);
        effect?.Transform.LocalPosition = place;
        effect?.SetActive(false);
        return effect;
    }
}
