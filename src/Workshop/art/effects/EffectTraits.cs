using System.Numerics;
using Client;
using Engine;

namespace Workshop;

/// <summary>Words of content/art/effects.tsv that say how a whole effect behaves. They work on its finished pieces.</summary>
public static class EffectTraits
{
    public static readonly Dictionary<string, Action<TemplateNode, Words>> All = new()
    {
        ["shake"] = (root, words) => root.Add(nameof(FxShakeCamera)).Set(nameof(FxShake.Delay), words.Number("after", 0)),
        ["sound"] = (root, words) => root.Add(nameof(SoundSource)).Set(nameof(SoundSource.Clip), new AssetName(words[0])),
        ["ends"] = (root, words) => root.Add(nameof(DestroySelfAfterTime)).Set("timeToHide", words.Value(0)),
        ["lasts"] = Lasts,
        ["marching"] = (root, words) => Emitters(root).First()
            .Set(nameof(Emitter.Rate), 0f).Set(nameof(Emitter.Burst), 0).Set(nameof(Emitter.PerMetre), words.Value(0)),
        ["range"] = Range,
        ["lobbed"] = Lobbed,
        ["flies"] = Flies,
    };

    static IEnumerable<TemplatePart> Emitters(TemplateNode node) =>
        node.Parts.Where(part => part.Type == nameof(Emitter)).Concat(node.Children.SelectMany(Emitters));

    static T? Read<T>(TemplatePart part, string field) =>
        part.Fields.LastOrDefault(set => set.Name == field).Value is T value ? value : default;

    /// <summary>
    /// <c>lasts SECONDS</c>: its pieces throw for that long, and it switches itself off when the last particle is gone.
    /// </summary>
    static void Lasts(TemplateNode root, Words words)
    {
        float seconds = words.Value(0), end = 0;
        foreach (var emitter in Emitters(root))
        {
            bool repeats = Read<bool>(emitter, nameof(Emitter.Loop)), flows = Read<float>(emitter, nameof(Emitter.Rate)) > 0;
            float life = Read<Vector2>(emitter, nameof(Emitter.Life)).Y;
            if (flows)
            {
                emitter.Set(nameof(Emitter.Duration), MathF.Max(seconds, .01f)).Set(nameof(Emitter.Loop), false);
            }

            if (repeats)
            {
                emitter.Set(nameof(Emitter.Rounds), 1 + (int)(seconds / Read<float>(emitter, nameof(Emitter.Duration))));
            }

            end = MathF.Max(end, Read<float>(emitter, nameof(Emitter.Delay)) + life + (flows || repeats ? seconds : 0));
        }

        root.Add(nameof(HideSelfAfterTime)).Set(nameof(HideSelfAfterTime.timeToHide), end);
    }

    /// <summary>A circle that the game scales to a range; <c>range target</c> one whose colour it also chooses.</summary>
    static void Range(TemplateNode root, Words words)
    {
        const float RimOfThePicture = 30 / 32f;
        var circle = root.Children[0];
        circle.Scale = Vector3.One / SkillTargetCircle.scaleNormal / RimOfThePicture;
        if (words.Count > 0)
        {
            root.Add(nameof(SkillTargetCircle)).Set(nameof(SkillTargetCircle.m_kObjRound), circle);
        }
    }

    /// <summary><c>lobbed SECONDS high=METRES</c>: the shot of an engine.</summary>
    static void Lobbed(TemplateNode root, Words words) => root.Add(nameof(CurveAnimAffector))
        .Set(nameof(CurveAnimAffector.m_duration), words.Value(0))
        .Set(nameof(CurveAnimAffector.m_yCurve), new ValueCurve(new(0, 0, 4, 4), new(.5f, 1), new(1, 0, -4, -4)))
        .Set(nameof(CurveAnimAffector.m_yCurveScale), words.Number("high", 1));

    /// <summary>The pieces in "Shot" fly from the caster to the target, where those in "Hit" go off.</summary>
    static void Flies(TemplateNode root, Words words)
    {
        const int Steps = 10;
        root.Add(nameof(BezierCurve)).Set(nameof(BezierCurve.smoothness), Steps)
            .Set(nameof(BezierCurve.m_kShoot), root.Children.Find(child => child.Name == "Shot"))
            .Set(nameof(BezierCurve.m_kBoom), root.Children.Find(child => child.Name == "Hit"));
    }
}
