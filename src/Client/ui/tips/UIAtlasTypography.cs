using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A row of sprites, such as the digits of a number or a word.</summary>
public class UIAtlasTypography : Component
{
    public enum SpritePosType
    {
        anchorMiddle = 0,
        anchorRight = 1,
        anchorLeft = 2,
    }

    /// <summary>Fades the whole row.</summary>
    [Layout] public float a = 1;

    [Layout] public float scale = 1;
    [Layout] public List<UISprite> m_kSpriteList = [];
    [Layout] public SpritePosType posType;

    /// <param name="offset">Pulls the sprites together.</param>
    /// <param name="flatAtlas">Hides the others and lays the row out; else every sprite keeps its place.</param>
    public void Show(List<string> kSpriteNameList, float offset, bool flatAtlas)
    {
        if (flatAtlas)
        {
            _setAllActive(false);
        }

        if (kSpriteNameList.Count > m_kSpriteList.Count)
        {
            DebugEx.LogError("[UIAtlasTypography] sprite out of range");
            return;
        }

        var starts = new float[kSpriteNameList.Count];
        var sum = 0f;
        for (var i = 0; i < starts.Length; i++)
        {
            var sprite = m_kSpriteList[i];
            sprite.Sprite = kSpriteNameList[i];
            sprite.TakeOwnSize();
            sprite.SetSize((int)(sprite.width * scale), (int)(sprite.height * scale));
            sprite.Owner.SetActive(true);
            starts[i] = sum;
            sum += sprite.width;
        }

        if (flatAtlas)
        {
            LayOut(starts, sum, offset);
        }
    }

    public void SetColor(float r, float g, float b) =>
        m_kSpriteList.ForEach(sprite => sprite.color = new Color(r, g, b, sprite.color.A));

    /// <summary>One colour in place of a gradient.</summary>
    public void SetColor(Color clr) => m_kSpriteList.ForEach(sprite =>
    {
        sprite.HasGradient = false;
        sprite.color = clr with { A = sprite.color.A };
    });

    public void SetGradientColor(Color clr_top, Color clr_bottom) => m_kSpriteList.ForEach(sprite =>
    {
        sprite.HasGradient = true;
        sprite.top = clr_top with { A = sprite.color.A };
        sprite.bottom = clr_bottom with { A = sprite.color.A };
    });

    public void SetAlpha(float fAlpha) => m_kSpriteList.ForEach(sprite => sprite.Alpha = fAlpha);

    public void SetDepth(int nDepth) => m_kSpriteList.ForEach(sprite => sprite.depth = nDepth);

    public void _setAllActive(bool bActive) => m_kSpriteList.ForEach(sprite => sprite.Owner.SetActive(bActive));

    protected override void OnEveryFrame() => SetAlpha(a);

    private void LayOut(float[] starts, float sum, float offset)
    {
        if (posType == SpritePosType.anchorMiddle)
        {
            for (var i = 0; i < starts.Length; i++)
            {
                m_kSpriteList[i].Transform.LocalPosition = new Vector3(starts[i] - sum * 0.5f - i * offset, 0, 0);
            }

            return;
        }

        var direction = posType == SpritePosType.anchorRight ? 1 : -1;
        for (var i = 1; i < m_kSpriteList.Count; i++)
        {
            var before = m_kSpriteList[i - 1];
            m_kSpriteList[i].Transform.LocalPosition = new Vector3(
                before.Transform.LocalPosition.X + direction * before.width, 0, 0);
        }
    }
}
