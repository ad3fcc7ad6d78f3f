using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Rolls a row of digit sprites to a new number: the old digits leave, the new ones come in from below.</summary>
public class RollSpriteNum : Component
{
    /// <summary>How far the digits travel.</summary>
    [Layout] public float m_kNumScaleY;

    [Layout] public float m_kDuration = 0.5f;
    [Layout(Optional = true)] public ValueCurve? m_AnimCurve;

    /// <summary>The highest place first.</summary>
    [Layout] public UISprite[] m_kSpriteNum = [];

    private Vector3[] m_kNumPos = [];
    private string? m_strContent;
    private string? m_iPreNum;
    private int m_iOffset;
    private float fTimer;
    private bool bSetSpriteNum = true;

    public void SetData(string strContent)
    {
        if (strContent == m_iPreNum)
        {
            return;
        }

        // Digits that are still rolling stand off their places.
        if (m_strContent is not null)
        {
            Shift(0);
        }

        (m_iPreNum, bSetSpriteNum, fTimer) = (strContent, true, 0);
        m_kNumPos = Array.ConvertAll(m_kSpriteNum, sprite => sprite.Transform.LocalPosition);
        m_iOffset = Math.Max(0, m_kSpriteNum.Length - strContent.Length);
        m_strContent = strContent.PadLeft(m_kSpriteNum.Length, '0');
        for (var i = 0; i < m_iOffset; i++)
        {
            m_kSpriteNum[i].Owner.SetActive(false);
        }
    }

    public void SetSpriteNum()
    {
        for (var i = 0; i < m_kSpriteNum.Length && m_strContent is not null; i++)
        {
            m_kSpriteNum[i].Sprite = "A" + m_strContent[i];
            m_kSpriteNum[i].Owner.SetActive(i >= m_iOffset);
        }

        bSetSpriteNum = false;
    }

    protected override void OnEveryFrame()
    {
        if (m_strContent is null)
        {
            return;
        }

        fTimer += FrameTime.Delta;
        if (fTimer >= m_kDuration)
        {
            if (bSetSpriteNum)
            {
                SetSpriteNum();
            }

            Shift(0);
            fTimer = 0;
            m_strContent = null;
            return;
        }

        var t = fTimer / m_kDuration;
        if (t < 0.5f)
        {
            Shift(Curve(t) * m_kNumScaleY * 2);
            return;
        }

        if (bSetSpriteNum)
        {
            SetSpriteNum();
        }

        Shift(Curve(t - 0.5f) * m_kNumScaleY * 2 - m_kNumScaleY);
    }

    private float Curve(float t) => m_AnimCurve?.Evaluate(t) ?? t;

    private void Shift(float up)
    {
        for (var i = 0; i < m_kSpriteNum.Length; i++)
        {
            m_kSpriteNum[i].Transform.LocalPosition = m_kNumPos[i] + new Vector3(0, up, 0);
        }
    }
}

/// <summary>Shows texts one after the other, each sliding through the label's place.</summary>
public class RollText : Component
{
    [Layout] public UILabel m_kLabel;

    /// <summary>Seconds for each text.</summary>
    [Layout] public float m_kTime;

    [Layout(Optional = true)] public ValueCurve? m_Curve;

    private List<string>? mContents = [];
    private float timer;
    private float m_kLabelDistance;
    private Vector3 m_kLabPos;

    public void SetData(List<string>? data, Color color)
    {
        if (m_kLabel.OrNull() is { } label)
        {
            label.color = color;
        }

        mContents = data;
        timer = 0;
    }

    public bool Showing() => mContents is not null;

    protected override void OnFirstFrame()
    {
        if (m_kLabel.OrNull() is { } label)
        {
            var half = label.height * 0.5f + (Owner.Get<UIDrawPanel>()?.ShiftedClipArea.W ?? 0) * 0.5f;
            m_kLabPos = label.Transform.LocalPosition with { Y = -half };
            m_kLabelDistance = half * 2;
        }
    }

    protected override void OnEveryFrame()
    {
        if (mContents is not { } texts || m_kLabel.OrNull() is not { } label)
        {
            return;
        }

        timer += FrameTime.Delta;
        if (timer >= m_kTime * texts.Count)
        {
            mContents = null;
            return;
        }

        var at = timer / m_kTime;
        label.text = texts[(int)at];
        var part = at - (int)at;
        label.Transform.LocalPosition = m_kLabPos + new Vector3(0, (m_Curve?.Evaluate(part) ?? part) * m_kLabelDistance, 0);
    }
}
