using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The face picker of the chat.</summary>
public class UIFaceSelect : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIFaceItem m_kItem;

    public readonly List<UIFaceItem> m_kFaceItemList = [];

    private int m_nSelectId;

    /// <summary>Told the chosen face when the player confirms.</summary>
    public event Action<List<int>>? m_eventOnFaceSelect;

    public void SelectFace(int nId)
    {
        m_nSelectId = nId;
        m_kFaceItemList.ForEach(face => face.Select(face.GetId() == nId));
    }

    public void OnConfirm()
    {
        m_eventOnFaceSelect?.Invoke([m_nSelectId]);
        OnClose();
    }

    public void OnClose() => Scenes.Destroy(Owner);

    protected override void OnFirstFrame()
    {
        var faces = CSVChatFace.Instance().m_kItems.Keys.ToList();
        UIRows.Fill(m_kFaceItemList, m_kItem, m_kGrid.Owner, faces.Count, (row, place) => row.SetData(faces[place]));
        m_kGrid.Reposition();
    }
}

/// <summary>A face to pick.</summary>
public class UIFaceItem : Component
{
    [Layout] public UIFaceSelect m_kMainPanel;
    [Layout] public UIPicture m_kTexFace;
    [Layout] public SceneObject m_kSelect;

    private int m_nFaceId;

    public int GetId() => m_nFaceId;

    public void SetData(int nId)
    {
        m_nFaceId = nId;
        RenderUtility.LoadUITextureColored(m_kTexFace, CSVChatFace.Instance().GetItem(nId)?.strPath, true);
    }

    public void Select(bool bSelect) => m_kSelect.SetActive(bSelect);

    protected void OnClick() => m_kMainPanel.SelectFace(m_nFaceId);
}
