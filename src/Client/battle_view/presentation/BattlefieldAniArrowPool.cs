using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>Burning arrows, whose flames are a flipbook.</summary>
public class BattlefieldAniArrowPool : MissilePool
{
    public const float ARROW_LENGTH = 2.1f, ARROW_WIDTH = .3f;
    public const int ARROW_COUNT = UsualCount;
    public const string ARROW_RES = "Misc/Arrow_Fire";

    private const int mCol = 2, mRow = 8;
    private const float SecondsOfAPage = .0333f;

    private float _madeAt;

    protected override (float Length, float Width) Shape => (ARROW_LENGTH, ARROW_WIDTH);

    /// <summary>These arrows point to the left in their picture.</summary>
    private Rect Page => (int)((FrameTime.Now - _madeAt) / SecondsOfAPage) % (mCol * mRow) is var page
        ? new Rect(((page % mCol) + 1f) / mCol, (float)(page / mCol) / mRow, -1f / mCol, 1f / mRow)
        : default;

    public int ApplyArrow() => Take(Page);

    public override void UpdateArrowAvatar(int nArrowID, Vector3 kPosition, Vector3 kVel)
    {
        if (ArrowIDIsValid(nArrowID))
        {
            Paint(nArrowID, Page);
            base.UpdateArrowAvatar(nArrowID, kPosition, kVel);
        }
    }

    protected override void OnCreated()
    {
        (m_Speed, m_DurationDiff, _madeAt) = (1, .4f, FrameTime.Now);
        Build(ARROW_COUNT, ResourceMgr.SyncLoadMaterial(ARROW_RES, false));
    }
}
