/*
 * Lists the platform friends with a button to invite each, and the reward stages for successful
 * invitations. Two counters of SYSFriendSystemKK drive it: nGiftDirty leads to refreshRanks, and
 * nSdkFriendDirty restarts refreshFriends, which fills or makes one row in each frame. Taps are
 * traced back to a row or stage by the button object and go out as SDK calls. The arrow, the
 * countdown and the hiding of far rows are worked out anew in every frame.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Kakao friends who could play too, and the rewards for those who came.</summary>
public class UIKakaoFriendList : UIScriptBase
{
    private const float Band = 500;

    [Layout] public UIKakaoFriendFiller m_kFriendItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kPrompt;
    /// <summary>
    /// A button belongs to the stage at the same place in Asset.rankInfos; refreshRanks and
    /// OnRewardClick both rely on this.
    /// </summary>
    [Layout] public CP_ButtonControl[] m_kRewardButtons;
    [Layout] public CP_LabelFiller m_kInviteLevel;
    [Layout] public CP_LabelFiller m_kRewards;
    [Layout] public UILabel m_kAccInvite;
    [Layout] public UILabel m_kLeftTime;
    [Layout] public SceneObject m_kClose;

    private UIDrawPanel? m_kDragPanel;
    private int m_nLeftTime;
    /// <summary>
    /// The row whose invitation waits for an answer to the question; null when none does.
    /// </summary>
    private UIKakaoFriendFiller? m_kWillInvite;

    public List<UIKakaoFriendFiller> m_lFillers { get; } = [];

    private static SYSFriendSystemKK Friends => SYSFriendSystemKK.Instance();

    private static FriendAsset_KK Asset => Friends.m_friendsAsset_KK;

    private static SdkInterface Sdk => Game.Instance()!.GetSdk()!;

    public void refreshRanks()
    {
        List<string> levels = [], rewards = [];
        foreach (var (place, stage) in Asset.rankInfos.Index())
        {
            // A stage whose id is no number or has no award adds no text. Its place is still
            // counted, so the buttons keep matching rankInfos.
            if (int.TryParse(stage.obj_id, CultureInfo.InvariantCulture, out var id)
                && CSVOutsideAward.Instance().GetItem(id) is { } award)
            {
                levels.Add(stage.target_value.ToString(CultureInfo.InvariantCulture) + ConstString.Lan("Human"));
                rewards.Add(award.strDesc);
                if (place < m_kRewardButtons.Length)
                {
                    // Both conditions must hold: with a target of 10, nine successful invitations
                    // leave the button off, and ten turn it on only while the stage is Open.
                    m_kRewardButtons[place].isEnabled = Asset.activeInfo.success_invite_num >= stage.target_value
                        && stage.state == RankInfo_KK.Open;
                }
            }
        }

        m_kInviteLevel.Fill(levels);
        m_kRewards.Fill(rewards);
    }

    /// <summary>
    /// Existing rows are refilled first, missing ones are made next, and surplus ones go last. It
    /// yields between rows, so a second run must not start while one is under way; the watcher in
    /// OnFirstFrame stops the old one first.
    /// </summary>
    public IEnumerator refreshFriends()
    {
        var friends = Asset.sdkFriends;
        var place = 0;
        for (; place < Math.Min(m_lFillers.Count, friends.Count); place++)
        {
            m_lFillers[place].Owner.SetActive(true);
            Show(m_lFillers[place], friends[place]);
            yield return null;
        }

        for (; place < friends.Count; place++)
        {
            var row = UITree.Copy(m_kGrid.Owner, m_kFriendItem.Owner);
            row.SetActive(true);
            row.Transform.LocalPosition = new Vector3(0, -m_kGrid.cellHeight * place, 0);
            if (row.Get<UIKakaoFriendFiller>() is { } filler)
            {
                Show(filler, friends[place]);
                // The handler is hooked only when a row is made; refilled rows still have theirs.
                UIEventListener.Get(filler.m_kBtnInvite.Owner).onClick += OnInviteClick;
                m_lFillers.Add(filler);
            }

            yield return null;
        }

        // The rows past the last friend are destroyed before they leave the list, as afterwards
        // they could not be found. With 12 rows and 9 friends, rows 9 to 11 go.
        m_lFillers.Skip(place).ToList().ForEach(static row => Scenes.Destroy(row.Owner));
        m_lFillers.RemoveRange(place, m_lFillers.Count - place);
        m_kGrid.Reposition();
        m_kAccInvite.text = ConstString.LanFormat("UI_KAKAOINVITE_ACCINVITENUM", Asset.activeInfo.success_invite_num);
    }

    public void updatelist() => m_lFillers.ForEach(row => UIKakaoRanking.Cull(row.Owner, m_kGrid.Transform, Band));

    /// <summary>The arrow turns up once the last row is in view, and down again at the top.</summary>
    public void updatePrompt()
    {
        var (y, scale) = (m_kDragPanel!.Transform.LocalPosition.Y, m_kPrompt.Transform.LocalScale);
        // With a cellHeight of 100, 11 rows and a ClipArea.W of 400, the end is reached when y is
        // 600.
        var isAtEnd = y + m_kDragPanel.ClipArea.W >= m_kGrid.cellHeight * (m_lFillers.Count - 1);
        // The sign of scale.Y is the arrow's only memory. It turns negative at the end and
        // positive again only when y is less than one row, so nothing flips in between.
        if (isAtEnd ? scale.Y > 0 : scale.Y < 0 && y < m_kGrid.cellHeight)
        {
            m_kPrompt.Transform.LocalScale = scale with { Y = -scale.Y };
        }
    }

    public void UpdateLeftTime()
    {
        // Despite its name m_nLeftTime is the moment of the end, in seconds. With 90061 seconds
        // left the text gets 1 day, 1 hour, 1 minute and 1 second; below 1 it is empty, as it also
        // is while no stage has set the time.
        var left = m_nLeftTime - CSVUtility.GetTimeStamp();
        var time = TimeSpan.FromSeconds(Math.Max(0, left));
        m_kLeftTime.text = left < 1 ? "" : ConstString.LanFormat("LeftTime", time.Days, time.Hours, time.Minutes, time.Seconds);
    }

    public void OnInviteClick(SceneObject go)
    {
        if (m_lFillers.Find(row => row.m_kBtnInvite.Owner == go) is not { } row)
        {
            return;
        }

        // A friend who cannot be found gets the same message as one whose device is not supported.
        if (Friends.GetFriendAccountByAid(row.GetAccount()) is { supported_device: true })
        {
            m_kWillInvite = row;
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_KAKAOINVITE_PROMPT"), OnSelectOK, OnSelectCancel);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_KAKAOERROR_N14");
        }
    }

    public void OnSelectOK()
    {
        // refreshFriends may have destroyed the row while the question was open.
        if (m_kWillInvite.OrNull() is { } row)
        {
            Sdk.CallSdkMethod("OvKakaoInviteFriend", row.GetAccount());
            // The button goes off without waiting for an answer, so a second tap cannot repeat the
            // invitation.
            row.m_kBtnInvite.isEnabled = false;
        }

        m_kWillInvite = null;
    }

    public void OnSelectCancel() => m_kWillInvite = null;

    public void OnRewardClick(SceneObject go)
    {
        var place = Array.FindIndex(m_kRewardButtons, button => button.Owner == go);
        // There may be fewer stages than buttons, and an unknown button gives -1.
        if (place >= 0 && place < Asset.rankInfos.Count)
        {
            var item = Asset.rankInfos[place].gift_action_item_id;
            DebugEx.Log("OnRewardClick " + item);
            Sdk.CallSdkMethod("OvKakaoDoGiftResponseAction", item,
                PlayerData.Instance().GetPlayerID().ToString(CultureInfo.InvariantCulture));
            // It goes off at once; refreshRanks decides again when nGiftDirty changes.
            m_kRewardButtons[place].isEnabled = false;
        }
    }

    public void OnClose(SceneObject go) => OnReturn();

    /// <summary>The back key.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_KakaoFriend);

    protected override void OnCreated()
    {
        // The grid's parent is the panel that scrolls; updatePrompt reads it in every frame
        // without a check.
        m_kDragPanel = m_kGrid.Transform.Parent!.Owner.Get<UIDrawPanel>();
        m_kFriendItem.Owner.SetActive(false);

        // Rows out of sight keep their places too.
        (m_kGrid.Enabled, m_kGrid.SkipsInactive) = (false, false);
        UIEventListener.Get(m_kClose).onClick += OnClose;
        foreach (var button in m_kRewardButtons)
        {
            UIEventListener.Get(button.Owner).onClick += OnRewardClick;
            button.isEnabled = false;
        }

        // One empty text for each button blanks both columns until refreshRanks has real ones.
        List<string> nothing = [.. m_kRewardButtons.Select(static _ => "")];
        m_kInviteLevel.Fill(nothing);
        m_kRewards.Fill(nothing);
    }

    protected override void OnSwitchedOn()
    {
        // The first stage's end stands for the whole countdown. Without stages the earlier value
        // is kept.
        if (Asset.rankInfos is [var first, ..])
        {
            m_nLeftTime = first.valid_time;
        }
    }

    protected override void OnFirstFrame()
    {
        this.Watch(() => Friends.nGiftDirty, refreshRanks);
        this.Watch(() => Friends.nSdkFriendDirty, () =>
        {
            StopRoutines(nameof(refreshFriends));
            RunRoutine(nameof(refreshFriends));
        });
    }

    protected override void OnEveryFrame()
    {
        updatePrompt();
        UpdateLeftTime();
        updatelist();
    }

    private static void Show(UIKakaoFriendFiller row, Friend_KK friend) =>
        row.Fill(friend.user_id, friend.profile_image_url, friend.nickname, false, friend.invite_cooldown);
}
