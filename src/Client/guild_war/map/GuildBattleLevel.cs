using Engine;

namespace Client;

/// <summary>The map of a guild war. What is kept for each building is found by its number minus one.</summary>
public class GuildBattleLevel : Component
{
    [Layout] public SceneObject[] m_tGuilds = [];
    [Layout] public GuildChangableMat[] m_tChangableMat = [];
    [Layout] public SceneObject[] m_kArrorws = [];
    [Layout] public SceneObject[] m_kSelectPos = [];
    [Layout] public SceneObject[] m_kChangePos = [];
    [Layout] public SceneObject[] m_kFirePos = [];
    [Layout] public Transform[] m_kPos = [];
    [Layout] public Transform m_tNormalView = null!;
    [Layout] public Transform m_tSeparator = null!;
    [Layout] public Transform m_tBlueViewBegin = null!;
    [Layout] public Transform m_tBlueViewEnd = null!;
    [Layout] public Transform m_tRedViewBegin = null!;
    [Layout] public Transform m_tRedViewEnd = null!;

    /// <summary>The map that is open.</summary>
    public static GuildBattleLevel? m_kLevelGo { get; private set; }

    public void DisplayBattle(string battleid) => Unfinished.Request();

    protected override void OnFirstFrame() => Unfinished.Request();
}

/// <summary>A material of the buildings in the colours of both sides.</summary>
[LayoutData]
public class GuildChangableMat
{
    [Layout] public Material m_redMat = null!;
    [Layout] public Material m_blueMat = null!;
}
