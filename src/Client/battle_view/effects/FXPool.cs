using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// Effects on warriors and on spots of the field.
/// They are queued, shown together, and taken back round by round.
/// </summary>
public class FXPool : Component
{
    private readonly EffectStock m_kFxPool = new("FxRoot");
    private readonly List<FxInfo> _effects = [];

    /// <param name="lifeRound">Battle rounds; 0 until it switches itself off;
    /// negative until the warrior's effects are removed.</param>
    public void AddWarriorFx(int warriorid, string fxName, bool bMute, bool bUpdatePos, int lifeRound) =>
        Queue(new FxInfo(fxName, bMute, bUpdatePos, lifeRound) { Warrior = warriorid });

    public void AddSceneFx(Vector3 pos, string fxName, bool bMute, bool bUpdatePos, int lifeRound) =>
        Queue(new FxInfo(fxName, bMute, bUpdatePos, lifeRound) { Spot = pos });

    /// <summary>Effects for a warrior who isn't on the field go on waiting.</summary>
    public void ShowFx()
    {
        foreach (var info in _effects)
        {
            if (info.m_Actived || info.Place is not { } place)
            {
                continue;
            }

            info.m_Actived = true;
            if (GetFreeFx(info.m_strFxName) is { } effect)
            {
                // It may have ended by itself since the last round. Then its last user must no longer move it or take it back.
                _effects.Find(other => other.m_Fx == effect)?.m_Fx = null;
                info.m_Fx = effect;
                effect.Transform.Parent!.Position = place;
                effect.Transform.LocalPosition = info.Warrior is null ? default : EffectStock.Lift;
                Active(effect, info.m_bMute);
            }
        }
    }

    public void RemoveWarriorFx(int warriorid) => TakeBack(info => info.Warrior == warriorid);

    /// <summary>The effect itself plays on.</summary>
    public void RemoveSceneFx(Vector3 pos, string fxName) =>
        _effects.Remove(_effects.Find(info => info.Spot == pos && info.m_strFxName == fxName)!);

    public SceneObject? GetFreeFx(string name)
    {
        var number = m_kFxPool.Count;
        var effect = m_kFxPool.Free(name);
        effect?.Name = m_kFxPool.Count > number ? $"{name}{number}" : effect.Name;
        return effect;
    }

    public void ReturnFx(string name, SceneObject fx) => m_kFxPool.Return(name, fx);

    public void Active(SceneObject kGo, bool bMute) => EffectStock.Start(kGo, bMute);

    public void OnMSGBattleFrameChanged(int nCurFrame) => UpdateRound();

    public void UpdateRound()
    {
        _effects.ForEach(info => info.m_CurLifeRound--);
        TakeBack(info => info.m_LifeRound != 0 ? info.m_CurLifeRound == 0 : info.m_Actived && info.m_Fx.OrNull()?.Active != true);
    }

    protected override void OnCreated() => this.Listen<int>(MessageName.MN_BattleFrameChanged, OnMSGBattleFrameChanged);

    protected override void OnEveryFrame()
    {
        foreach (var info in _effects)
        {
            if (info.m_UpdatePos && info.m_Fx != null && info.Place is { } place)
            {
                info.m_Fx.Transform.Parent!.Position = place;
            }
        }
    }

    protected override void OnDestroyed()
    {
        _effects.Clear();
        m_kFxPool.DestroyAll();
    }

    private void Queue(FxInfo info)
    {
        if (!string.IsNullOrEmpty(info.m_strFxName))
        {
            _effects.Add(info);
        }
    }

    private void TakeBack(Predicate<FxInfo> isOver)
    {
        foreach (var info in _effects.FindAll(isOver))
        {
            _effects.Remove(info);
            info.m_Fx.OrNull()?.SetActive(false);
        }
    }

    private sealed class FxInfo(string name, bool bMute, bool bUpdatePos, int lifeRound)
    {
        public readonly string m_strFxName = name;
        public readonly bool m_bMute = bMute;
        public readonly bool m_UpdatePos = bUpdatePos;
        public readonly int m_LifeRound = lifeRound;
        public int m_CurLifeRound = lifeRound;
        public bool m_Actived;
        public SceneObject? m_Fx;

        public int? Warrior { get; init; }
        public Vector3? Spot { get; init; }

        public Vector3? Place => Warrior is { } gid ? Battlefield.Find(gid)?.GetCommander()?.GetPos() : Spot;
    }
}
