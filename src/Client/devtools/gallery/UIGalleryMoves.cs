/*
 * Shows pieces that react to touch or that steer others. OnFirstFrame writes the captions,
 * connects the handlers and calls Wire for the links between objects. From then on OnEveryFrame
 * turns the clock into one value between 0 and 1 and drives darkness, transparency, tint, clipping
 * and fade with it. Mark keeps its state in _isMarked and flips it at each tap.
 */
using Engine;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>The gallery's pieces that answer a finger, or move, colour and switch others.</summary>
public class UIGalleryMoves : UIGalleryBoard
{
    /// <summary>
    /// Speed of the sine in OnEveryFrame: one full swing takes 2π / 2, about 3.14 units of
    /// FrameTime.Now.
    /// </summary>
    private const float Breath = 2;

    [Layout] public UILabel[] m_kCaptions = [];
    [Layout] public SceneObject m_kPressed;
    [Layout] public UIButtonArrayItem[] m_kKeys = [];
    [Layout] public CP_ButtonSelect m_kMarked;
    [Layout] public SceneObject m_kSeal;
    [Layout] public SceneObject m_kFound;
    [Layout] public UIWidgetColorCtrl m_kDark;
    [Layout] public CPWidgetAlphaController m_kClear;
    [Layout] public WKitColorWrapper m_kTint;
    [Layout] public PanelFade m_kFade;
    [Layout] public PanelClippingControl m_kClip;
    [Layout] public SceneObject m_kSwitch;
    [Layout] public SceneObject m_kLeader;
    [Layout] public SceneObject m_kFollower;
    [Layout] public SceneObject m_kOpposite;
    [Layout] public SceneObject m_kLate;
    [Layout] public SceneObject m_kBar;

    private bool _isMarked;

    protected override void OnFirstFrame()
    {
        string[] captions =
        [
            Say("Grows", "按下放大"), Say("Rests for 3 s", "冷却3秒"), Say("A command", "发送指令"), Say("Hold me", "长按"),
            Say("Switch", "切换"), Say("A leader, its follower, its opposite, and one that comes late", "主体、跟随者、相反者、延迟者"),
            Say("One comes after 3 s, one moves again; three keep to the bar", "一个3秒后出现，一个再次播放；三个沿横条对齐"),
        ];
        foreach (var (label, caption) in m_kCaptions.Zip(captions))
        {
            label.text = caption;
        }

        // Caption 3 is "Hold me", so its place in the list above must stay the same; letting go
        // writes the old text back.
        EventListener.Get(m_kPressed).onLongPress = (_, isHeld) =>
            m_kCaptions[3].text = isHeld ? Say("Held", "按住中") : captions[3];
        foreach (var (number, key) in m_kKeys.Index())
        {
            key.SetParam("button_chain_up_tex");
            key.SetParam(number, (number + 1) * 10);
            // The chosen number is an index into m_kKeys. Every key is told whether it is the
            // chosen one, so the effect of the one before goes off.
            key.SetDealer(chosen => Array.ForEach(m_kKeys, other => other.SetFxState(other == m_kKeys[chosen])));
        }

        m_kMarked.SetContent(Say("Marked and darkened", "选中并变暗"));
        UIEventListener.Get(m_kMarked.Owner).onClick = _ => Mark();
        m_kDark.InitUI();
        UIEventListener.Get(m_kSwitch).onClick = _ => m_kLeader.SetActive(!m_kLeader.Active);
        Wire();
    }

    protected override void OnEveryFrame()
    {
        // Moves the sine from -1..1 to 0..1. In the middle, at 0.5, the clip is 20 + 70 = 90 wide;
        // it ranges from 20 to 160.
        var part = (1 + MathF.Sin(FrameTime.Now * Breath)) / 2;
        (m_kDark.m_fColor, m_kClear.m_fAlpha) = (part, part);
        m_kTint.SetColor(new Color(1, part, 1 - part));
        m_kClip.m_nSizeX = 20 + part * 140;
        // The fade starts anew whenever its object is found switched off. The object goes on
        // first, and the turn back waits for another frame.
        if (!m_kFade.Owner.Active)
        {
            m_kFade.Owner.SetActive(true);
            m_kFade.SetTextureAlpha(true);
        }
        else if (part > 0.999f)
        {
            // Near the peak this can hold for several frames in a row, so the call may be
            // repeated.
            m_kFade.SetTextureAlpha(false);
        }
    }

    /// <summary>A layout can't name several things at once.</summary>
    private void Wire()
    {
        m_kLeader.Get<StateFollower>()!.m_kFollowers = [m_kFollower];
        // Both events get the same object, since it has to change when the leader goes on and when
        // it goes off.
        var change = m_kLeader.Get<SetActiveOnStateChange>()!;
        (change.m_kOnEnableThing, change.m_kOnDisableThing) = ([m_kOpposite], [m_kOpposite]);

        // Its star shows only near the middle of the panel.
        var hide = m_kSeal.Get<ItemHide>()!;
        // The range is 60 of the panel's own units, turned into world units by the x scale: with a
        // scale of 0.5 it is 30. M11 is that scale only while the panel isn't rotated.
        hide.SetChild(m_kFound);
        (hide.tagert, hide.m_fRangX) = (m_kSeal.Transform.Position, m_kSeal.Transform.ToWorld.M11 * 60);
    }

    private void Mark()
    {
        _isMarked = !_isMarked;
        m_kMarked.SetSelect(_isMarked);
        m_kMarked.SetDark(_isMarked);
    }
}
