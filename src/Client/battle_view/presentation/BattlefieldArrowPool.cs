using Engine;
using TVG;

namespace Client;

/// <summary>Ordinary arrows, in three colours.</summary>
public class BattlefieldArrowPool : MissilePool
{
    public enum eArrowColor { AC_RED, AC_BLUE, AC_Super, AC_All }

    public const float ARROW_LENGTH = 2.166f, ARROW_WIDTH = .27f;
    public const string UsualPicture = "Battlefield/default_arrow";

    /// <summary>Where each colour lies in the picture.</summary>
    private static readonly Rect[] _colours = [new(0, .5f, .5f, .5f), new(0, 0, .5f, .5f), new(.5f, 0, .5f, 1), new(0, 0, 1, 1)];

    /// <summary>For the next pool that is made.</summary>
    public static int ARROW_COUNT { get; set; } = UsualCount;
    public static string ARROW_RES { get; set; } = UsualPicture;

    protected override (float Length, float Width) Shape => (ARROW_LENGTH, ARROW_WIDTH);

    public int ApplyArrow(eArrowColor eClr) => Take(_colours[(int)eClr]);

    protected override void OnCreated()
    {
        m_Speed = .8f;
        Build(ARROW_COUNT, new Material(ResourceMgr.FindShader("Unlit/Transparent"))
        {
            MainTexture = ResourceMgr.SyncLoadTexture(ARROW_RES, false),
        });
    }
}
