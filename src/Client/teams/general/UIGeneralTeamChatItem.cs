using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A line of the team's talk. A tap shows what it brings along.</summary>
public class UIGeneralTeamChatItem : Component
{
    private const int Gap = 5, BehindTitle = 75, FaceRise = 5, TipDepth = 10;

    [Layout] public SceneObject m_kPanelChat;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UIPicture m_kTexFaceIcon;
    [Layout] public BoxCollider m_kCollider;

    public ChatMessage? m_kInfo;
    public float m_fOffsetY;

    private static SYSChat Chat => SYSChat.Instance();

    public Vector3 GetOffset() => new(0, m_fOffsetY, 0);

    public Vector3 GetOneLineOffset() => new(0, m_kLabContent.fontSize, 0);

    public void SetData(ChatMessage? rInfo)
    {
        Owner.SetActive(true);
        m_kLabContent.text = "";
        m_kTexFaceIcon.Owner.SetActive(false);
        m_kInfo = rInfo;
        if (rInfo?.m_extraInfo is not { strContent.Length: > 0 } said)
        {
            return;
        }

        var text = Chat.FormatMsg(said);
        if (Chat.GetFaceNameInMsg(text) is { Length: > 0 } face)
        {
            Chat.GetFacePosByLabel(text, m_kLabContent, out var place, out text);
            m_kTexFaceIcon.Transform.LocalPosition = m_kLabContent.Transform.LocalPosition
                + new Vector3(place.X, FaceRise - place.Y, 0);
            RenderUtility.LoadUITextureColored(m_kTexFaceIcon, Chat.GetFacePath(face), true);
            m_kTexFaceIcon.Owner.SetActive(true);
        }

        m_kLabContent.text = ChatAttachment.Coloured(said, text, false);
        m_kLabContent.UpdateWKitText();
        m_fOffsetY = m_kLabContent.height + Gap;
        m_kCollider.Enabled = ChatAttachment.Is(said);
        if (m_kCollider.Enabled)
        {
            var title = Chat.GetChatTitleAndColor((EChatMsgType)said.iChatType, out _, out _, null);
            m_kCollider.Centre = new Vector3(m_kLabContent.Measure(title).X + BehindTitle, 0, 0);
        }
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kCollider.Owner).onClick = _ =>
    {
        if (m_kInfo is { } shown)
        {
            ChatAttachment.Open(shown.m_extraInfo, TipDepth);
        }
    };
}
