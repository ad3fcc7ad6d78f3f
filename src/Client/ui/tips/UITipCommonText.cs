using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A title and a text. A long text scrolls.</summary>
public class UITipCommonText : Component
{
    [Layout] public UILabel m_kLabContent;
    [Layout] public UIWidget m_kSprBg;
    [Layout] public SceneObject m_kObjTitle;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kUnLock;
    [Layout] public UIWidget[] m_kArrTitleTex = [];
    [Layout] public UIWidget m_kTexLine;

    /// <summary>The scroll view that holds the text.</summary>
    [Layout] public UIDrawPanel m_kPanel;

    [Layout] public float m_fBgWidth = 350;
    [Layout] public float m_fMaxHight = 380;
    [Layout] public float m_fMinHight = 150;

    private ETipType m_eType;

    /// <summary>Widths of background, line, text, and where text and ornaments begin.</summary>
    private static readonly Dictionary<ETipType, (int Background, int Line, int Text, int TextX, int OrnamentX)> _widths = new()
    {
        [ETipType.ETT_Text] = (350, 320, 325, -160, 140),
        [ETipType.ETT_Skill] = (505, 480, 485, -240, 215),
    };

    public void SetData(TipTextData data)
    {
        m_eType = data.eType;
        if (_widths.TryGetValue(m_eType, out var width))
        {
            m_fBgWidth = width.Background;
            m_kTexLine.SetSize(width.Line, 2);
            m_kLabContent.Transform.LocalPosition = new Vector3(width.TextX, 0, 0);
            m_kLabContent.width = width.Text;
            if (m_kArrTitleTex.Length >= 2)
            {
                m_kArrTitleTex[0].Transform.LocalPosition = new Vector3(-width.OrnamentX, 18, 0);
                m_kArrTitleTex[1].Transform.LocalPosition = new Vector3(width.OrnamentX, 18, 0);
            }
        }

        m_kLabTitle.text = data.strTitle;
        m_kLabContent.text = data.strContent;
        m_kUnLock.text = data.strUnlock;
        Owner.SetActive(true);
        ResetSprBgSize();
    }

    public bool IsShow() => Owner.Active;

    /// <summary>Fits background, title and scrolling to the text.</summary>
    public void ResetSprBgSize()
    {
        float height = m_kLabContent.height;
        var scroll = m_kPanel.Owner.Get<UIScrollArea>()!;
        scroll.Enabled = height > m_fMaxHight;
        if (scroll.Enabled)
        {
            m_kPanel.ClipArea = new Vector4(0, 0, m_fBgWidth, m_fMaxHight);
            scroll.ResetPosition();
            height = m_fMaxHight;
        }
        else if (height < m_fMinHight)
        {
            m_kLabContent.Transform.LocalPosition =
                m_kLabContent.Transform.LocalPosition with { Y = (m_fMinHight - height) * 0.5f };
            height = m_fMinHight;
        }

        if (m_kPanel.Transform.Parent?.Owner.Get<BoxCollider>() is { } dragArea)
        {
            dragArea.Size = new Vector3(m_kLabContent.width, height, 1);
        }

        m_kObjTitle.Transform.LocalPosition = new Vector3(0, height * 0.5f + 40, 0);
        var foot = m_kUnLock.text.Length > 0 ? m_kUnLock.height : 0;
        m_kUnLock.Transform.LocalPosition = new Vector3(0, -(height + foot) * 0.5f, 0);
        m_kSprBg.Transform.LocalPosition = new Vector3(0, 30 - foot * 0.5f, 0);
        m_kSprBg.SetSize((int)m_fBgWidth, (int)height + 90 + foot);
    }
}
