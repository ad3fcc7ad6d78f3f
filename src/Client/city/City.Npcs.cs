using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>The people who stand in the city.</summary>
public partial class City
{
    public Dictionary<int, List<CSVNPC.Item>>? m_kItemNpc;
    public Transform? m_kNpcParent;

    public void InitItemNpc()
    {
        if (m_kItemNpc is not null)
        {
            return;
        }

        m_kItemNpc = [];
        foreach (CSVNPC.Item row in CSVNPC.Instance().m_kItems.Values)
        {
            if (!m_kItemNpc.TryGetValue(row.iMapID, out List<CSVNPC.Item>? people))
            {
                m_kItemNpc[row.iMapID] = people = [];
            }

            if (!string.IsNullOrEmpty(row.strPrefab))
            {
                people.Add(row);
            }
        }
    }

    public void LoadNpc(int nMapId)
    {
        InitItemNpc();
        if (!m_kItemNpc!.TryGetValue(nMapId, out List<CSVNPC.Item>? people))
        {
            return;
        }

        if (m_kNpcParent == null)
        {
            m_kNpcParent = new SceneObject("NPC").Transform;
        }

        foreach (CSVNPC.Item row in people)
        {
            if (!row.strPrefab.StartsWith('!') && !NpcIsLoaded(row.strPrefab)
                && ResourceMgr.SyncLoadResource(row.strPrefab, true, false) is { } npc)
            {
                Place(npc, row);
            }
        }

        // Nobody has to walk around people who come and go with an activity.
        Scenes.All<WalkArea>().FirstOrDefault()?.Keep(people.Where(row => row.nActivityID == 0)
            .Select(row => new Vector2(row.Position[0], row.Position[2])));
    }

    public bool NpcIsLoaded(string strName)
    {
        foreach (Transform npc in m_kNpcParent!)
        {
            if (npc.Owner.Name == strName)
            {
                return true;
            }
        }

        return false;
    }

    private void Place(SceneObject npc, CSVNPC.Item row)
    {
        // The talk component reads its row when it is created, so the id must be there by then.
        npc.SetActive(false);
        npc.Name = npc.Name.Replace("(Clone)", "", StringComparison.Ordinal);
        npc.Tag = CityHelper.NpcTag;
        npc.SetLayerBelow((int)EnumDefines.ELayer.NPC);
        npc.Transform.SetParent(m_kNpcParent, false);
        npc.Transform.LocalPosition = new Vector3(row.Position[0], row.Position[1], row.Position[2]);
        npc.Transform.LocalEuler = new Vector3(row.Rotation[0], row.Rotation[1], row.Rotation[2]);
        npc.GetOrAdd<CP_ConversationNpc>().m_nNpcId = row.Npcid;
        npc.SetActive(true);
    }
}
