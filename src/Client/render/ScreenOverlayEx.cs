using Engine;

namespace Client;

/// <summary>The folding screen that hides a battle while it is set up.</summary>
public class ScreenOverlayEx : Component
{
    /// <summary>Forward closes it.</summary>
    public void PlayAni(bool bForward)
    {
        foreach (var wing in Owner.GetAllBelow<ClipPlayer>(true))
        {
            wing.Owner.SetActive(true);
            wing.Play(bForward ? "UI_ScreenEffect2" : "UI_ScreenEffect");
        }
    }
}
