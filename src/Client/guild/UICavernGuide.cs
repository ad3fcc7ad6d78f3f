using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A guide of three steps. Each has a button of its own, under which the dark leaves a hole;
/// the last one ends it.
/// </summary>
public abstract class UICavernGuide : Component
{
    [Layout] public SceneObject m_kFirstBtn;
    [Layout] public SceneObject m_kSecondBtn;
    [Layout] public SceneObject m_kThirdBtn;

    /// <summary>The holes of the three steps.</summary>
    protected UICavern? fstCa, sndCa, trdCa;

    protected abstract GUIDE_TYPE Guide { get; }

    private SceneObject[] Buttons => [m_kFirstBtn, m_kSecondBtn, m_kThirdBtn];

    /// <summary>Does what a step shows; false leaves the guide at it.</summary>
    protected abstract bool Take(int step, SceneObject button);

    protected override void OnCreated()
    {
        (fstCa, sndCa, trdCa) =
            (m_kFirstBtn.GetBelow<UICavern>(true), m_kSecondBtn.GetBelow<UICavern>(true), m_kThirdBtn.GetBelow<UICavern>(true));
        foreach (var (step, button) in Buttons.Index())
        {
            UIEventListener.Get(button).onClick = pressed => Press(step, pressed);
            button.SetActive(step == 0);
        }
    }

    protected override void OnFirstFrame() => fstCa.OrNull()?.DoCavern();

    private void Press(int step, SceneObject button)
    {
        if (!Take(step, button))
        {
            return;
        }

        if (step == Buttons.Length - 1)
        {
            UIGuideManager.Report(Guide);
            Scenes.Destroy(Owner);
            return;
        }

        Buttons[step].SetActive(false);
        Buttons[step + 1].SetActive(true);
        (step == 0 ? sndCa : trdCa).OrNull()?.DoCavern();
    }
}
