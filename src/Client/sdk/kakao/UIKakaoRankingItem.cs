using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A friend who plays, with what can be done for him:
/// the Kakao ranking fills it, the Line friends bind it to their data.
/// </summary>
public class UIKakaoRankingItem : UIDragBaseItem
{
    /// <summary>What a bound row shows. On Line the times are marks: not 0 means not now.</summary>
    public class UIData
    {
        public string account = "";
        public string name = "";
        public string headurl = "";
        public int nzhanli;
        public bool sameserver;
        public int sendcd;
        public int reqcd;

        /// <summary>Gifts that wait; on Line whether one can't be taken now.</summary>
        public int times;
    }

    private const int LongestKakaoName = 10;
    private const int LongestName = 15;
    private const int SecondsAnHour = 3600;
    private const int SecondsAMinute = 60;

    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kZhanli;
    [Layout] public CP_ButtonControl m_kSend;
    [Layout] public CP_ButtonControl m_kRequire;
    [Layout] public CP_ButtonControl m_kGet;
    [Layout] public CP_ButtonControl m_kFight;
    [Layout] public GetWebImage m_kHead;
    [Layout] public SceneObject m_kDefault;
    [Layout] public SceneObject m_kPrompt;
    [Layout] public SceneObject m_kGroup;

    private int m_nRequireCD;
    private int m_nSendCD;

    /// <summary>The friend's number on the platform. A count-down ends with the friend to whom it belongs.</summary>
    public string account
    {
        get;
        set
        {
            if (value != field)
            {
                (field, m_nRequireCD, m_nSendCD) = (value, 0, 0);
            }
        }
    } = "";

    private static SYSFriendSystem_Line Line => SYSFriendSystem_Line.Instance();

    private static bool IsLine => Channels.IsLine(Game.Instance()?.GetSdk()?.Data.ChannelType ?? 0);

    private static int Now => CSVUtility.GetTimeStamp();

    public void Fill(string name, string headurl, int nzhanli, bool sameserver, int sendcd, int reqcd, int times, bool block)
    {
        var isKakao = CSVUtility.IsKakao();
        m_kName.text = CSVUtility.TruncName(name, isKakao ? LongestKakaoName : LongestName);
        m_kZhanli.Owner.SetActive(isKakao);
        m_kZhanli.text = ConstString.Before("PowerWithColon", nzhanli);
        m_kFight.Owner.SetActive(nzhanli != 0);
        m_kHead.Owner.SetActive(headurl.Length > 0);
        m_kDefault.SetActive(headurl.Length == 0 || !m_kHead.finish || m_kHead.url != headurl);
        if (headurl.Length > 0)
        {
            m_kHead.url = headurl;
        }

        m_kPrompt.SetActive(!sameserver);
        m_kGroup.SetActive(sameserver);
        if (!sameserver)
        {
            return;
        }

        if (isKakao)
        {
            FillTimed(m_kSend, sendcd, ref m_nSendCD, "UI_KAKAORANKING_SEND");
            FillTimed(m_kRequire, reqcd, ref m_nRequireCD, "UI_KAKAORANKING_REQUIRE");
            Say(m_kGet, ConstString.Lan("UI_KAKAORANKING_GET") + times.ToString(CultureInfo.InvariantCulture));
            m_kGet.isEnabled = times != 0;
        }
        else
        {
            Say(m_kSend, ConstString.Lan("SENDGIFT"));
            m_kSend.isEnabled = sendcd == 0;
            Say(m_kGet, ConstString.Lan("RECEIVEGIFT"));
            m_kGet.isEnabled = times == 0;
        }
    }

    public override void RefreshData()
    {
        if (Data is UIData data)
        {
            account = data.account;
            Fill(data.name, data.headurl, data.nzhanli, data.sameserver, data.sendcd, data.reqcd, data.times, false);
        }
    }

    public void SetReqCD(int reqcd)
    {
        m_nRequireCD = reqcd;
        m_kRequire.isEnabled = false;
    }

    /// <summary>What is left, in hours and the minutes begun; empty when it is over.</summary>
    public static string caculatetime(int cd) => cd - Now - 1 is >= 0 and var left
        ? string.Create(CultureInfo.InvariantCulture,
            $"{left / SecondsAnHour}{ConstString.Lan("Colon")}{(left % SecondsAnHour / SecondsAMinute) + 1}")
        : "";

    public void OnSendClick(SceneObject go)
    {
        if (IsLine)
        {
            Line.SendGift(account);
        }
    }

    public void OnGetClick(SceneObject go)
    {
        if (IsLine)
        {
            Line.ReceiveGift(account);
        }
    }

    public void UpdateReq() => CountDown(m_kRequire, ref m_nRequireCD, "UI_KAKAORANKING_REQUIRE");

    public void UpdateSend() => CountDown(m_kSend, ref m_nSendCD, "UI_KAKAORANKING_SEND");

    /// <summary>Redraws the row after the platform has sent news of this friend.</summary>
    public void UpdateLine()
    {
        if (!Line.GetFriendDirty().Contains(account))
        {
            return;
        }

        if (Line.GetFriend().friends.TryGetValue(account, out var friend))
        {
            if (Data is not UIData data)
            {
                return;
            }

            (data.account, data.name, data.headurl) = (friend.line_id, friend.line_name, friend.line_profile_url);
            (data.nzhanli, data.sameserver, data.reqcd) = (0, true, 0);
            (data.sendcd, data.times) = (friend.send_cooldown, friend.receive_cooldown);
            RefreshData();
        }

        Line.GetFriendDirty().Remove(account);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_kDefault.SetActive(true);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kSend.Owner).onClick += OnSendClick;
        UIEventListener.Get(m_kGet.Owner).onClick += OnGetClick;
    }

    protected override void OnEveryFrame()
    {
        if (m_kHead.finish && m_kDefault.Active && m_kHead.Owner.Active)
        {
            m_kDefault.SetActive(false);
        }

        UpdateReq();
        UpdateSend();
        UpdateLine();
    }

    // A count-down that runs already goes on by itself.
    private static void FillTimed(CP_ButtonControl button, int end, ref int running, string readyKey)
    {
        button.isEnabled = end == 0;
        running = end != 0 ? end : running;
        Say(button, running != 0 ? caculatetime(running) : ConstString.Lan(readyKey));
    }

    private static void CountDown(CP_ButtonControl button, ref int end, string readyKey)
    {
        if (end == 0)
        {
            return;
        }

        var left = caculatetime(end);
        if (left.Length == 0)
        {
            end = 0;
            button.isEnabled = true;
            left = ConstString.Lan(readyKey);
        }

        Say(button, left);
    }

    private static void Say(CP_ButtonControl button, string text)
    {
        if (button.m_kLabel.OrNull() is { } label && label.text != text)
        {
            label.text = text;
        }
    }
}
