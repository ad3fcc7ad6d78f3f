/*
 * Fills both pages of the ranking and answers the buttons on the friends' rows. Two routines,
 * updateSdkFriends and updateGameRank, refill the rows they find, make those that are missing and
 * drop the surplus, yielding after each row they fill. A tap is traced to its row by RowOf; asking
 * for a gift and challenging first store their target in a field, which the answer to the question
 * then reads. Each routine sets its finish flag at the end, and OnSwitchedOn uses these flags to
 * see what was cut short.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The rows of both pages, one made in each frame, and what their buttons do.</summary>
public partial class UIKakaoRanking
{
    /// <summary>
    /// Seconds that OnSelectReqOK adds to the present time.
    /// </summary>
    private const int PauseAfterAsking = 60;
    /// <summary>
    /// The value of GetMyRank for which the text "OutOfRank" is shown.
    /// </summary>
    private const int NotPlaced = -1;

    /// <summary>
    /// The account rather than the row is kept, so the challenge still finds its player if the rows
    /// are rebuilt while the question is open.
    /// </summary>
    private string m_kFightAccount = "";
    private UIKakaoRankingItem? m_kRequireFriend;

    public void OnSend(SceneObject go)
    {
        if (RowOf(go, static row => row.m_kSend) is { } row && Friends.GetFriendAccountByAid(row.account) is not null)
        {
            Sdk.CallSdkMethod("OvKakaoDoGiftRequestAction", row.account, (int)EPlatformGift.Sends);
        }
    }

    public void OnRequire(SceneObject go)
    {
        if (RowOf(go, static row => row.m_kRequire) is { } row && Friends.GetFriendAccountByAid(row.account) is { } friend)
        {
            m_kRequireFriend = row;
            Windows.ShowConfirmAskUI(ConstString.LanFormat("UI_KAKAO_REQUIREGIFT", friend.nickname), OnSelectReqOK,
                OnSelectReqCancel);
        }
    }

    public void OnSelectReqOK()
    {
        // Drop may have destroyed the row since the question was put.
        if (m_kRequireFriend.OrNull() is { } row)
        {
            Sdk.CallSdkMethod("OvKakaoDoGiftRequestAction", row.account, (int)EPlatformGift.AsksFor);
            // The wait is shown at once: asked at 1000, the row gets 1060. The next Fill replaces
            // it with the friend's own ask_cooldown.
            row.SetReqCD(CSVUtility.GetTimeStamp() + PauseAfterAsking);
        }
    }

    public void OnSelectReqCancel() => m_kRequireFriend = null;

    public void OnGet(SceneObject go) => RunRoutine(_sendGetRespond(go));

    public void OnFight(SceneObject go)
    {
        if (RowOf(go, static row => row.m_kFight) is { } row && Friends.GetFriendAccountByAid(row.account) is not null)
        {
            m_kFightAccount = row.account;
            Windows.ShowConfirmAskUI(ConstString.LanFormat("UI_KAKAOFIGHT_PROMPT", row.m_kName.text), OnSelectOK, OnSelectCancel);
        }
    }

    public void OnSelectOK()
    {
        // The server wants the player's id in the game and not his platform account, hence this
        // second lookup; if he is no longer found, nothing is sent.
        if (Friends.GetFriendAssetByAid(m_kFightAccount) is { } player)
        {
            Wire.Send(new GameEvent { eventtype = (int)ProtocolType.CS_CHALL_FRIEND_KK, intparam = [player.playerID] },
                ProtocolType.CS_CHALL_FRIEND_KK);
        }

        m_kFightAccount = "";
    }

    public void OnSelectCancel() => m_kFightAccount = "";

    /// <summary>
    /// Places without a row hold null and are passed over; the delegate says which of a row's
    /// buttons was tapped.
    /// </summary>
    private UIKakaoRankingItem? RowOf(SceneObject go, Func<UIKakaoRankingItem, CP_ButtonControl> button) =>
        m_kItems.Find(row => row != null && button(row).Owner == go);

    /// <summary>Takes all that one friend has sent, a gift in each frame.</summary>
    private IEnumerator _sendGetRespond(SceneObject go)
    {
        // Without a row or a gift list there is nothing to take.
        if (RowOf(go, static row => row.m_kGet) is not { } row || Friends.GetGiftCountByAid(row.account) is not { } gifts)
        {
            yield break;
        }

        var player = PlayerData.Instance().GetPlayerID().ToString(CultureInfo.InvariantCulture);
        foreach (var gift in gifts)
        {
            Sdk.CallSdkMethod("OvKakaoDoGiftResponseAction", gift.item_id, player);
            DebugEx.Log("Get gift:" + gift.item_id);
            yield return null;
        }
    }

    private IEnumerator updateSdkFriends()
    {
        // The flag stays false until the end, so a run broken off by hiding the window is started
        // again by OnSwitchedOn.
        m_bLoadSdkFriendFinish = false;
        var ranks = Friends.GetFriendRanks();
        for (var place = 0; place < ranks?.Count; place++)
        {
            var player = ranks[place];
            // The list grows by an empty place first, so that place exists both for Drop and for
            // the assignment below. Thus m_kItems[i] always answers to ranks[i].
            if (place == m_kItems.Count)
            {
                m_kItems.Add(null);
            }

            // The player himself and accounts not among the friends get no row, and a row left
            // there by an earlier ranking is removed.
            if (player.accountID == Friends.m_friendsAsset_KK.userInfo.kkuid
                || Friends.GetFriendAccountByAid(player.accountID) is not { } friend)
            {
                Drop(place);
                continue;
            }

            var row = m_kItems[place] = m_kItems[place].OrNull() ?? MakeRow(place);
            // Cull may have switched off a reused row; the next frame's culling decides again.
            row.Owner.SetActive(true);
            row.account = player.accountID;
            row.Fill(
                friend.nickname,
                friend.profile_image_url,
                player.maxZhanli,
                player.serverID == SYSServerSystem.Instance().GetRealServerID(),
                friend.send_cooldown,
                friend.ask_cooldown,
                Friends.GetGiftCountByAid(friend.user_id)?.Count ?? 0,
                false);
            yield return null;
        }

        // Without a rank list the old rows and labels stay as they are, yet the loading still
        // counts as finished.
        if (ranks is not null)
        {
            // Going from the back keeps the remaining indices valid: with 5 places and 3 ranks, 4
            // is removed and then 3.
            for (var place = m_kItems.Count - 1; place >= ranks.Count; place--)
            {
                Drop(place);
                m_kItems.RemoveAt(place);
            }

            m_kLeftSend.text = ConstString.Lan("UI_KAKAORANK_LEFTGETTIMES");
            m_kMyRank.Owner.SetActive(false);
        }

        m_bLoadSdkFriendFinish = true;
    }

    // No row of somebody else may be left in a place without one.
    private void Drop(int place)
    {
        if (m_kItems[place].OrNull() is { } row)
        {
            Scenes.Destroy(row.Owner);
            m_kItems[place] = null;
        }
    }

    private UIKakaoRankingItem MakeRow(int place)
    {
        var row = UITree.Copy(m_kGrid.Owner, m_kItem.Owner).Get<UIKakaoRankingItem>()!;
        row.Owner.SetActive(true);
        // The place gives the height, so with a cellHeight of 100 place 2 lies at -200. A row
        // never changes its place, so this is set only once, as are the handlers below.
        row.Transform.LocalPosition = new Vector3(0, -place * m_kGrid.cellHeight, 0);
        UIEventListener.Get(row.m_kSend.Owner).onClick += OnSend;
        UIEventListener.Get(row.m_kRequire.Owner).onClick += OnRequire;
        UIEventListener.Get(row.m_kGet.Owner).onClick += OnGet;
        UIEventListener.Get(row.m_kFight.Owner).onClick += OnFight;
        return row;
    }

    private IEnumerator updateGameRank()
    {
        const int Kind = (int)ERankType.ERT_Zhanli;
        // Leaving before the flag is touched means that a first load without data stays
        // unfinished; it is tried again when the window is switched on or the update time changes.
        if (Rankings.GetTopListInfo(Kind) is not { } ranking)
        {
            yield break;
        }

        m_bLoadGameFriendFinish = false;
        var own = Rankings.GetMyRank(Kind);
        if (ranking.rankItems is { } players)
        {
            for (var place = 0; place < players.Count; place++)
            {
                // This page has no empty places, so a row is missing only at the end of the list.
                if (place == m_kGameItems.Count)
                {
                    var made = UITree.Copy(m_kGameGrid.Owner, m_kGameRankItem.Owner).Get<UIGameRankItem>()!;
                    made.Transform.LocalPosition = new Vector3(0, -place * m_kGameGrid.cellHeight, 0);
                    m_kGameItems.Add(made);
                }

                var (row, player) = (m_kGameItems[place], players[place]);
                row.Owner.SetActive(true);
                row.Fill(player.rank, player.head, player.playername, StringHelper.NumberSpilt(player.maxZhanli),
                    player.rank == own);
                yield return null;
            }

            // By now there are at least as many rows as players, so the count to remove is never
            // negative. With 50 rows and 30 players, rows 30 to 49 go.
            m_kGameItems.Skip(players.Count).ToList().ForEach(static row => Scenes.Destroy(row.Owner));
            m_kGameItems.RemoveRange(players.Count, m_kGameItems.Count - players.Count);
        }

        m_kMyGameRank.text = own == NotPlaced
            ? ConstString.Lan("OutOfRank")
            : ConstString.LanFormat("UI_KAKAORANK_GAMERANK", own);
        m_kMyGameZhanli.text = ConstString.LanFormat("UI_KAKAORANK_ZHANLI", PlayerData.Instance().GetReservedInt32Value(0));
        m_bLoadGameFriendFinish = true;
    }
}
