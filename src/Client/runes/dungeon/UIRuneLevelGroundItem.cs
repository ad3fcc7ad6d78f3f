using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A piece of one of the layers behind the levels.</summary>
public class UIRuneLevelGroundItem : UIDragBaseItem
{
    [Layout(Optional = true)] public UILabel? m_kLabIndex;
    [Layout(Optional = true)] public UIPicture? m_kTexTile;
    [Layout(Optional = true)] public UIPicture[] m_kTexs = [];

    /// <summary>The pictures of the layer in each mode, separated by blanks.</summary>
    [Layout] public string m_kHundredTexs = "";
    [Layout] public string m_kFierceBattleTexs = "";
    [Layout] public string m_kKyushuTexs = "";

    public override void RefreshData()
    {
        if (Data is not RuneBgItem data)
        {
            return;
        }

        var road = SYSRuneLevel.Instance();
        if (m_kLabIndex.OrNull() is { } label)
        {
            label.text = data.m_nIndex.ToString(CultureInfo.InvariantCulture);
            var ground = road.m_Type == RuneType.Kyushu ? "Kyushu" : "BaiZhan";
            Load(m_kTexTile, $"UI/Bg/bg_{ground}00{(data.m_nIndex < road.MaxGroundCount() - 1 ? 1 : 2)}_Tex");
            return;
        }

        var pictures = road.m_Type switch
        {
            RuneType.Hundred => m_kHundredTexs,
            RuneType.FierceBattle => m_kFierceBattleTexs,
            _ => m_kKyushuTexs,
        };
        foreach (var (picture, path) in m_kTexs.Zip(pictures.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
        {
            Load(picture, path);
            picture.height = (int)picture.OwnSize.Y;
        }
    }

    private static void Load(UIPicture? picture, string path) =>
        RenderUtility.LoadUITextureColoredORDefult(picture, path, "UI/Bg/Transparent", true);
}
