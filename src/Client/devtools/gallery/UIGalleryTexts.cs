/*
 * Shows texts, numbers and a chart that fit themselves to their content. OnCreated prepares the
 * chart's material, and OnFirstFrame fills the fixed texts and readies the digits. It then starts
 * Change, which gives the digits, the bubble and the chart new values every three seconds and has
 * no end of its own. Where one piece is placed by the size of another, the first gets its text
 * before it is measured.
 */
using System.Collections;
using Engine;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>
/// The gallery's texts, numbers and chart, which arrange themselves.
/// Every few seconds they get something new to show.
/// </summary>
public class UIGalleryTexts : UIGalleryBoard
{
    private const float Pause = 3;
    private const int DigitWidth = 42;

    [Layout] public UITextTipItem m_kEntry;
    [Layout] public UIMessageSimple m_kMessage;
    [Layout] public UITextFlicker m_kFlicker;
    [Layout] public UILabel m_kRebound;
    [Layout] public UILabel m_kPooled;
    [Layout] public UICenterItem m_kCentred;
    [Layout] public UINumFont m_kDigits;
    [Layout] public RollSpriteNum m_kRolling;
    [Layout] public UIAutoLine m_kBlock;
    [Layout] public UIAutoBgScale m_kBubble;
    [Layout] public DrawPolyMesh m_kChart;

    protected override void OnCreated()
    {
        // A material of its own, so changes to it don't reach other users of the shader.
        m_kChart.Owner.Get<MeshDrawable>()!.SharedMaterial = new Material(TVG.ResourceMgr.FindShader("MRVM/UI-Unlit")!);
        m_kCentred.m_kLab.text = Say("Picture and text", "图片与文字");
    }

    protected override void OnFirstFrame()
    {
        FillEntries();
        FillBlocks();
        m_kMessage.SetData(Say("A plain text", "普通文本"));
        m_kFlicker.SetData(Say("Now", "现在"), Say("After the next advance", "下次进阶后"));
        m_kRebound.text = Say("A font by its name", "按名称取得字体");
        m_kPooled.text = Say("A font of the pool", "字体池中的字体");
        // The digits need their atlas and Init before Change sends them a number, so the routine
        // starts last.
        m_kDigits.m_kListAtlas.Add(m_kDigits.m_kListSprite[0].Sheet!);
        m_kDigits.Init(0, DigitWidth);
        m_kDigits.m_kGrid.Reposition();
        RunRoutine(Change());
    }

    private void FillEntries()
    {
        m_kEntry.SetData(Say("Shield Wall", "盾墙"), Say("The first rank kneels, and the arrows go over it.", "前排跪地，箭矢从头顶飞过。"),
            Say("Lv. 3", "3级"), 120);
        var next = UITree.Copy(Owner, m_kEntry.Owner).Get<UITextTipItem>()!;
        next.SetData(Say("Long March", "长途行军"), Say("Nobody falls behind.", "无人掉队。"), "", 0);
        // The copy hangs under Owner, which may not be the first entry's parent, so the two are
        // matched in world space before the offset moves the copy.
        next.Transform.Position = m_kEntry.Transform.Position;
        next.Transform.LocalPosition -= m_kEntry.GetOffset();
    }

    private void FillBlocks()
    {
        m_kBlock.m_kText.text = Say("Each text has a line below it, and the next one begins there.", "每段文字下方有一条线，下一段从那里开始。");
        // The line has to be moved to fit the text first, because GetNextAnchor below is read for
        // the next block's height.
        m_kBlock.RepositionLine();
        // Copied under the same parent, so both local positions can be compared. Only Y changes.
        var next = UITree.Copy(m_kBlock.Transform.Parent!.Owner, m_kBlock.Owner).Get<UIAutoLine>()!;
        next.Transform.LocalPosition =
            m_kBlock.Transform.LocalPosition with { Y = m_kBlock.GetNextAnchor() - m_kBlock.m_fInetrval };
        next.m_kText.text = Say("However high it is.", "无论文字多高。");
        next.RepositionLine();
    }

    private IEnumerator Change()
    {
        const int Most = 100000;
        yield return null; // the pool fills in its own first frame
        m_kPooled.Typeface = UIFontPool.GetFont("Splash");
        for (var turn = 1; ; turn++)
        {
            // Jumps about below 100000, so the number of digits varies: turn 1 gives 7919, turn 12
            // gives 95028 and turn 13 gives 2947.
            var number = $"{turn * 7919 % Most}";
            m_kDigits.SetData(number);
            m_kRolling.SetData(number);
            // Holds one to four copies of the sentence: turn 3 gives four, turn 4 one. Rescale
            // follows, since the paper is fitted to this text.
            m_kBubble.m_kAnchorText!.text = string.Concat(Enumerable.Repeat(Say("The paper grows with the text. ", "纸张随文字变高。"),
                turn % 4 + 1));
            m_kBubble.Rescale();
            // Each of the five corners lies between 0.4 and 1. Turn 1 gives 0.6, 0.8, 0.6, 0.8,
            // 0.6.
            m_kChart.SetPointScale([.. Enumerable.Range(0, 5).Select(corner => 0.4f + (turn + corner * corner) % 4 * 0.2f)]);
            yield return new WaitSeconds(Pause);
        }
    }
}
