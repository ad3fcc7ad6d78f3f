using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>A gift box in the city.</summary>
public class CityGiftBoxItem : Component
{
    [Layout] public CP_ConversationNpc m_kScriptNPC;
    public StatePlayer? m_kAni;
    public CSVNPC.Item? m_kItem;
    public int m_nGiftBoxId;
    public SceneObject? kBox;

    public void SetData(int nGiftID, int nMapId)
    {
        if (kBox == null && ResourceMgr.SyncLoadResource("npc/box_high_prefab", true, false) is { } box)
        {
            kBox = box;
            box.SetLayerBelow(Owner.Layer);
            box.Transform.SetParent(Transform, false);
            box.Transform.LocalPosition = Vector3.One;
            m_kAni = box.Get<StatePlayer>();
        }

        m_kItem = CSVNPC.Instance().GetItem(nGiftID);
        bool isHere = m_kItem is { iType: (int)ENPCTYPE.EGiftBox } row && row.iMapID == nMapId;
        if (isHere)
        {
            if (m_kAni != null)
            {
                m_kAni.Enabled = false;
            }

            if (kBox != null)
            {
                kBox.Transform.LocalPosition = default;
                kBox.Transform.LocalScale = Vector3.One;
            }

            m_nGiftBoxId = nGiftID;
            Transform.LocalPosition = new Vector3(m_kItem!.fX, m_kItem.fY, m_kItem.fZ);
            m_kScriptNPC.m_nNpcId = nGiftID;
        }

        Owner.SetActive(isHere);
    }

    public void HideBox() => Owner.SetActive(false);

    public int GetBoxID() => m_nGiftBoxId;
}
