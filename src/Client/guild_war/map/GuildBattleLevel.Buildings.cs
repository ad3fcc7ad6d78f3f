using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A colour of the buildings.</summary>
public enum eGuildMatType
{
    Guild_Mat_Red = 0,
    Guild_Mat_Blue = 1,
}

// How the buildings look: in their owner's colour, burning, and pointed at.
public partial class GuildBattleLevel
{
    private const string Copied = " (Instance)";
    private const int OwnHalf = GUILD_COUNT / 2;

    private static readonly string[] _fires = ["Small", "Mid", "Big"];

    /// <summary>The buildings whose fires are those of camps.</summary>
    private static readonly int[] _camps = [1, 6, 7, 12];

    public bool[] m_kbRed = new bool[GUILD_COUNT];

    /// <summary>The fire for every building under conquest; less than 0 for the one that fits each.</summary>
    [Layout(Optional = true)] public int m_iFireState = -1;

    private readonly bool[] _bInitCity = new bool[GUILD_COUNT];
    private float _fUpdateChangeCityTime = 1;
    private float _fShowStayArrorwsTime;
    private float _fUpdateCityFireTime;
    private int m_iFireStateLast = -1;
    private SceneObject? m_kChangeFx;
    private SceneObject? m_kChangeBlueFx;
    private SceneObject? m_kStayFX;

    private static bool Is(EGuildWarState stage) => War.GetStageFlag(EBattleSytem.EVT_None) == (uint)stage;

    public void SetGuildMaterial(int iIndex, eGuildMatType matType)
    {
        if ((uint)iIndex >= GUILD_COUNT)
        {
            DebugEx.LogError("SetGuildMaterial Failed in GuildBattleLevel, Guild id out of range!");
            return;
        }

        if (At(m_tGuilds, iIndex) is not { } building)
        {
            DebugEx.LogError("SetGuildMaterial Failed in GuildBattleLevel, Guild Root Not Found!");
            return;
        }

        foreach (var part in building.GetAllBelow<Drawable>())
        {
            part.SharedMaterials = Array.ConvertAll(part.SharedMaterials, material => Recoloured(material, matType));
        }
    }

    private static T? At<T>(T[] things, int place) where T : EngineObject => things.ElementAtOrDefault(place).OrNull();

    private static bool IsSame(Material? one, Material? other) =>
        one.OrNull() is { Name: var a } && other.OrNull() is { Name: var b } && (a == b || a == b + Copied || b == a + Copied);

    private Material Recoloured(Material material, eGuildMatType side) =>
        Array.Find(m_tChangableMat, pair => IsSame(material, pair.m_redMat) || IsSame(material, pair.m_blueMat)) is { } pair
            ? side == eGuildMatType.Guild_Mat_Red ? pair.m_redMat : pair.m_blueMat : material;

    /// <summary>The first look at a building only paints it; later ones celebrate its new owner.</summary>
    private void ColourBuildings()
    {
        if (!IsDue(ref _fUpdateChangeCityTime) || !Is(EGuildWarState.ES_Battle))
        {
            return;
        }

        for (var place = 0; place < GUILD_COUNT; place++)
        {
            if (War.GetBuildingData(place + 1) is not { } building)
            {
                continue;
            }

            var red = building.m_iOwnerID == building.m_iIDRed;
            var isNew = !_bInitCity[place];
            if (isNew || red != m_kbRed[place])
            {
                (_bInitCity[place], m_kbRed[place]) = (true, red);
                SetGuildMaterial(place, red ? eGuildMatType.Guild_Mat_Red : eGuildMatType.Guild_Mat_Blue);
                if (!isNew)
                {
                    Celebrate(place, !red);
                }
            }
        }
    }

    private void Celebrate(int place, bool blue)
    {
        m_kChangeFx = m_kChangeFx.OrNull() ?? Load("Fx/Ghz/Fx_zhanling_Red");
        m_kChangeBlueFx = m_kChangeBlueFx.OrNull() ?? Load("Fx/Ghz/Fx_zhanling_Blue");
        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/GuildWar/GuildWar_change", false, 1, null);
        PutOn(m_kChangeFx, At(m_kChangePos, place), default, !blue);
        PutOn(m_kChangeBlueFx, At(m_kChangePos, place), default, blue);
    }

    /// <summary>Hides it first, so that an effect that still plays starts over.</summary>
    private static void PutOn(SceneObject? effect, SceneObject? place, Vector3 offset, bool show)
    {
        Show(effect, false);
        if (effect.OrNull() is { } moved && place is not null)
        {
            moved.Transform.SetParent(place.Transform, false);
            moved.Transform.LocalPosition = offset;
            moved.SetActive(show);
        }
    }

    private void LightFires()
    {
        if (!IsDue(ref _fUpdateCityFireTime))
        {
            return;
        }

        var biggest = -1;
        for (var place = 0; place < GUILD_COUNT; place++)
        {
            if (At(m_kFirePos, place) is { } anchor)
            {
                biggest = Math.Max(biggest, Burn(anchor, place + 1, FireOf(War.GetBuildingData(place + 1))));
            }
        }

        if (biggest < 0)
        {
            AudioPlayer.Stop(AUDIO_TYPE.AT_GuildWar_Fire);
        }
        else if (biggest != m_iFireStateLast)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_GuildWar_Fire, "Audio/GuildWar/GuildWar_fire_" + _fires[biggest].ToLowerInvariant(),
                true, 1, null);
        }

        m_iFireStateLast = biggest;
    }

    /// <summary>0 for none, then from a small fire to a big one.</summary>
    private int FireOf(T_SYSBuildingData? building) =>
        building?.m_iState != (int)building_state.BUILDING_CONQUERING ? 0
        : m_iFireState >= 0 ? m_iFireState
        : building.ConquestLeft switch { > .8f => 1, > .5f => 2, _ => 3 };

    /// <returns>The fire that burns, from 0; -1 for none.</returns>
    private static int Burn(SceneObject anchor, int building, int level)
    {
        anchor.SetActive(level > 0);
        if (level == 0 || level > _fires.Length)
        {
            return -1;
        }

        for (var size = 0; size < _fires.Length; size++)
        {
            if (anchor.Transform.FindChild(_fires[size])?.Owner is not { } fire)
            {
                continue;
            }

            fire.SetActive(size == level - 1);
            if (fire.Active && fire.Transform.ChildCount == 0)
            {
                PutOn(Load($"Fx/Ghz/FX_CityFire_{_fires[size]}_0{(_camps.Contains(building) ? 1 : 2)}"), fire, default, true);
            }
        }

        return level - 1;
    }

    /// <summary>Arrows show where the player can be put before the battle, and a light where he is.</summary>
    private void PointAtBuildings()
    {
        if (!IsDue(ref _fShowStayArrorwsTime))
        {
            return;
        }

        var own = War.GetMyCityID();
        var (deploys, fights) = (Is(EGuildWarState.ES_Deploy), Is(EGuildWarState.ES_Battle));
        for (var place = 0; place < GUILD_COUNT; place++)
        {
            Show(At(m_kArrorws, place), deploys && place + 1 != own && IsOpen(place + 1));
        }

        // In the battle the ring under his warrior shows the player, as long as there is one.
        var isSeen = fights && m_kFxMyFlag.OrNull()?.Transform.Parent?.Owner.ActiveInScene == true;
        var stands = (deploys || (fights && !isSeen)) && At(m_kArrorws, own - 1) is not null;
        if (stands)
        {
            m_kStayFX.OrNull()?.Transform.Position = m_kArrorws[own - 1].Transform.Position;
        }

        Show(m_kStayFX, stands);
    }

    private static bool IsOpen(int building)
    {
        var blue = War.GetGuildType() == EGuildType.EGT_BLUE;
        var there = War.GetBuildingData(building);
        var count = (blue ? there?.m_iGuildPlayerCountBlue : there?.m_iGuildPlayerCountRed) ?? 0;
        return building > OwnHalf == blue && War.RowOf(building) is { } row && count < row.Defenders;
    }
}
