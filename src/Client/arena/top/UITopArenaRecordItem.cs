using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>An attack on the player, which he can watch.</summary>
public class UITopArenaRecordItem : UIDragBaseItem
{
    // The portrait of a character, not of a card.
    private const int OfACharacter = 1;

    [Layout] public UIPicture m_kTexResult;
    [Layout] public UIPicture m_kTexHead;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabServerID;
    [Layout] public UILabel m_kLabZhanLiLevel;
    [Layout] public UILabel m_kLabTitleAndScore;
    [Layout] public UILabel m_kLabTime;
    [Layout] public SceneObject m_kBtn;

    public UIPlayerAvatarIcon? m_kHeadIcon;
    public TopArenaRecord? m_kData;

    public override void RefreshData()
    {
        m_kData = Data as TopArenaRecord;
        if (m_kData is not { kBattleData: { attack: { } opponent } battle } record)
        {
            return;
        }

        var info = SYSInfoSystem.Instance();
        RenderUtility.LoadUITextureColored(m_kTexResult, battle.fromwin ? "UI/_Word/Bg_Lose_Tex" : "UI/_Word/Bg_Win_Tex", true);
        ShowPlayerAvatarIcon();
        m_kLabName.text = opponent.pname ?? "";
        m_kLabServerID.text = info.GetAllRegionServerName(opponent.serverid) is { Length: > 0 } server
            ? server
            : info.GetLocalRegionServerName(opponent.serverid);
        m_kLabZhanLiLevel.text = info.GetZhanliTitle(opponent.zhanli);
        m_kLabTitleAndScore.text = ConstString.LanFormat(record.iScore >= 1 ? "UI_TopArena23" : "UI_TopArena24", record.iScore);
        m_kLabTime.text = TimeOf(battle.id) is { } time
            ? UTF8String.GetTimeDes(UT_TimeSystem.Instance().GetServerTimeSpan(time))
            : "";
        UIPromptManager.BindPromptForButton(m_kBtn, !record.bIsRead, false);
    }

    public void ShowPlayerAvatarIcon()
    {
        if (m_kData?.kBattleData?.attack is { } opponent)
        {
            m_kHeadIcon = m_kHeadIcon.OrNull() ?? UIManager.Instance().GetPlayerAvatarIcon(m_kTexHead.Transform.Parent!.Owner);
            m_kHeadIcon.OrNull()?.Owner.SetActive(true);
            m_kHeadIcon.OrNull()?.SetData(
                opponent.avatarInfo ?? SYSPlayerAvatarIconSystem.Instance().GetDefultAvatar(opponent.head, OfACharacter));
        }
    }

    /// <summary>The battle leads out of the list, which then counts as read as if it had been closed.</summary>
    public void OnBtn(SceneObject? go)
    {
        SYSTopArenaSystem.Instance().ReqReadRecord();
        SYSBattleSystem.Instance().WatchRecord(NetReciever.Serializer.DeepClone(m_kData?.kBattleData), false, null, true);
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtn).onClick += OnBtn;

    // The second part of a battle's id.
    private static ulong? TimeOf(string? battle) =>
        ulong.TryParse(battle?.Split(':').ElementAtOrDefault(1), NumberStyles.None, CultureInfo.InvariantCulture, out var time)
            ? time
            : null;
}
