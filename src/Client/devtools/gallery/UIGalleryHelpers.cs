/*
 * Sets up small components and then leaves the work to them. OnCreated gives m_kPlaced one
 * position and tilt for each of two languages. OnFirstFrame writes the captions, shows a hash as a
 * number, hands the loader three stamps and connects two buttons. The order matters where a
 * component is started or switched on, because its data has to be there first.
 */
using System.Numerics;
using Engine;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>The gallery's small helpers, which work by themselves once they stand in a layout or scene.</summary>
public class UIGalleryHelpers : UIGalleryBoard
{
    private const float Aside = 60;

    [Layout] public UILabel[] m_kCaptions = [];
    [Layout] public UILabel m_kHashed;
    [Layout] public TransformLocalizeMgr m_kPlaced;
    [Layout] public SceneObject m_kBrief;
    [Layout] public CP_DynamicLoader m_kLoader;
    [Layout] public SceneObject m_kSend;
    [Layout] public SceneObject m_kPlay;
    [Layout] public SceneObject m_kSound;

    // Before the first frame, in which the picture takes its place.
    protected override void OnCreated() => m_kPlaced.mTransformDataList =
    [
        new()
        {
            isEnabled = true,
            language = "Simple Chinese",
            position = new Vector3(-Aside, 20, 0),
            rotation = new Vector3(0, 0, 20),
        },
        new() { isEnabled = true, language = "English", position = new Vector3(Aside, 20, 0), rotation = new Vector3(0, 0, -20) },
    ];

    protected override void OnFirstFrame()
    {
        string[] captions =
        [
            Say("A text by its key, one marked for checking, and the number of a setting's name", "按键取得的文本、待检查的文本、设置名称的编号"),
            Say("Stands right in English, left in Chinese", "英文靠右，中文靠左"), Say("Gone after 180 frames", "180帧后消失"),
            Say("Loaded when the scene starts", "场景开始时加载"), Say("Sends an event to the server", "向服务器发送事件"),
            Say("A sound by its number", "按编号播放声音"), Say("What time is it?", "现在几点？"), Say("Play", "播放"),
        ];
        foreach (var (label, caption) in m_kCaptions.Zip(captions))
        {
            label.text = caption;
        }

        var hash = m_kHashed.Owner.Get<FNV1a>()!;
        // Go has to run before m_signed32 is read, as the label shows its result.
        hash.Go();
        m_kHashed.text = $"{hash.m_signed32}";
        // The list is set while the loader still waits to be switched on, so the loader finds it
        // when it starts.
        m_kLoader.m_resources = [Stamp(-Aside), Stamp(0), Stamp(Aside)];
        m_kLoader.Owner.SetActive(true);
        UIEventListener.Get(m_kSend).onClick = _ => m_kSend.Get<XManMessager>()!.Go();
        // Each tap flips the object between on and off, so the tap after one that switched it on
        // only switches it off.
        UIEventListener.Get(m_kPlay).onClick = _ => m_kSound.SetActive(!m_kSound.Active);
    }

    /// <summary>
    /// The offset is in the loader's own space and is turned into a world position, so the stamps
    /// keep their distance of 60 relative to the loader, wherever the board stands and however it
    /// is scaled.
    /// </summary>
    private DynamicResouce Stamp(float aside) => new()
    {
        sourcePath = "Devtools/GalleryStamp",
        worldPosition = m_kLoader.Transform.PointToWorld(new Vector3(aside, 0, 0)),
    };
}
