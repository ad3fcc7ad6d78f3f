using System.Numerics;
using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>
/// The names over the warriors on the war's map. They make room for each other, and glide where they are pushed.
/// Buildings' names and the panels of the screen push them aside, too.
/// </summary>
public class UIGuildWarPlayerNameManage : Component
{
    public const string strColor1 = "[ff0000]";
    public const string strColor2 = "[7a96ff]";
    public const string strColor3 = "[00ff00]";
    public const string strColor4 = "[ffffff]";

    /// <summary>In place of a name that stays as it is.</summary>
    public const string Unchanged = "null";

    private const string Label = "Label_Name";
    private const float GlideEvery = 0.01f;

    /// <summary>Units of the screen in a second.</summary>
    private const float GlideSpeed = 60;

    private const float Leap = 100;
    private const float FarOff = 10;
    private const float HoldsFor = 3;

    /// <summary>The player finds himself in any crowd.</summary>
    private const int InFront = 20;

    private const float SideRoom = 1.06f;
    private const float UpRoom = 1.15f;

    /// <summary>The distance from which names are smaller, and the smallest size.</summary>
    private const float Near = 140;
    private const float Smallest = 0.86f;

    /// <summary>Titles under smaller names couldn't be read, and a name alone needs less room.</summary>
    private const float SmallestWithTitle = 0.9f;
    private const float HeightAlone = 0.6f;

    /// <summary>The title over a name, with its signs.</summary>
    private const float TitleWidth = 104;

    private const int WidestName = 160;
    private const int Margin = 4;

    private static readonly Vector3 _over = new(0, 8, 0);

    [Layout] public SceneObject m_kItem;

    public UIScreenRoot? m_kRoot;

    public readonly Dictionary<uint, GuildBattleWarriorNameData> m_kNameDict = [];

    /// <summary>In the order in which they were made, in which they also make room.</summary>
    public readonly List<uint> m_kIDList = [];

    public bool m_bShowAll = true;

    private readonly ScreenRoom _room = new();
    private float m_fUpdateTime;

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
            m_kIDList.Add(iID);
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
        name.m_bSetPos = false;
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

        var switches = item.Active != bShow;
        if (switches)
        {
            item.SetActive(bShow && m_bShowAll);
        }

        name.m_bShow = bShow;
        var moved = Vector3.Distance(name.m_kPos, vPos);
        name.m_kPos = vPos;
        var anchor = AnchorOf(name);
        if ((switches && bShow) || !name.m_bSetPos)
        {
            Put(name, anchor);

            // It comes where its warrior is, and makes room at once.
            name.m_kTargetPos = FindRoom(name, anchor, out var place) ? Settled(name, place) : place;
        }
        else if (bShow)
        {
            Follow(name, anchor, moved);
        }

        if (strName != Unchanged && strName != name.m_strName)
        {
            name.m_strName = strName;
            Write(name, Coloured(iID, name.m_iGroupType, strName));
        }
    }

    /// <summary>Puts every name where it belongs at once: the camera has moved. On the whole map they have no titles.</summary>
    public void UpdatePos()
    {
        foreach (var id in m_kIDList)
        {
            if (m_kNameDict.GetValueOrDefault(id) is { } name && name.m_kItem != null)
            {
                FindRoom(name, AnchorOf(name), out var place);
                Put(name, Settled(name, place));
            }
        }
    }

    public void ShowAll(bool bShow)
    {
        m_bShowAll = bShow;
        foreach (var name in m_kNameDict.Values)
        {
            name.m_kItem.OrNull()?.SetActive(bShow && name.m_bShow);
        }

        if (bShow)
        {
            // Hidden ones made no room for each other.
            UpdatePos();
        }
    }

    protected override void OnCreated() => m_kRoot = Owner.GetAbove<UIScreenRoot>();

    protected override void OnEveryFrame()
    {
        m_fUpdateTime += FrameTime.Delta;
        if (m_fUpdateTime < GlideEvery)
        {
            return;
        }

        var step = GlideSpeed * m_fUpdateTime;
        m_fUpdateTime = 0;
        foreach (var name in m_kNameDict.Values)
        {
            if (name.m_kItem.OrNull()?.Transform is { } bar && bar.LocalPosition != name.m_kTargetPos)
            {
                bar.LocalPosition = Ways.Towards(bar.LocalPosition, name.m_kTargetPos, step);
            }
        }
    }

    private static void Put(GuildBattleWarriorNameData name, Vector3 place)
    {
        name.m_kItem!.Transform.LocalPosition = place;
        (name.m_bSetPos, name.m_kTargetPos, name.m_fSetTargetTime) = (true, place, FrameTime.Now);
    }

    /// <summary>A player who fights sees friends and enemies; one who looks on sees the sides.</summary>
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
        if (MotorTools.FindChild(name.m_kItem!, Label)?.Get<UILabel>() is not { } label)
        {
            return null;
        }

        // No wider than its text, so that more of them have room.
        label.SetSize(WidestName, label.height);
        label.text = text;
        label.SetSize((int)label.TextSize.X + Margin, label.height);
        return label;
    }

    private Vector3 AnchorOf(GuildBattleWarriorNameData name)
    {
        var camera = Camera.Main.OrNull();
        name.Scale = camera is null
            ? 1
            : Math.Clamp(Near / Vector3.Distance(camera.Transform.Position, name.m_kPos), Smallest, 1);
        name.m_kItem!.Transform.LocalScale = m_kItem.Transform.LocalScale * name.Scale;
        name.Info.OrNull()?.Owner.SetActive(name.Scale >= SmallestWithTitle && War.m_eCurrentView != EViewType.EVT_Global);
        return MotorTools.TransformToUIPos(m_kRoot, camera, name.m_kPos + _over);
    }

    /// <summary>A name that is pushed aside holds its place for a while, so that it doesn't tremble in a crowd.</summary>
    private void Follow(GuildBattleWarriorNameData name, Vector3 anchor, float moved)
    {
        var isFree = !FindRoom(name, anchor, out var place);
        if (moved > Leap || isFree)
        {
            Put(name, place);
        }
        else if (Vector3.Distance(place, anchor) > FarOff && FrameTime.Now - name.m_fSetTargetTime > HoldsFor)
        {
            (name.m_kTargetPos, name.m_fSetTargetTime) = (Settled(name, place), FrameTime.Now);
        }
    }

    private static Vector2 RoomOf(GuildBattleWarriorNameData name) => name.Scale * (name.Info.OrNull() is { Owner.Active: true }
        ? new Vector2(MathF.Max(TitleWidth, name.m_fLengh), name.m_fHight)
        : new Vector2(name.m_fLengh, name.m_fHight * HeightAlone));

    private Vector3 Settled(GuildBattleWarriorNameData name, Vector3 place) =>
        new(_room.Settle(place.AsVector2(), RoomOf(name), [.. m_kNameDict.Values
            .Where(other => other != name && other.m_kItem.OrNull() is { Active: true })
            .Select(static other => ScreenRoom.Around(other.m_kTargetPos.AsVector2(), RoomOf(other)))]), place.Z);

    /// <returns>Whether others were in the way.</returns>
    private bool FindRoom(GuildBattleWarriorNameData name, Vector3 anchor, out Vector3 place)
    {
        var overlaps = false;
        _room.Measure(m_kItem.Transform.Parent!);
        place = OffThePanels(name, anchor);
        foreach (var id in m_kIDList)
        {
            if (id == name.m_iID || m_kNameDict.GetValueOrDefault(id) is not { } other || other.m_kItem.OrNull()?.Active != true)
            {
                continue;
            }

            var reach = (RoomOf(other) + RoomOf(name)) / 2;
            var gap = new Vector2(other.m_kTargetPos.X - place.X, other.m_kTargetPos.Y - place.Y);
            if (MathF.Abs(gap.X) >= reach.X || MathF.Abs(gap.Y) >= reach.Y)
            {
                continue;
            }

            overlaps = true;
            var (right, left, up, down) = (gap.X + reach.X, gap.X - reach.X, gap.Y + reach.Y, gap.Y - reach.Y);
            if (MathF.Max(right, -left) > MathF.Max(up, -down))
            {
                place.X += SideRoom * (right < -left ? right : left);
            }
            else
            {
                place.Y += UpRoom * (up < -down ? up : down);
            }
        }

        place = OffThePanels(name, place);
        return overlaps;
    }

    private Vector3 OffThePanels(GuildBattleWarriorNameData name, Vector3 place) =>
        place + new Vector3(_room.WayOut(ScreenRoom.Around(place.AsVector2(), RoomOf(name))), 0);
}
