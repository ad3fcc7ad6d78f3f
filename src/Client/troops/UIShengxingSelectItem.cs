using System.Numerics;
using Engine;

namespace Client;

/// <summary>An item of a carousel, which grows as it nears the middle.</summary>
public class UIShengxingSelectItem : Component
{
    private const float OutOfSight = 2;
    private const float FullSizeWithin = 0.1f;
    private const float SmallestFrom = 0.25f;

    [Layout] public SceneObject tagert;
    [Layout] public SceneObject FX_Move;
    [Layout] public SceneObject FX_Static;

    public void PlayFX() => ShowMoving(true);

    protected override void OnCreated() => ShowMoving(false);

    protected override void OnEveryFrame()
    {
        var distance = MathF.Abs(Transform.Position.X - tagert.Transform.Position.X);
        if (distance < OutOfSight)
        {
            var size = 1 - (distance < FullSizeWithin ? 0 : MathF.Min(distance, SmallestFrom));
            Transform.LocalScale = new Vector3(size, size, 1);
        }
    }

    private void ShowMoving(bool moving)
    {
        FX_Move.SetActive(moving);
        FX_Static.SetActive(!moving);
    }
}
