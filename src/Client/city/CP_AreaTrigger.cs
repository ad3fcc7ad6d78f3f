using Engine;
using Shared;

namespace Client;

/// <summary>
/// An area of a city that shows and hides parts of it, turns the camera, makes a sound,
/// and may lead to another map.
/// </summary>
public class CP_AreaTrigger : Component
{
    [Layout(Optional = true)] public float m_fCameraTargetYRot;
    [Layout(Optional = true)] public int m_iChangeMapID;
    public bool m_bChangeMap;
    [Layout(Optional = true)] public SceneObject? m_kObjShow1;
    [Layout(Optional = true)] public SceneObject? m_kObjShow2;
    [Layout(Optional = true)] public SceneObject? m_kObjShow3;
    [Layout(Optional = true)] public SceneObject? m_kObjShow4;
    [Layout(Optional = true)] public SceneObject? m_kObjShow5;
    [Layout(Optional = true)] public SceneObject? m_kObjShow6;
    [Layout(Optional = true)] public SceneObject? m_kObjShow7;
    [Layout(Optional = true)] public SceneObject? m_kObjShow8;
    [Layout(Optional = true)] public SceneObject? m_kObjShow9;
    [Layout(Optional = true)] public SceneObject? m_kObjShow10;
    [Layout(Optional = true)] public SceneObject? m_kObjHide1;
    [Layout(Optional = true)] public SceneObject? m_kObjHide2;
    [Layout(Optional = true)] public SceneObject? m_kObjHide3;
    [Layout(Optional = true)] public SceneObject? m_kObjHide4;
    [Layout(Optional = true)] public SceneObject? m_kObjHide5;
    [Layout(Optional = true)] public SceneObject? m_kObjHide6;
    [Layout(Optional = true)] public SceneObject? m_kObjHide7;
    [Layout(Optional = true)] public SceneObject? m_kObjHide8;
    [Layout(Optional = true)] public SceneObject? m_kObjHide9;
    [Layout(Optional = true)] public SceneObject? m_kObjHide10;
    [Layout(Optional = true)] public string?[] m_kAudio = new string?[6];

    private const float Volume = 0.5f;

    /// <summary>From a place where an activity is held the road leads back to the town from which the player came.</summary>
    private int Target => m_iChangeMapID > 0 && Game.Instance() is { } game
        && SYSSceneHelp.Instance().IsActivityScene(game.GetCurScene())
        && GameGlobalData.Instance().LastTown is > 0 and var town
            ? town
            : m_iChangeMapID;

    public void SetOBJShow(SceneObject? go, bool bShow) => go.OrNull()?.SetActive(bShow);

    protected override void OnVisitorEntered(Collider visitor)
    {
        if (visitor.Owner.Get<CityPlayer>() is null || visitor.Owner.Get<Body>() is null)
        {
            return;
        }

        foreach (SceneObject? go in (SceneObject?[])[m_kObjShow1, m_kObjShow2, m_kObjShow3, m_kObjShow4, m_kObjShow5, m_kObjShow6,
            m_kObjShow7, m_kObjShow8, m_kObjShow9, m_kObjShow10])
        {
            SetOBJShow(go, true);
        }

        foreach (SceneObject? go in (SceneObject?[])[m_kObjHide1, m_kObjHide2, m_kObjHide3, m_kObjHide4, m_kObjHide5, m_kObjHide6,
            m_kObjHide7, m_kObjHide8, m_kObjHide9, m_kObjHide10])
        {
            SetOBJShow(go, false);
        }

        MessageHelper.Broadcast(MessageName.MN_SetCameraYRot, m_fCameraTargetYRot);
        if (m_iChangeMapID > 0)
        {
            m_bChangeMap = true;
            SYSRemotePlayerSystem.Instance().GoTo(Target);
        }

        string[] sounds = [.. m_kAudio.OfType<string>().Where(static s => s.Length > 0)];
        if (sounds.Length > 0)
        {
            AudioPlayer.PlayExternal(AUDIO_TYPE.AT_NPC, sounds[Chance.Range(0, sounds.Length)], false, Volume, sounds[0]);
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_bChangeMap && m_iChangeMapID > 0)
        {
            m_bChangeMap = false;
            Game.Instance()?.LoadScene((ELevel)Target, false, false, 0);
        }
    }
}
