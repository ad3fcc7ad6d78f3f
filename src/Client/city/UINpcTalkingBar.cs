using Engine;
using Widgets;

namespace Client;

/// <summary>The speech bubbles over the city.</summary>
public class UINpcTalkingBar : Component
{
    public static UINpcTalkingBar? ms_kInstance;

    [Layout] public UINpcTalkingItem m_kItem;
    [Layout] public SceneObject root;
    public List<int> mTalkNpcList = [];
    public List<SceneObject> idleGoList = [];

    public static UINpcTalkingBar? Instance => ms_kInstance.OrNull();

    public bool HasTalking(int nId) => mTalkNpcList.Contains(nId);

    public void ShowItem(UINpcTalkControl.NpcTalkData kData)
    {
        mTalkNpcList.Add(kData.id);
        SceneObject bubble;
        if (idleGoList.Count > 0)
        {
            bubble = idleGoList[0];
            idleGoList.RemoveAt(0);
        }
        else
        {
            bubble = UITree.Copy(root, m_kItem.Owner);
        }

        bubble.Get<UINpcTalkingItem>()?.SetData(kData);
    }

    public void RemoveItem(UINpcTalkingItem kItem)
    {
        mTalkNpcList.Remove(kItem.GetData.id);
        kItem.Owner.SetActive(false);
        idleGoList.Add(kItem.Owner);
    }

    protected override void OnCreated()
    {
        ms_kInstance = this;
        m_kItem.Owner.SetActive(false);
    }

    protected override void OnFirstFrame() => this.Listen<UINpcTalkControl.NpcTalkData>(MessageName.MN_NpcTalking, ShowItem);
}
