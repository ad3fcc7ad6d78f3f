using Engine;

namespace Client;

/// <summary>What a lesson in the school has brought.</summary>
public class UISchoolFinish : Component
{
    public void RefreshCardDetail(int nGuid, int nSkillID, Card? kCard) => Unfinished.Request();
    public float GetrelativeSizeY() => 0;
}
