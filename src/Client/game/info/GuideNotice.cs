using System.Numerics;

namespace Client;

/// <summary>A queued notice of the guide.</summary>
public class GuideNotice
{
    public string? m_strTexName;
    public string? m_strTitleName;
    public string? m_strContent;
    public string? m_strVoice;

    /// <summary>From the middle of the screen; else at its left edge.</summary>
    public Vector2? m_kPlace;

    /// <summary>In seconds; short, for a line that comes in the middle of a war.</summary>
    public float m_fStay = 2;

    /// <summary>It leaves at once when this no longer holds.</summary>
    public Func<bool>? m_kWhile;

    /// <summary>Called once it is shown in full.</summary>
    public Action? m_kSaid;
}
