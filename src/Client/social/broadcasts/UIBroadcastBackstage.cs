using System.Numerics;
using Engine;
using Widgets;
using static Client.SYSBroadcastSystem;

namespace Client;

/// <summary>
/// Moves the marquee behind the scenes, so that a text runs on while screens change.
/// What screens show follows it.
/// </summary>
public class UIBroadcastBackstage : Component
{
    /// <summary>Widths of the text a second.</summary>
    private const float Speed = 0.2f;

    [Layout] public UIDrawPanel m_kClipPanel;
    [Layout] public UILabel m_kText;

    private float HalfClip => m_kClipPanel.ClipArea.Z / 2;

    private float TextWidth => m_kText.width * m_kText.Transform.LocalScale.X;

    public void OutUpdate()
    {
        if (BroadcastDataSingleton.isChangeBroadcastType)
        {
            BroadcastDataSingleton.isChangeBroadcastType = false;
            setPosition(new Vector3(-HalfClip - TextWidth, 0, 0));
            BroadcastDataSingleton.SetActive(false);
        }

        if (!isTextOutOfRange())
        {
            BroadcastDataSingleton.SetActive(true);
            setPosition(new Vector3(m_kText.Transform.LocalPosition.X - FrameTime.ReadingDelta * Speed * m_kText.width, 0, 0));
        }
        else if (SYSBroadcastSystem.Instance().PopOneBroadcastText(out var text, BroadcastDataSingleton.curBroadcastType))
        {
            m_kText.text = text;
            BroadcastDataSingleton.SetText(text);
            setPosition(new Vector3(HalfClip, 0, 0));
            BroadcastDataSingleton.SetActive(true);
        }
        else
        {
            BroadcastDataSingleton.SetActive(false);
        }
    }

    /// <summary>An empty text has no width to travel by, and would never leave.</summary>
    public bool isTextOutOfRange() => m_kText.text.Length == 0 || -m_kText.Transform.LocalPosition.X > TextWidth + HalfClip;

    public void setPosition(Vector3 pos)
    {
        m_kText.Transform.LocalPosition = pos;
        BroadcastDataSingleton.SetTextPos(pos);
    }

    /// <summary>What the marquee shows. Each value has a counter of its changes.</summary>
    public static class BroadcastDataSingleton
    {
        public static bool isChangeBroadcastType;
        public static EBroadcastSceneType curBroadcastType;

        private static bool m_bActive;
        private static int m_nActiveDirtyflag = 1;
        private static string m_kText = "";
        private static int m_nTextDirtyflag = 1;
        private static Vector3 kTextPos;
        private static int m_nPosDirtyflag = 1;

        public static bool GetActive() => m_bActive;

        public static int GetActiveDirtyflag() => m_nActiveDirtyflag;

        public static string GetText() => m_kText;

        public static int GetTextDirtyflag() => m_nTextDirtyflag;

        public static Vector3 GetTextPos() => kTextPos;

        public static int GetPosDirtyflag() => m_nPosDirtyflag;

        public static void SetActive(bool active)
        {
            if (m_bActive != active)
            {
                m_bActive = active;
                changeActiveDirtyflag();
            }
        }

        public static void SetText(string text)
        {
            m_kText = text;
            changeTextDirtyflag();
        }

        public static void SetTextPos(Vector3 pos)
        {
            kTextPos = pos;
            changePosDirtyflag();
        }

        public static void changeActiveDirtyflag() => m_nActiveDirtyflag++;

        public static void changeTextDirtyflag() => m_nTextDirtyflag++;

        public static void changePosDirtyflag() => m_nPosDirtyflag++;

        /// <summary>Cuts short what runs now.</summary>
        public static void OnChangeBroadcastType(EBroadcastSceneType eType) =>
            (curBroadcastType, isChangeBroadcastType) = (eType, true);
    }
}
