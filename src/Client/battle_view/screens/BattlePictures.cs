using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>Pictures, portraits and effects as the battle's screens put them up.</summary>
internal static class BattlePictures
{
    private const string Nothing = "UI/Bg/Transparent";

    public static bool Load(UIPicture picture, string? path) =>
        RenderUtility.LoadUITextureColoredORDefult(picture, string.IsNullOrEmpty(path) ? Nothing : path, Nothing, true);

    /// <summary>A general's small head; the picture stays as it is when he has none.</summary>
    public static void LoadHead(UIPicture picture, int card)
    {
        if (CSVUtility.GetWarriorBitIconPortrait(card, 0) is var path and not "none")
        {
            Load(picture, path);
        }
    }

    /// <summary>A portrait that leaves touches to what it stands on.</summary>
    public static UIPortraitById? AddPortrait(SceneObject parent, float scale, int card, int skill, int skin)
    {
        if (UICardFactory.GetUIPortraitById() is not { } portrait)
        {
            return null;
        }

        if (CSVLevelWarriors.Instance().GetItem(card) is { } warrior)
        {
            portrait.SetFakeCard(warrior.nQuality, warrior.strSprite, 0);
        }
        else
        {
            portrait.SetId(card, skill, null, skin);
        }

        MotorTools.AddChild(parent, portrait.Owner);
        portrait.Owner.SetActive(true);
        portrait.Transform.LocalScale = new(scale, scale, 1);
        portrait.Owner.GetBelow<BoxCollider>(true)?.Enabled = false;
        return portrait;
    }

    /// <summary>An effect among the widgets, in front of those up to the given depth.</summary>
    public static SceneObject? AddEffect(SceneObject parent, string path, int depth)
    {
        var effect = MotorTools.AddChild(parent, ResourceMgr.SyncLoadResource(path, true, false));
        effect?.SetLayerBelow(parent.Layer);
        UIManager.Instance().SetUICustomWidget(effect, depth);
        return effect;
    }

    /// <summary>Both sides' formations, with flames on the one that counters the other.</summary>
    public static void ShowFormations(UIPicture red, UIPicture blue, SceneObject redFlames, SceneObject blueFlames)
    {
        if (!SYSBattleSystem.Instance().CheckNeedShowFormation())
        {
            return;
        }

        var (own, other) = (BattleStateFormation.FormationOf(ESide.SIDE_Red), BattleStateFormation.FormationOf(ESide.SIDE_Blue));
        Load(red, own?.strIcon);
        Load(blue, other?.strIcon);
        var counter = SYSBattleSystem.Instance().GetFormationCounter(own?.id ?? 0, other?.id ?? 0);
        redFlames.SetActive(counter == 1);
        blueFlames.SetActive(counter == 2);
    }
}
