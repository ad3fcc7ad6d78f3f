using Engine;

namespace Client;

/// <summary>The icon of a passive skill.</summary>
public class UICardPassiveSkillItem : Component
{
    public void SetSkillID(int nSkillID) => Unfinished.Request();
}
