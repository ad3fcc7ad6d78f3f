using Engine;
using Widgets;

namespace Client;

/// <summary>The speech bubble beside a figure. It says a line of one of two lists, for a moment.</summary>
public class UINPCTalk : Component
{
    private const float SecondsShown = 3;
    private const float Silent = -1;

    [Layout] public SceneObject m_kObjContent;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UISprite m_kSpriteBg;

    private List<string>? m_kListNormalContent;
    private List<string>? m_kListSpContent;
    private MessageName m_kListener;
    private float m_fShowTime = Silent;

    public void SetData(List<string>? kNomarlList, List<string>? kSpList)
    {
        (m_kListNormalContent, m_kListSpContent) = (kNomarlList, kSpList);
        Owner.SetActive(true);
    }

    /// <summary>Lines separated by "|"; null leaves a list as it is.</summary>
    public void SetDataForLua(string? kNomarlList, string? kSpList) =>
        SetData(kNomarlList?.Split('|').ToList() ?? m_kListNormalContent, kSpList?.Split('|').ToList() ?? m_kListSpContent);

    /// <summary>Says a special line whenever that is broadcast.</summary>
    public void SetListener(MessageName kName)
    {
        m_kListener = kName;
        MessageHelper.AddListener(kName, ShowSpContent);
    }

    public void ShowContent(EContentType eType)
    {
        var lines =
            eType switch { EContentType.ECT_SP => m_kListSpContent, EContentType.ECT_Normal => m_kListNormalContent, _ => null };
        if (lines is { Count: > 0 } && lines[Chance.Range(0, lines.Count)] is { Length: > 0 } line)
        {
            m_kLabContent.text = line;
            m_kObjContent.SetActive(true);
            m_fShowTime = FrameTime.Now;
        }
    }

    public void ShowSpContent() => ShowContent(EContentType.ECT_SP);

    /// <summary>Scripts always get an ordinary line.</summary>
    public void ShowContentForLua(int eType) => ShowContent(EContentType.ECT_Normal);

    public bool IsContentShow() => m_kObjContent.Active;

    public void HideContent() => m_kObjContent.SetActive(false);

    protected override void OnEveryFrame()
    {
        if (m_fShowTime != Silent && FrameTime.Now >= m_fShowTime + SecondsShown)
        {
            m_fShowTime = Silent;
            HideContent();
        }
    }

    protected override void OnDestroyed()
    {
        if (m_kListener != 0)
        {
            MessageHelper.RemoveListener(m_kListener, ShowSpContent);
        }
    }
}
