using System.Numerics;
using Client;
using Engine;
using Shared;

namespace Workshop;

/// <summary>
/// Puts the objects of a town together: what stands there, its people, its ways out,
/// and what the game looks for.
/// </summary>
public static class TownTemplate
{
    /// <summary>From higher up than the camera's own height, the street is seen and not only its people.</summary>
    const float CameraHeight = 4.1f,
        LampsApart = 5.5f;

    public static Template Of(SceneVariant scene, TownMeshes meshes)
    {
        var (town, folder, time) = (meshes.Town, TownMaker.FolderOf(scene.Text), scene.IsNight ? "night" : "day");
        var look = TownMaker.Common + time;
        var root = new TemplateNode(scene.Name);
        SceneTemplate.AirOf(scene).Fill(root.Add(new TemplateNode("Light")).Add(nameof(SceneSettings)));
        SceneTemplate.Objects(root, [.. scene.Lines]);
        var ground = root.Add(new TemplateNode("Ground") { Layer = (int)EnumDefines.ELayer.CityTerrainPick });
        Box(ground, new Vector3(400, .2f, 400), -.1f);
        ground.Add(nameof(WalkArea)).Set(nameof(WalkArea.Outline), town.Outline)
            .Set(nameof(WalkArea.Blocks), town.Blocks.ToArray()).Set(nameof(WalkArea.Margin), Town.Margin)
            .Set(nameof(WalkArea.Arches), town.Arches.ToArray()).Set(nameof(WalkArea.ArchHeight), Street.BridgeHeight);
        for (int plot = 0; plot < TownMeshes.Plots; plot++)
        {
            Show(ground, $"{folder}plot{plot}", look);
        }

        Show(ground, folder + "water", TownMaker.Common + "water");
        Show(ground, TownMaker.Common + "shadow", $"{folder}shadow_{time}").Position = town.Middle;
        var festive = Show(root, folder + "festive", look);
        if (scene.IsNight)
        {
            Show(root, folder + "halos", TownMaker.LookOf(EffectPieces.All["glow"]));
            Show(festive, folder + "festive_halos", TownMaker.LookOf(EffectPieces.All["glow"]));
            Lamps(root.Add(new TemplateNode("Lamps")), town);
            var sky = root.Add(new TemplateNode("SkyLanterns"));
            sky.Add(nameof(UIKM)).Set(nameof(UIKM.m_kItems),
                new[] { SkyLantern(sky, "sky0", look), SkyLantern(sky, "sky1", look) });
        }

        if (scene.Lines.Any(line => line.What == "camera" && line.Words.Option("fixed") == ""))
        {
            ForWalkers(root, scene, festive, look);
        }

        foreach (var line in scene.Lines)
        {
            Place(root, line);
        }

        return new Template(root);
    }

    /// <summary>
    /// What a place needs in which players walk.
    /// One that is only looked at has <c>fixed=yes</c> on its camera.
    /// </summary>
    static void ForWalkers(TemplateNode root, SceneVariant scene, TemplateNode festive, string look)
    {
        root.Add(new TemplateNode(nameof(City))).Add(nameof(City))
            .Set(nameof(City.m_kHolidayObject), scene.IsFestive ? null : festive);
        var river = root.Add(new TemplateNode("OnTheRiver"));
        var floating = Show(river, TownMaker.Common + (scene.IsNight ? "lotus" : "duck"), look);
        floating.Add(nameof(LianHuaDengMoving));
        river.Add(nameof(UILianHuaDeng)).Set(nameof(UILianHuaDeng.m_kItem), floating);

        Trigger(root.Add(new TemplateNode("View")), new Vector3(400, 20, 400), nameof(CP_CameraTrigger))
            .Set(nameof(CP_CameraTrigger.m_fCameraTargetYRot), 0f).Set(nameof(CP_CameraTrigger.m_fTargetMaxHeight), CameraHeight)
            .Set(nameof(CP_CameraTrigger.m_fTargetMinHeight), 2.6f);
        GiftBoxes(root.Add(new TemplateNode("GiftBoxes")));
    }

    /// <summary><c>way x z map=3</c> leads to another map, <c>folk x z facing who=guard</c> stands about,
    /// a <c>stroller</c> walks up and down,
    /// <c>air x z petals</c> is a piece of an effect, which "in=" gives to an object.</summary>
    static void Place(TemplateNode root, SceneLine line)
    {
        var words = line.Words;
        TemplateNode Node(float facing) => root.Add(SceneTemplate.Placed(new TemplateNode(words.Name),
            new Spot(words.Value(0), words.Number("y", 0), words.Value(1), facing, 1)));
        switch (words.Name)
        {
            case "way":
                Trigger(Node(0), new Vector3(words.Number("wide", 1) * 2, 4, words.Number("deep", 1) * 2), nameof(CP_AreaTrigger))
                    .Set(nameof(CP_AreaTrigger.m_iChangeMapID), (int)words.Number("map", 0));
                break;
            case "folk" or "stroller":
                var person = Node(words.Value(2));
                person.Scale = new Vector3(words.Number("size", 1));
                person.Add(nameof(BakedDrawable))
                    .Set(nameof(BakedDrawable.Model), new AssetName("City/folk_" + words.Option("who")))
                    .Set(nameof(BakedDrawable.SharedMaterials), new[] { new AssetName("City/figure") })
                    .Set(nameof(BakedDrawable.Speed), 1 + .2f * MathF.Sin(words.Value(0) * 5 + words.Value(1)));
                if (words.Name == "stroller")
                {
                    Stroll(person, words.Number("way", 6));
                }

                break;
            case "air":
                Emit(root.Children.Find(child => child.Name == words.Option("in")) ?? Node(0), words[2], words);
                break;
            case "brazier":
                Emit(Node(0), "fire", new Words("fire size=.7 wide=.7 rate=.6")).Position = new Vector3(0, 1.3f, 0);
                break;
            case "camera":
                root.Add(SceneTemplate.CameraOf(words));
                break;
            case not ("walk" or "light" or "ground" or "object") when TownThings.Find(words.Name) is null:
                throw new InvalidDataException($"{line.Where}: there is no thing \"{words.Name}\"");
        }
    }

    static TemplateNode Emit(TemplateNode parent, string name, Words words)
    {
        var (piece, emitter) = (EffectPieces.All[name], parent.Add(new TemplateNode(name)));
        piece.Fill(emitter, words, 1);
        emitter.Parts[0].Set(nameof(Emitter.SharedMaterials), new[] { new AssetName(TownMaker.LookOf(piece)) })
            .Set(nameof(Emitter.CastsShadow), false);
        return emitter;
    }

    /// <summary>Straight on, half a turn to the right, and the same again.</summary>
    static void Stroll(TemplateNode person, float way)
    {
        const float Pace = .02f;
        const int HalfTurn = 180;
        int straight = (int)(way / Pace),
            round = 2 * (straight + HalfTurn);
        person.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.Default), new AssetName("Clips/walk"))
            .Set(nameof(ClipPlayer.AutoPlay), true);
        person.Add(nameof(GuildNpcAI)).Set(nameof(GuildNpcAI.fSpeed), Pace).Set(nameof(GuildNpcAI.fRightSpeed), 180f / HalfTurn)
            .Set(nameof(GuildNpcAI.nStepThreeDistance), straight).Set(nameof(GuildNpcAI.nStepFourDistance), straight + HalfTurn)
            .Set(nameof(GuildNpcAI.nStepFiveDistance), round - HalfTurn).Set(nameof(GuildNpcAI.nStepSixDistance), round)
            .Set(nameof(GuildNpcAI.nStepMax), round);
    }

    static TemplateNode Show(TemplateNode parent, string mesh, string material)
    {
        var node = parent.Add(new TemplateNode(mesh[(mesh.LastIndexOf('/') + 1)..]));
        node.Add(nameof(MeshDrawable))
            .Set(nameof(MeshDrawable.Mesh), new AssetName(mesh))
            .Set(nameof(MeshDrawable.SharedMaterials), new[] { new AssetName(material) })
            .Set(nameof(MeshDrawable.CastsShadow), false);
        return node;
    }

    static TemplatePart Box(TemplateNode node, Vector3 size, float middle) =>
        node.Add(nameof(BoxCollider)).Set(nameof(BoxCollider.Size), size)
            .Set(nameof(BoxCollider.Centre), new Vector3(0, middle, 0));

    static TemplatePart Trigger(TemplateNode node, Vector3 size, string component)
    {
        Box(node, size, 0).Set(nameof(BoxCollider.IsTrigger), true);
        return node.Add(component);
    }

    /// <summary>Streets and walls have their light baked in. A few lanterns light the people and the water too.</summary>
    static void Lamps(TemplateNode lamps, Town town)
    {
        foreach (var place in Town.LightsOf(town.Standing).Where(light => light is { IsLantern: true, Place.Y: < 4 })
            .Select(light => FaceMesh.Place(light.Place)))
        {
            if (lamps.Children.TrueForAll(other => Vector3.Distance(other.Position, place) > LampsApart))
            {
                lamps.Add(new TemplateNode("Lamp") { Position = place }).Add(nameof(Lamp))
                    .Set(nameof(Lamp.Light), new Color(1.4f, .82f, .34f)).Set(nameof(Lamp.Reach), 11f);
            }
        }
    }

    static TemplateNode SkyLantern(TemplateNode sky, string mesh, string look)
    {
        var lantern = Show(sky, TownMaker.Common + mesh, look);
        lantern.Add(nameof(KMMoving)).Set(nameof(KMMoving.direct), new Vector3(-.7f, 1, 1.6f));
        return lantern;
    }

    static void GiftBoxes(TemplateNode boxes)
    {
        var item = boxes.Add(new TemplateNode("Item_GiftBox") { Tag = CityHelper.NpcTag, Active = false });
        Box(item, new Vector3(1.4f), .7f);
        var person = item.Add(nameof(CP_ConversationNpc));
        item.Add(nameof(CityGiftBoxItem)).Set(nameof(CityGiftBoxItem.m_kScriptNPC), person);
        boxes.Add(nameof(CityGiftBox)).Set(nameof(CityGiftBox.m_kItem), item);
    }
}
