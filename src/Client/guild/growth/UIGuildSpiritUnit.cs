using Engine;
using Shared;

namespace Client;

/// <summary>Shows what the skill of a whole troop is.</summary>
public class UIGuildSpiritUnit : UICavernGuide
{
    protected override GUIDE_TYPE Guide => GUIDE_TYPE.GT_GuildSpiritUnit;

    protected override bool Take(int step, SceneObject button)
    {
        if (step > 0)
        {
            return true;
        }

        var skills = Scenes.All<UIUnitSkill>().FirstOrDefault();
        skills?.OnGuideClick();
        return skills is not null;
    }
}
