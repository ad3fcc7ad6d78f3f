using System.Collections;
using Engine;

namespace Client;

/// <summary>A view of the war's window. It comes and goes with a motion, and takes taps only while it stands.</summary>
public abstract class UIGuildWarView : Component
{
    [Layout] public ClipPlayer m_kPanelAnimation;

    /// <summary>The clips with which it comes and goes.</summary>
    public string[] m_kEnterAni = new string[2];

    public UIPanelSwitch? m_kPanelSwitch;

    protected static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    /// <summary>The window calls this and <see cref="OnClose"/> by name.</summary>
    public virtual void OnOpen() => RunRoutine(Play(0));

    public void OnClose() => RunRoutine(Play(1));

    public void DisableColldier() => m_kPanelSwitch.OrNull()?.SetCollider(false);

    public void EnableColldier() => m_kPanelSwitch.OrNull()?.SetCollider(true);

    protected override void OnCreated()
    {
        m_kPanelSwitch = Owner.Get<UIPanelSwitch>();
        m_kEnterAni = [.. m_kPanelAnimation.States.Take(2).Select(static clip => clip.Name)];
    }

    /// <summary>A motion that was cut off leaves no view without taps.</summary>
    protected override void OnSwitchedOn() => EnableColldier();

    private IEnumerator Play(int clip)
    {
        if (m_kEnterAni.ElementAtOrDefault(clip) is { } name)
        {
            m_kPanelAnimation.Play(name);
        }

        DisableColldier();
        while (m_kPanelAnimation.IsPlaying())
        {
            yield return null;
        }

        if (clip == 0)
        {
            EnableColldier();
        }
    }
}
