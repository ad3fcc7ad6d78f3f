using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Somebody who can be invited, on the Kakao and Line platforms.</summary>
public class UIKakaoFriendFiller : UIDragBaseItem
{
    /// <summary>What a bound row shows; the time is when he can be invited again.</summary>
    public class UIData
    {
        public string account = "";
        public string headUrl = "";
        public string name = "";
        public bool block;
        public int cdTime;
    }

    private const int LongestKakaoName = 5;
    private const int LongestName = 15;

    [Layout] public CP_ButtonControl m_kBtnInvite;
    [Layout] public SceneObject m_kDefaultHeadBG;
    [Layout] public UILabel m_kLabName;
    [Layout] public GetWebImage m_kWebImage;

    private string m_kAccount = "";
    private int m_nCDTime;

    private static SYSFriendSystem_Line Line => SYSFriendSystem_Line.Instance();

    private static int Now => CSVUtility.GetTimeStamp();

    public void Fill(string account, string headUrl, string name, bool block, int cdTime)
    {
        m_kAccount = account;
        m_kWebImage.Owner.SetActive(headUrl.Length > 0);
        if (headUrl.Length > 0)
        {
            m_kWebImage.url = headUrl;
        }

        m_kDefaultHeadBG.SetActive(headUrl.Length == 0 || !m_kWebImage.finish);
        m_kLabName.text = CSVUtility.TruncName(name, CSVUtility.IsKakao() ? LongestKakaoName : LongestName);
        var canInvite = Now >= cdTime;
        m_nCDTime = canInvite ? 0 : cdTime;
        m_kBtnInvite.isEnabled = canInvite;
        m_kBtnInvite.m_kLabel!.text = ConstString.Lan(canInvite ? "CanInvite" : "CannotInvite");
    }

    public override void RefreshData()
    {
        if (Data is UIData data)
        {
            Fill(data.account, data.headUrl, data.name, data.block, data.cdTime);
        }
    }

    public void UpdateLeftTime()
    {
        if (m_nCDTime == 0)
        {
            return;
        }

        var left = m_nCDTime - Now;
        if (left < 0)
        {
            m_nCDTime = 0;
            m_kBtnInvite.isEnabled = true;
            m_kBtnInvite.m_kLabel!.text = ConstString.Lan("CanInvite");
        }
        else if (Game.Instance()?.GetSdk()?.Data.ChannelType != Channels.Line)
        {
            var time = TimeSpan.FromSeconds(left);
            m_kBtnInvite.m_kLabel!.text = ConstString.LanFormat("InviteCDTime", time.Days, time.Hours, time.Minutes);
        }
    }

    /// <summary>Redraws the row after the Line platform has sent news of this friend.</summary>
    public void UpdateLine()
    {
        if (!Line.GetInviteDirty().Contains(m_kAccount))
        {
            return;
        }

        if (Line.GetInvite().friends.TryGetValue(m_kAccount, out var friend))
        {
            if (Data is not UIData data)
            {
                return;
            }

            (data.account, data.name, data.headUrl, data.cdTime) =
                (friend.line_id, friend.line_name, friend.line_profile_url, friend.invite_cooldown);
            RefreshData();
        }

        Line.GetInviteDirty().Remove(m_kAccount);
    }

    public void OnInviteClick(SceneObject go) => Line.InviteFriend(m_kAccount);

    public void SetCD(int time) => m_nCDTime = time;

    public string GetAccount() => m_kAccount;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_kDefaultHeadBG.SetActive(true);
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnInvite.Owner).onClick += OnInviteClick;

    protected override void OnEveryFrame()
    {
        if (m_kWebImage.finish && m_kWebImage.Owner.Active && m_kDefaultHeadBG.Active)
        {
            m_kDefaultHeadBG.SetActive(false);
        }

        UpdateLeftTime();
        UpdateLine();
    }
}
