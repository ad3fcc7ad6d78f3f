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

    /// <summary>Golden weapons come slowly, and all that is special stays for a look before the list moves on.</summary>
    private const float SecondsForGold = 0.35f, SecondsToLook = 0.9f;

    [Layout] public UILotteryTitleItem m_kTitleItem;
    [Layout] public UILotteryContentItem m_kContentItem;
    [Layout] public SceneObject m_kContentParent;
    [Layout] public SceneObject m_kDragObj;
    [Layout] public SceneObject m_kBar;
    [Layout] public UIWidget m_kBarTex;

    private int m_nLotTimes;
    private int m_nGoalTimes;
    private float m_contentHeight;

    /// <summary>0 at the top of the list, 1 at its end.</summary>
    private float m_progresValue = 1;

    protected override FULLSCREENUI Window => FULLSCREENUI.UI_LotteryWeaponMulti;

    protected override bool HasAllReplies => m_nLotTimes >= m_nGoalTimes;

    private float BarLength => m_ClipHeight * m_ClipHeight / MathF.Max(m_ClipHeight, m_contentHeight);

    private float ContentY
    {
        get => m_kContentParent.Transform.LocalPosition.Y;
        set => m_kContentParent.Transform.LocalPosition = new Vector3(0, value, 0);
    }

    /// <param name="time">How often the request is sent.</param>
    public void SetData(ECardLotteryType eType, int nCount, int nFlag, int time)
    {
        if (Send(eType, nCount, nFlag, time))
        {
            (m_nLotTimes, m_nGoalTimes) = (0, time);
        }
    }

    public void OnLotteryResult() => m_nLotTimes++;

    public void SetBarValue(float fValue)
    {
        m_progresValue = Math.Clamp(fValue, 0, 1);
        m_kBarTex.height = (int)BarLength;
        m_kBarTex.Transform.LocalPosition = new Vector3(0, (m_ClipHeight - BarLength) * (0.5f - m_progresValue), 0);
        ContentY = m_ClipHeight / 2 + MathF.Max(0, m_contentHeight - m_ClipHeight) * m_progresValue;
    }

    /// <summary>The bar follows the finger along its track, the list one to one.</summary>
    public void OnDragBar(SceneObject go, Vector2 delta)
    {
        if (m_kBtnOK.Active && m_contentHeight > m_ClipHeight)
        {
            SetBarValue(m_progresValue + (go == m_kBar ? -delta.Y / (m_ClipHeight - BarLength) : delta.Y / (m_contentHeight - m_ClipHeight)));
        }
    }

    public void ShowEnd()
    {
        SetBarValue(0);
        m_kBar.SetActive(m_contentHeight > m_ClipHeight);
        m_kBtnOK.SetActive(true);
    }

    protected override void OnCreated()
    {
        this.Listen(MessageName.MN_WeaponLotteryResult, OnLotteryResult);
        UIEventListener.Get(m_kBar).onDrag = OnDragBar;
        UIEventListener.Get(m_kDragObj).onDrag = OnDragBar;
    }

    protected override void RefreshResult()
    {
        var byQuality = Shop.GetWeaponList().ToLookup(static weapon => weapon.GetQuality() > BestCommonQuality, Shower);
        var goods = Shop.GetResDataList().GroupBy(static one => (one.eType, Id: one.kParam.FirstOrDefault()))
            .Select(static same => SYSInfoSystem.Instance().SetNewResData(same.Key.eType, same.Key.Id, 0, same.Sum(static one => one.nCount)));
        Section[] sections =
        [
            new(ShowContentType.GoldWeapon, "UI_Gold_Quality", [.. byQuality[true]]),
            new(ShowContentType.Resource, "UI_Resource", [.. goods.Select(static one => (Action<UIDrawnThing>)(icon => icon.Show(one)))]),
            new(ShowContentType.NormalWeapon, "UI_Normal_Quality", [.. byQuality[false]]),
        ];
        RunRoutine(ShowNextInfo([.. sections.Where(static section => section.Things.Length > 0)]));

        static Action<UIDrawnThing> Shower(MagicWeapon weapon) => icon => icon.Show(weapon);
    }

    private T Add<T>(T template, float height) where T : Component
    {
        var row = UITree.Copy(m_kContentParent, template.Owner);
        row.Transform.LocalPosition = new Vector3(0, -height / 2 - m_contentHeight, 0);
        row.SetActive(true);
        m_contentHeight += height;
        return row.Get<T>()!;
    }

    private IEnumerator ShowNextInfo(Section[] sections)
    {
        foreach (var section in sections)
        {
            // What is there leaves upwards, and makes room for the next title.
            var (from, to) = (ContentY, m_contentHeight + m_ClipHeight / 2);
            for (var passed = 0f; m_contentHeight > 0 && passed < m_kMoveTime; passed += FrameTime.Delta)
            {
                ContentY = float.Lerp(from, to, passed / m_kMoveTime);
                yield return null;
            }

            ContentY = to;
            Add(m_kTitleItem, UILotteryTitleItem.m_kViewHeight).SetData(ConstString.Lan(section.Title));
            yield return new WaitSeconds(UILotteryTitleItem.m_kShowTime);
            foreach (var things in section.Things.Chunk(m_kShowCount))
            {
                var row = Add(m_kContentItem, UILotteryContentItem.m_kViewHeight);
                ContentY = section.OneByOne ? MathF.Max(ContentY, m_contentHeight - m_ClipHeight / 2) : ContentY;
                foreach (var (show, icon) in things.Zip(row.m_kColliders))
                {
                    show(icon);
                    UIEventListener.Get(icon.Owner).onDrag = OnDragBar;
                    if (section.OneByOne)
                    {
                        yield return new WaitSeconds(section.Type == ShowContentType.GoldWeapon ? SecondsForGold : UILotteryContentItem.m_kShowTime);
                    }
                }
            }

            yield return new WaitSeconds(section.OneByOne ? SecondsToLook : 0);
        }

        CallLater(nameof(ShowEnd), m_kEndShowTime);
    }

    private sealed record Section(ShowContentType Type, string Title, Action<UIDrawnThing>[] Things)
    {
        public bool OneByOne => Type != ShowContentType.NormalWeapon;
    }
}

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
        CallLater(nameof(AddFx), m_kShowFxTime);
    }

    public void AddFx() => fxObj.SetActive(true);
}

/// <summary>A row of icons in the list of drawn weapons.</summary>
public class UILotteryContentItem : Component
{
    public const float m_kViewHeight = 108;

    /// <summary>From one icon to the next.</summary>
    public const float m_kShowTime = 0.12f;

    [Layout] public UIDrawnThing[] m_kColliders = [];
}
