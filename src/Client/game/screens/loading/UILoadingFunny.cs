using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Something to look at while the start screen waits:
/// a logo that turns and can be pressed, and lines that change.
/// </summary>
public class UILoadingFunny : Component
{
    public enum EChangeState
    {
        ECS_Normal = 0,
        ECS_Small = 1,
        ECS_Big = 2,
    }

    private const int Max_Content_Num = 15;
    private const int Remembered = 5;
    private const int Draws = 5;
    private const int MostDots = 3;
    private const int StepsPerSecond = 50;
    private const float Step = 1f / StepsPerSecond;
    private const int DotsPerText = 9;

    [Layout] public SceneObject m_kClickArea;
    [Layout] public UIWidget m_kTexChangeObj;
    [Layout] public UILabel m_kLabWord;
    [Layout] public Vector2 m_kSizeBig = new(100, 100);
    [Layout] public Vector2 m_kSizeSmall = new(50, 50);
    [Layout] public float m_fSizeChangeSecond = 3;
    [Layout] public float m_fRotationChangeSecond = 3;
    [Layout] public float m_fWordsChangeInterval = 3;

    /// <summary>How much faster the logo turns after a press, over time.</summary>
    [Layout(Optional = true)] public ValueCurve? m_kCurve;

    private readonly Queue<int> m_kQueueShowedWordIndex = new();
    private Vector2 m_kSizeCurrent;
    private EChangeState m_kEcs;
    private float m_nSpeedUpTime = 3;
    private float m_nInSpeedUpTime;
    private float m_fChangeWordStartTime;
    private float m_fWordAnimationStartTime;
    private string m_strWord = "";
    private int nPeriodCount;

    private static bool IsChinese => Game.Instance()!.Data!.GetCurrentLanguage(true) == ELanguage.zh_CN;

    public void OnPressBG(SceneObject go, bool state)
    {
        if (state)
        {
            m_kEcs = EChangeState.ECS_Small;
            return;
        }

        m_nInSpeedUpTime = m_nSpeedUpTime;
        m_kEcs = EChangeState.ECS_Big;
        foreach (var key in m_kCurve?.Keys ?? [])
        {
            DebugEx.Log($"{key.Time}: {key.Value}");
        }
    }

    /// <summary>Only pressing and letting go count.</summary>
    public void OnClickeBG(SceneObject go)
    {
    }

    public void UpdateFunnyLogo()
    {
        if (m_kEcs != EChangeState.ECS_Normal)
        {
            ChangeSize();
        }

        m_nSpeedUpTime = m_kCurve is { Keys: { Count: > 0 } keys } ? keys[^1].Time - keys[0].Time : 0;
        var angle = 360 / (m_fRotationChangeSecond * StepsPerSecond);
        if (m_nInSpeedUpTime > 0)
        {
            angle += m_kCurve?.Evaluate(m_nSpeedUpTime - m_nInSpeedUpTime) ?? 0;
            m_nInSpeedUpTime -= Step;
        }

        m_kTexChangeObj.Transform.Turn(new Vector3(0, angle, 0));
    }

    public void ChangeWord()
    {
        if (!ConstString.Initialized)
        {
            m_kLabWord.text = "";
            return;
        }

        if (m_fChangeWordStartTime >= m_fWordsChangeInterval)
        {
            m_fChangeWordStartTime = 0;
            m_strWord = ConstString.Lan("UI_FunnyLoading_Text" + DrawNumber().ToString("D2", CultureInfo.InvariantCulture));
            ShowDots(0);
            return;
        }

        m_fChangeWordStartTime += FrameTime.Delta;
        if (m_fWordAnimationStartTime >= m_fWordsChangeInterval / DotsPerText)
        {
            ShowDots(nPeriodCount < MostDots ? nPeriodCount + 1 : 0);
        }
        else
        {
            m_fWordAnimationStartTime += FrameTime.Delta;
        }
    }

    protected override void OnFirstFrame()
    {
        m_fChangeWordStartTime = m_fWordsChangeInterval;
        m_kSizeCurrent = m_kSizeBig;
        m_kTexChangeObj.Owner.SetActive(IsChinese);
    }

    protected override void OnEveryFrame()
    {
        if (m_kTexChangeObj.Owner.Active)
        {
            UpdateFunnyLogo();
        }

        ChangeWord();
    }

    private void ChangeSize()
    {
        var grows = m_kEcs == EChangeState.ECS_Big;
        var step = (m_kSizeBig.X - m_kSizeSmall.X) / (m_fSizeChangeSecond * StepsPerSecond);
        m_kSizeCurrent += new Vector2(grows ? step : -step);
        if (grows ? m_kSizeCurrent.X >= m_kSizeBig.X : m_kSizeCurrent.X <= m_kSizeSmall.X)
        {
            m_kSizeCurrent = grows ? m_kSizeBig : m_kSizeSmall;
            m_kEcs = EChangeState.ECS_Normal;
        }

        m_kTexChangeObj.SetSize((int)m_kSizeCurrent.X, (int)m_kSizeCurrent.Y);
    }

    private int DrawNumber()
    {
        if (m_kQueueShowedWordIndex.Count > Remembered)
        {
            m_kQueueShowedWordIndex.Dequeue();
        }

        var number = Chance.Range(1, Max_Content_Num);
        for (var draw = 1; draw < Draws && m_kQueueShowedWordIndex.Contains(number); draw++)
        {
            number = Chance.Range(1, Max_Content_Num);
        }

        m_kQueueShowedWordIndex.Enqueue(number);
        return number;
    }

    private void ShowDots(int count)
    {
        nPeriodCount = count;
        m_fWordAnimationStartTime = 0;
        m_kLabWord.text = m_strWord + new string(IsChinese ? '。' : '.', count);
    }
}
