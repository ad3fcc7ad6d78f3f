using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The lines of a channel, the newest on top. It glides to a new one unless the player reads further back.</summary>
public class UIChatContentPanel : Component
{
    private const float StillNear = 50;
    private const float GlideSpeed = 10;

    [Layout] public UIDrawPanel m_kPanelClipped;
    [Layout] public SceneObject m_kGrid;
    [Layout] public UIChatContentItem m_kContentItem;
    [Layout] public SceneObject m_kObjNewMsg;
    [Layout] public SceneObject m_kNoLines;

    public readonly List<UIChatContentItem> m_kContentList = [];

    private float m_fOffset;

    public void RefreshMsg(int nType, int nId, bool bResetPos)
    {
        if (SYSChat.Instance().GetChatRecords([(EChatMsgType)nType], nId) is not [{ msgList: var lines }, ..])
        {
            return;
        }

        m_kObjNewMsg.SetActive(false);
        m_kNoLines.SetActive(lines.Count == 0);
        var rows = RowsFor(lines);

        // Rows stay where they are when the oldest goes, or all would have to be redrawn.
        var top = bResetPos || rows.Count == 0 ? 0 : rows[0].Transform.LocalPosition.Y;
        foreach (var (place, row) in rows.Index())
        {
            top += place == 0 ? 0 : row.Height;
            row.Transform.LocalPosition = new Vector3(0, top, 0);
        }

        var scale = m_kGrid.Transform.LocalScale.Y;
        m_fOffset = top * scale;
        var behind = m_fOffset - MathF.Abs(m_kPanelClipped.Transform.LocalPosition.Y);
        if (bResetPos || rows.Count == 0 || behind < (rows[^1].Height + StillNear) * scale)
        {
            ShowNewest();
        }
        else
        {
            m_kObjNewMsg.SetActive(true);
        }
    }

    public void ShowNewest()
    {
        SpringPanel.Start(m_kPanelClipped.Owner, m_kPanelClipped.Transform.LocalPosition with { Y = -m_fOffset }, GlideSpeed);
        m_kObjNewMsg.SetActive(false);
    }

    /// <summary>A line keeps its row, so that a new one costs only itself.</summary>
    private List<UIChatContentItem> RowsFor(List<ChatMessage> lines)
    {
        var shown = m_kContentList.Where(row => row.Owner.Active && lines.Contains(row.Message!))
            .ToDictionary(static row => row.Message!);
        var free = new Queue<UIChatContentItem>(m_kContentList.Where(row => !shown.ContainsValue(row)));
        var rows = lines.ConvertAll(line =>
        {
            if (!shown.TryGetValue(line, out var row))
            {
                row = free.TryDequeue(out var unused) ? unused : NewRow();
                row.Transform.LocalPosition = default;
                row.SetData(line);
            }

            return row;
        });
        foreach (var row in free)
        {
            row.Owner.SetActive(false);
        }

        return rows;
    }

    private UIChatContentItem NewRow()
    {
        var row = UITree.Copy(m_kGrid, m_kContentItem.Owner).Get<UIChatContentItem>()!;
        m_kContentList.Add(row);
        return row;
    }
}
