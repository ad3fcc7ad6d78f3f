using Engine;

namespace Client;

/// <summary>Shows the traps and engines of a battle.</summary>
public partial class EquipmentManager : Component
{
    private readonly Dictionary<int, Equip> m_Equips = [];

    public Dictionary<int, Equip> GetEquipList() => m_Equips;

    public List<Equip> GetEquipDataList() => [.. m_Equips.OrderBy(pair => pair.Key).Select(pair => pair.Value)];

    public Equip? GetEquipDataByEffectCSVID(int nCSVID) => GetEquipDataList().Find(piece => piece.m_nEffectCSVID == nCSVID);

    /// <summary>For a piece that a skill has made.</summary>
    public Equip? AddEquip(int id)
    {
        if (m_Equips.ContainsKey(id))
        {
            DebugEx.LogError($"Dup Equip:{id}");
            return null;
        }

        return SYSBattleSystem.Instance().GetEquipInfo(id) is { } info ? Show(id, info) : null;
    }

    public void TriggerEquip(int id, float posx, float posy) => m_Equips.GetValueOrDefault(id)?.Trigger(posx, posy);

    public void TriggerWarrior(int id, List<int> tarWarriors) => m_Equips.GetValueOrDefault(id)?.Trigger(tarWarriors);

    public void EnterOver(int id) => m_Equips.GetValueOrDefault(id)?.Over();

    protected override void OnFirstFrame()
    {
        foreach (var (id, info) in SYSBattleSystem.Instance().GetEquips())
        {
            if (info is not null && !m_Equips.ContainsKey(id))
            {
                Show(id, info);
            }
        }
    }

    protected override void OnDestroyed()
    {
        GetEquipDataList().ForEach(piece => piece.Over());
        m_Equips.Clear();
    }

    private Equip Show(int id, EquipInfo info)
    {
        var piece = m_Equips[id] = new Equip(
            id, info.lifeRound, info.triggerRange, info.effectRange, info.position, info.visible, info.circleType, info.model,
            info.modelTriggerFx, info.troopTriggerFx, info.modelLastedFx, info.troopLastedFx, info.csvid, 0);
        piece.Start();
        return piece;
    }
}
