/*
 * Shows the outcome of several weapon draws as a list that builds itself step by step.
 * RefreshResult sorts the results into groups, Plan turns each group into queued steps, and
 * ShowNextInfo runs one step at a time. A step that takes time ends by broadcasting
 * MN_ShowNextLottery_Info, which leads back to ShowNextInfo; a row that appears at once calls it
 * directly. The last step has ShowEnd called after a pause, which turns on m_kBtnOK and with it
 * dragging. The steps share m_contentHeight, which Add raises, and ContentY, which scrolls the
 * list.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The parts of the list, one after the other.</summary>
public enum ShowContentType
{
    GoldWeapon = 0,
    Resource = 1,
    NormalWeapon = 2,
}

/// <summary>Many weapons at once, as a list that writes itself: the gold ones, then the goods, then all the rest.</summary>
public class UILotteryWeaponMulti : UIBoxDrawWindow
{
    private const int m_kShowCount = 5;
    private const int BestCommonQuality = 3;
    private const float m_ClipHeight = 400;
    private const float m_kMoveTime = 0.3f;
    private const float m_kEndShowTime = 0.8f;

    private const float TipSide = 0.4f;

    /// <summary>By ShowContentType.</summary>
    private static readonly string[] _titles = ["UI_Gold_Quality", "UI_Resource", "UI_Normal_Quality"];

    [Layout] public UILotteryTitleItem m_kTitleItem;
    [Layout] public UILotteryContentItem m_kContentItem;
    [Layout] public SceneObject m_kContentParent;
    [Layout] public SceneObject m_kDragObj;
    [Layout] public SceneObject m_kBar;
    [Layout] public UIWidget m_kBarTex;

    /// <summary>What is still to appear. Titles and slow rows tell when they are done.</summary>
    private readonly Queue<Action> _steps = [];

    private SceneObject? m_kTip;
    private int m_nLotTimes;
    private int m_nGoalTimes;
    /// <summary>
    /// Height of the titles and rows laid out so far, and so the distance from the list's head at
    /// which the next one starts.
    /// </summary>
    private float m_contentHeight;

    /// <summary>0 at the top of the list, 1 at its end.</summary>
    private float m_progresValue = 1;

    protected override FULLSCREENUI Window => FULLSCREENUI.UI_LotteryWeaponMulti;

    /// <summary>
    /// A refused request counts as answered: of three sent, two results and one refusal are enough.
    /// </summary>
    protected override bool HasAllReplies => m_nLotTimes + Refused >= m_nGoalTimes;

    protected override float ShakeSeconds => 0.9f;

    /// <summary>
    /// The visible share of the list as a length: content of 800 gives a bar of 200. Shorter
    /// content counts as 400, so the bar never outgrows its track.
    /// </summary>
    private float BarLength => m_ClipHeight * m_ClipHeight / MathF.Max(m_ClipHeight, m_contentHeight);

    private float ContentY
    {
        get => m_kContentParent.Transform.LocalPosition.Y;
        set => m_kContentParent.Transform.LocalPosition = new Vector3(0, value, 0);
    }

    /// <param name="time">How often the request is sent.</param>
    public void SetData(ECardLotteryType eType, int nCount, int nFlag, int time)
    {
        // The counters start over only when Send returns true; otherwise those of the previous
        // request stand.
        if (Send(eType, nCount, nFlag, time))
        {
            (m_nLotTimes, m_nGoalTimes) = (0, time);
        }
    }

    public void OnLotteryResult() => m_nLotTimes++;

    public void ShowNextInfo()
    {
        if (_steps.TryDequeue(out var next))
        {
            next();
        }
    }

    public void OnPressIcon(SceneObject go, bool bPress, MagicWeapon? kWeapon, ResData? kData)
    {
        // The old tip goes first, so a release leaves none and a second press leaves just one.
        Scenes.Destroy(m_kTip.OrNull());
        m_kTip = !bPress ? null
            : kWeapon is not null ? UIDrawnThing.Tip(tip => tip.SetWeapon(kWeapon))
            : kData is not null ? UIDrawnThing.Tip(tip => tip.SetCommonTip(kData))
            : null;
        UIDrawnThing.Place(m_kTip, TipSide);
    }

    public void SetBarValue(float fValue)
    {
        m_progresValue = Math.Clamp(fValue, 0, 1);
        m_kBarTex.height = (int)BarLength;
        // A bar of 200 moves from 100 at progress 0 down to -100 at progress 1.
        m_kBarTex.Transform.LocalPosition = new Vector3(0, (m_ClipHeight - BarLength) * (0.5f - m_progresValue), 0);
        // Content of 800 moves from 200, its head at the clip's upper edge, to 600, its end at the
        // lower edge. Shorter content stays at 200.
        ContentY = m_ClipHeight / 2 + MathF.Max(0, m_contentHeight - m_ClipHeight) * m_progresValue;
    }

    /// <summary>The bar follows the finger along its track, and the list moves by the same part of its way.</summary>
    public void OnDragBar(SceneObject go, Vector2 delta)
    {
        // Until ShowEnd the steps move ContentY themselves. The height test also keeps the divisor
        // below above zero.
        if (m_kBtnOK.Active && m_contentHeight > m_ClipHeight)
        {
            // Pulling the list upwards raises the progress, pulling the bar upwards lowers it.
            // With content of 800 the bar has 200 to spare, so 20 units are 0.1, which moves the
            // list by 40.
            SetBarValue(m_progresValue + (go == m_kBar ? -delta.Y : delta.Y) / (m_ClipHeight - BarLength));
        }
    }

    public void ShowEnd()
    {
        // The steps leave the list scrolled to where the last ones appeared and never size the
        // bar, so both are set here.
        SetBarValue(0);
        m_kBar.SetActive(m_contentHeight > m_ClipHeight);
        m_kBtnOK.SetActive(true);
    }

    protected override void OnCreated()
    {
        this.Listen(MessageName.MN_WeaponLotteryResult, OnLotteryResult);
        this.Listen(MessageName.MN_ShowNextLottery_Info, ShowNextInfo);
        this.Listen<SceneObject, bool, MagicWeapon?, ResData?>(MessageName.MN_PressLotteryResult, OnPressIcon);
        UIEventListener.Get(m_kBar).onDrag = OnDragBar;
        UIEventListener.Get(m_kDragObj).onDrag = OnDragBar;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Scenes.Destroy(m_kTip.OrNull());
    }

    protected override void RefreshResult()
    {
        // A lookup gives an empty group for a missing key, so a draw without weapons above quality
        // 3 needs no check.
        var byQuality = Shop.GetWeaponList().ToLookup(static weapon => weapon.GetQuality() > BestCommonQuality,
            static weapon => new Drawn(weapon, null));
        // Goods of the same type and first parameter share one icon: 5 and 10 of a kind show as
        // 15.
        var goods = Shop.GetResDataList().GroupBy(static one => (one.eType, Id: one.kParam.FirstOrDefault()))
            .Select(static same =>
                new Drawn(null,
                    SYSInfoSystem.Instance().SetNewResData(same.Key.eType, same.Key.Id, 0, same.Sum(static one => one.nCount))));
        Plan(ShowContentType.GoldWeapon, [.. byQuality[true]]);
        Plan(ShowContentType.Resource, [.. goods]);
        Plan(ShowContentType.NormalWeapon, [.. byQuality[false]]);
        _steps.Enqueue(() => CallLater(nameof(ShowEnd), m_kEndShowTime));
        ShowNextInfo();
    }

    private void Plan(ShowContentType type, Drawn[] things)
    {
        if (things.Length == 0)
        {
            return;
        }

        // Only queued here: MoveToTop must read the height and position that the earlier steps
        // have left.
        _steps.Enqueue(() => RunRoutine(MoveToTop(_titles[(int)type])));
        foreach (var row in things.Chunk(m_kShowCount))
        {
            // Chunks of five: 12 things make rows of 5, 5 and 2.
            _steps.Enqueue(() => AddContent(row, type == ShowContentType.NormalWeapon ? 0 : UILotteryContentItem.m_kShowTime));
        }
    }

    private T Add<T>(T template, float height) where T : Component
    {
        var row = UITree.Copy(m_kContentParent, template.Owner);
        // The position is that of the row's middle: after a title of 56, a row of 108 sits at -110
        // and the height becomes 164. It has to be set before the height is raised.
        row.Transform.LocalPosition = new Vector3(0, -height / 2 - m_contentHeight, 0);
        row.SetActive(true);
        m_contentHeight += height;
        return row.Get<T>()!;
    }

    /// <summary>What is there leaves upwards, and makes room for the next title.</summary>
    private IEnumerator MoveToTop(string title)
    {
        // Taken before the title is added, so the list so far ends at the clip's upper edge and
        // the title comes right below it. The first title finds an empty list and needs no
        // movement.
        var to = m_contentHeight + m_ClipHeight / 2;
        if (m_contentHeight > 0)
        {
            var from = ContentY;
            for (var passed = 0f; passed < m_kMoveTime; passed += FrameTime.Delta)
            {
                ContentY = float.Lerp(from, to, passed / m_kMoveTime);
                yield return null;
            }
        }

        ContentY = to;
        Add(m_kTitleItem, UILotteryTitleItem.m_kViewHeight).SetData(ConstString.Lan(title));
    }

    private void AddContent(Drawn[] things, float interval)
    {
        var row = Add(m_kContentItem, UILotteryContentItem.m_kViewHeight);
        Array.ForEach(row.m_kColliders, icon => UIEventListener.Get(icon.Owner).onDrag = OnDragBar);
        row.SetData(things, interval);
        if (interval > 0)
        {
            // Scrolls only as far as the new row needs. A title and three rows are 380 high and
            // fit; a fourth makes 488 and lifts the list from 200 to 288.
            ContentY = MathF.Max(ContentY, m_contentHeight - m_ClipHeight / 2);
        }
        else
        {
            // A row without an interval broadcasts nothing, so the next step has to be started
            // here; consecutive plain rows thus appear within one call.
            ShowNextInfo();
        }
    }
}

/// <summary>One of the two.</summary>
public sealed record Drawn(MagicWeapon? Weapon, ResData? Goods);

/// <summary>A heading in the list of drawn weapons.</summary>
public class UILotteryTitleItem : Component
{
    public const float m_kViewHeight = 56;
    public const float m_kShowTime = 0.5f;

    private const float m_kShowFxTime = 0.1f;

    [Layout] public UILabel m_Title;
    [Layout] public SceneObject fxObj;

    public void SetData(string strTitle)
    {
        m_Title.text = strTitle;
        RunRoutine(Appear());
    }

    public void AddFx() => fxObj.SetActive(true);

    private IEnumerator Appear()
    {
        yield return new WaitSeconds(m_kShowFxTime);
        AddFx();
        // With the 0.1 seconds before the effect, the next step starts 0.6 seconds after the title
        // appears.
        yield return new WaitSeconds(m_kShowTime);
        MessageHelper.Broadcast(MessageName.MN_ShowNextLottery_Info);
    }
}

/// <summary>A row of icons in the list of drawn weapons.</summary>
public class UILotteryContentItem : Component
{
    public const float m_kViewHeight = 108;

    /// <summary>From one icon to the next.</summary>
    public const float m_kShowTime = 0.35f;

    [Layout] public UIDrawnThing[] m_kColliders = [];

    /// <param name="interval">Seconds from one icon to the next; 0 shows them all at once, and tells nobody.</param>
    public void SetData(Drawn[] things, float interval)
    {
        if (interval > 0)
        {
            RunRoutine(ShowOneByOne(things, interval));
            return;
        }

        // Zip ends with the shorter side: a row of two leaves the remaining icons as they were,
        // and things beyond the last icon would be dropped. So m_kShowCount must not exceed the
        // number of icons.
        foreach (var (icon, thing) in m_kColliders.Zip(things))
        {
            Show(icon, thing);
        }
    }

    private static void Show(UIDrawnThing icon, Drawn thing)
    {
        if (thing.Weapon is not null)
        {
            icon.Show(thing.Weapon);
        }
        else
        {
            // A Drawn without a weapon must carry goods.
            icon.Show(thing.Goods!);
        }

        UIEventListener.Get(icon.Owner).onPress = (go, isPressed) =>
            MessageHelper.Broadcast(MessageName.MN_PressLotteryResult, go, isPressed, thing.Weapon, thing.Goods);
    }

    private IEnumerator ShowOneByOne(Drawn[] things, float interval)
    {
        foreach (var (icon, thing) in m_kColliders.Zip(things))
        {
            Show(icon, thing);
            // The last icon is followed by a wait too: a full row takes 5 times 0.35, or 1.75
            // seconds, before the next step.
            yield return new WaitSeconds(interval);
        }

        MessageHelper.Broadcast(MessageName.MN_ShowNextLottery_Info);
    }
}
