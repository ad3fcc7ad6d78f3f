using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>Light and air of the scenes, by the word of their "light" line.</summary>
public static class SceneLights
{
    public sealed record Air(Vector3 TowardsSun, Action<TemplatePart> Fill);

    static Color Hex(uint hex) => new Color32((byte)(hex >> 16), (byte)(hex >> 8), (byte)hex);

    public static readonly Dictionary<string, Air> All = new()
    {
        ["day"] = Of(new(-.55f, .8f, -.45f), new(1.9f, 1.62f, 1.2f), new(.42f, .5f, .66f), new(.3f, .24f, .2f), 0xD9D6C4, 42, 230, .78f),
        ["dusty"] = Of(new(-.6f, .72f, -.4f), new(2.1f, 1.72f, 1.18f), new(.46f, .48f, .56f), new(.4f, .3f, .2f), 0xE8D2A6, 40, 190, .76f, 0x8FB4BC, 0xF8DFA8, 0xB08A5C),
        ["misty"] = Of(new(-.5f, .8f, -.5f), new(1.6f, 1.5f, 1.25f), new(.5f, .58f, .64f), new(.3f, .3f, .24f), 0xDCE4DC, 44, 250, .8f, 0x8FBCC4, 0xEFEAD2, 0x6A948C),
        ["battle"] = Of(new(-.6f, .66f, -.4f), new(2.2f, 1.7f, 1.12f), new(.46f, .5f, .64f), new(.36f, .28f, .2f), 0xE6D6B4, 50,
            260, .92f, 0x8FB0B4, 0xF8E0B0, 0x7A7A62),
        // Whiter than the light of sieges: steel stays steel in it, and blue stays blue.
        ["field"] = Of(new(-.7f, .72f, -.12f), new(2.05f, 1.84f, 1.46f), new(.56f, .62f, .78f), new(.44f, .38f, .3f), 0xD4E0D0,
            50, 260, .92f, 0x6FAAD0, 0xF6EACC, 0x6A8C7A),
        ["map"] = Of(new(-.5f, .8f, -.5f), new(1.7f, 1.5f, 1.2f), new(.46f, .52f, .62f), new(.3f, .27f, .22f), 0xDCDCC8, 150, 420, .78f),
        ["evening"] = Of(new(-.75f, .42f, -.35f), new(2.2f, 1.3f, .72f), new(.38f, .38f, .52f), new(.3f, .2f, .17f), 0xE8B888, 40,
            200, .8f, 0x4E6E84, 0xF2B070, 0x7A5A5C),
        ["spring"] = Of(new(-.5f, .78f, -.55f), new(1.85f, 1.6f, 1.2f), new(.5f, .58f, .74f), new(.42f, .34f, .27f), 0xDCE2D4, 38,
            210, .78f, 0x3FA0E0, 0xF4F0DC, 0x5E8E8C),
        ["oasis"] = Of(new(-.5f, .78f, -.55f), new(1.85f, 1.66f, 1.35f), new(.52f, .6f, .82f), new(.52f, .42f, .33f), 0xF0DFC0,
            40, 220, .84f, 0x2C98E0, 0xF8EED4, 0xC89A6C),
        ["moonlit"] = Of(new(-.5f, .78f, -.55f), new(.19f, .27f, .52f), new(.14f, .18f, .37f), new(.2f, .14f, .15f), 0x2F4468, 30,
            130, 1, 0x0E1A36, 0x3A5580, 0x14233F, true),
        ["night"] = Of(new(-.5f, .8f, -.35f), new(.2f, .3f, .56f), new(.11f, .17f, .34f), new(.07f, .07f, .12f), 0x2F4468, 34,
            120, 1.05f, 0x0E1A36, 0x3A5580, 0x14233F, true),
    };

    static Air Of(
        Vector3 towardsSun, Vector3 sun, Vector3 sky, Vector3 ground,
        uint fog, float from, float to, float exposure,
        uint top = 0x7FB4C4, uint low = 0xF6E3BC, uint hills = 0x4E7F86, bool night = false) =>
        new(
            towardsSun,
            part =>
                part.Set(nameof(SceneSettings.SunColor), new Color(sun.X, sun.Y, sun.Z))
                    .Set(nameof(SceneSettings.SunDirection), -Vector3.Normalize(towardsSun))
                    .Set(nameof(SceneSettings.Ambient), new Color(sky.X, sky.Y, sky.Z))
                    .Set(nameof(SceneSettings.Ground), new Color(ground.X, ground.Y, ground.Z))
                    .Set(nameof(SceneSettings.Fog), true)
                    .Set(nameof(SceneSettings.FogColor), Hex(fog))
                    .Set(nameof(SceneSettings.FogStart), from)
                    .Set(nameof(SceneSettings.FogEnd), to)
                    .Set(nameof(SceneSettings.Exposure), exposure)
                    .Set(nameof(SceneSettings.Glow), night ? .75f : .35f)
                    .Set(nameof(SceneSettings.Shadow), night ? .6f : 1f)
                    .Set(nameof(SceneSettings.SkyTop), Hex(top))
                    .Set(nameof(SceneSettings.SkyLow), Hex(low))
                    .Set(nameof(SceneSettings.SkyHills), Hex(hills))
                    .Set(nameof(SceneSettings.SkyDisc), Hex(night ? 0xF4F1E0u : 0xFFE6A6u))
                    .Set(nameof(SceneSettings.Stars), night)
        );
}
