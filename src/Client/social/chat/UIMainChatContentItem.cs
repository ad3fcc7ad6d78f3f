using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One line of the chat strip. A tap on a line with an attachment shows what is attached.</summary>
public class UIMainChatContentItem : Component
{
    [Layout] public UILabel m_kLabContent;
    [Layout] public UIPicture m_kTexFaceIcon;
    [Layout] public BoxCollider m_kCollider;

    public ChatMessage? m_kInfo;
    public float m_fOffsetY;

    private const int Gap = 7;
    private const int BehindTitle = 75;

    public void SetData(ChatMessage kInfo)
    {
        SYSChat chat = SYSChat.Instance();
        m_kInfo = kInfo;
        string text = chat.FormatMsg(kInfo.m_extraInfo);
        string face = chat.GetFaceNameInMsg(text);
        m_kTexFaceIcon.Owner.SetActive(face.Length > 0);
        if (face.Length > 0)
        {
            chat.GetFacePosByLabel(text, m_kLabContent, out Vector3 place, out text);
            m_kTexFaceIcon.Transform.LocalPosition = m_kLabContent.Transform.LocalPosition + new Vector3(place.X, -place.Y, 0);
            RenderUtility.LoadUITextureColored(m_kTexFaceIcon, chat.GetFacePath(face), true);
        }

        m_kLabContent.text = ChatAttachment.Coloured(kInfo.m_extraInfo, text, false);
        m_kLabContent.UpdateWKitText();
        m_fOffsetY = m_kLabContent.height + Gap;
        m_kCollider.Enabled = ChatAttachment.Is(kInfo.m_extraInfo);
        string title = chat.GetChatTitleAndColor((EChatMsgType)kInfo.m_extraInfo.iChatType, out _, out _, null);
        m_kCollider.Centre = new Vector3(m_kLabContent.Measure(title).X + BehindTitle, 0, 0);
    }

    protected override void OnFirstFrame() =>
        UIEventListener.Get(m_kCollider.Owner).onClick = _ => ChatAttachment.Open(m_kInfo!.m_extraInfo, 1);
}
