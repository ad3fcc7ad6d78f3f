using System.Numerics;
using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>
/// The names over the warriors on the war's map: the player's own, those near by and the one that he points at.
/// None lies on another, on a building's or on a panel of the screen: the player's stands beside, the others wait.
/// </summary>
public class UIGuildWarPlayerNameManage : Component
{
    // Red, blue, the player and his friends, all light enough to be read over grass.
    public const string strColor1 = "[ff9c88]";
    public const string strColor2 = "[a4c4ff]";
    public const string strColor3 = "[ffe14a]";
    public const string strColor4 = "[ffffff]";

    /// <summary>In place of a name that stays as it is.</summary>
    public const string Unchanged = "null";

    private const string Label = "Label_Name";

    /// <summary>The player finds himself in any crowd.</summary>
    private const int InFront = 20;

    /// <summary>From so far on names are smaller, and this is the smallest.</summary>
    private const float Near = 140;
    private const float Smallest = 0.86f;

    /// <summary>Titles under smaller names couldn't be read, and a name alone needs less room.</summary>
    private const float SmallestWithTitle = 0.9f;
    private const float HeightAlone = 0.6f;

    /// <summary>Titles and their signs reach a little over the names.</summary>
    private const float WithTitles = 1.25f;

    /// <summary>Around a warrior who is pointed at.</summary>
    private const float Reach = 26;

    private static readonly Vector3 _over = new(0, 8, 0);

    [Layout] public SceneObject m_kItem;

    public UIScreenRoot? m_kRoot;

    public readonly Dictionary<uint, GuildBattleWarriorNameData> m_kNameDict = [];

    public bool m_bShowAll = true;

    private readonly ScreenRoom _room = new();

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    /// <summary>Hangs a name over a warrior, or renews it.</summary>
    public bool AddName(uint iID, int iGroupType, string strName)
    {
        if (!m_kNameDict.TryGetValue(iID, out var name))
        {
            var bar = UITree.Copy(m_kItem.Transform.Parent!.Owner, m_kItem);
            bar.Transform.LocalScale = m_kItem.Transform.LocalScale;
            m_kNameDict[iID] = name =
                new GuildBattleWarriorNameData { m_kItem = bar, Info = bar.GetBelow<UIGuildWarPlayerInfoItem>(true) };
            if (iID == PlayerData.Instance().GetPlayerID())
            {
                Array.ForEach(bar.GetAllBelow<UIWidget>(true), static part => part.depth += InFront);
            }
        }

        DebugEx.Log($"AddName {iID} {strName} {name.m_strName}");
        if (name.m_kItem.OrNull() is not { } item)
        {
            return false;
        }

        (name.m_iID, name.m_iGroupType, name.m_strName) = (iID, iGroupType, Coloured(iID, iGroupType, strName));
        item.SetActive(true);
        if (Write(name, name.m_strName) is { } label)
        {
            (name.m_fLengh, name.m_fHight) =
                (label.width * label.Transform.LocalScale.X, label.height * label.Transform.LocalScale.Y);
        }

        item.SetActive(false);
        return true;
    }

    /// <summary>Follows a warrior.</summary>
    /// <param name="strName">A new name, or <see cref="Unchanged"/>.</param>
    public void SetNameInfo(uint iID, bool bShow, Vector3 vPos, string strName)
    {
        if (m_kNameDict.GetValueOrDefault(iID) is not { } name || name.m_kItem.OrNull() is not { } item)
        {
            return;
        }

        name.m_kPos = vPos;
        var anchor = AnchorOf(name);
        name.m_bShow = bShow && IsTold(name, anchor);
        item.SetActive(name.m_bShow && m_bShowAll);
        item.Transform.LocalPosition = anchor;
        if (strName != Unchanged && strName != name.m_strName)
        {
            name.m_strName = strName;
            Write(name, Coloured(iID, name.m_iGroupType, strName));
        }
    }

    /// <summary>The camera has moved. On the whole map names have no titles.</summary>
    public void UpdatePos()
    {
        foreach (var name in m_kNameDict.Values)
        {
            name.m_kItem.OrNull()?.Transform.LocalPosition = AnchorOf(name);
        }
    }

    public void ShowAll(bool bShow)
    {
        m_bShowAll = bShow;
        foreach (var name in m_kNameDict.Values)
        {
            name.m_kItem.OrNull()?.SetActive(bShow && name.m_bShow);
        }
    }

    protected override void OnCreated() => m_kRoot = Owner.GetAbove<UIScreenRoot>();

    /// <summary>Who fights himself sees friends and enemies; who looks on sees the sides.</summary>
    private static string Coloured(uint id, int side, string name)
    {
        var colour = side == (int)EGuildType.EGT_RED ? strColor1 : strColor2;
        if (War.GetJoin())
        {
            var own = (uint)War.GetMyTeamID() == War.GetIDRed() ? EGuildType.EGT_RED : EGuildType.EGT_BLUE;
            colour = side == (int)own ? strColor4 : strColor1;
        }

        return $"{(id == PlayerData.Instance().GetPlayerID() ? strColor3 : colour)}{name}[-]";
    }

    private static UILabel? Write(GuildBattleWarriorNameData name, string text)
    {
        name.Info.OrNull()?.SetPlayerInfo((int)name.m_iID);
        var label = MotorTools.FindChild(name.m_kItem!, Label)?.Get<UILabel>();
        label?.text = text;
        return label;
    }

    /// <summary>All names at once can't be read; and none lies on a building's or on a panel.</summary>
    private bool IsTold(GuildBattleWarriorNameData name, Vector3 anchor)
    {
        var isNear = name.Scale >= SmallestWithTitle && War.m_eCurrentView != EViewType.EVT_Global;
        return IsOwn(name) || ((isNear || IsPointedAt(name)) && IsFree(name, anchor.AsVector2()));
    }

    private bool IsFree(GuildBattleWarriorNameData name, Vector2 anchor) =>
        MeasuredRoom().IsFree(ScreenRoom.Around(anchor, RoomOf(name)))
        && !m_kNameDict.Values.Any(other => other != name && other.m_kItem.OrNull() is { Active: true } bar
            && Vector2.Abs(bar.Transform.LocalPosition.AsVector2() - anchor) is var gap
            && (RoomOf(other) + RoomOf(name)) * WithTitles / 2 is var reach && gap.X < reach.X && gap.Y < reach.Y);

    private static bool IsOwn(GuildBattleWarriorNameData name) => name.m_iID == PlayerData.Instance().GetPlayerID();

    private ScreenRoom MeasuredRoom()
    {
        _room.Measure(m_kItem.Transform.Parent!);
        return _room;
    }

    private bool IsPointedAt(GuildBattleWarriorNameData name) => Camera.Main.OrNull()?.WorldToScreen(name.m_kPos) is { } place
        && Vector2.Distance(place.AsVector2(), Pointer.Position) * m_kRoot!.UnitsPerPixel < Reach;

    private Vector3 AnchorOf(GuildBattleWarriorNameData name)
    {
        var camera = Camera.Main.OrNull();
        name.Scale = camera is null
            ? 1
            : Math.Clamp(Near / Vector3.Distance(camera.Transform.Position, name.m_kPos), Smallest, 1);
        name.m_kItem!.Transform.LocalScale = m_kItem.Transform.LocalScale * name.Scale;
        name.Info.OrNull()?.Owner.SetActive(name.Scale >= SmallestWithTitle && War.m_eCurrentView != EViewType.EVT_Global);
        var anchor = MotorTools.TransformToUIPos(m_kRoot, camera, name.m_kPos + _over);

        // The player's own is never hidden; it stands beside what is in its way.
        return IsOwn(name)
            ? anchor + new Vector3(MeasuredRoom().WayOut(ScreenRoom.Around(anchor.AsVector2(), RoomOf(name))), 0)
            : anchor;
    }

    private static Vector2 RoomOf(GuildBattleWarriorNameData name) =>
        new Vector2(name.m_fLengh, name.m_fHight * (name.Info.OrNull()?.Owner.Active == false ? HeightAlone : 1)) * name.Scale;
}
